// ScrollRectEdgeSignControl: shows that a vertical list goes on above or below.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"

class LayoutGroup;
class ScrollView;

// Tells once, late in the frame, that its rectangle has another size.
class RectTransformListener : public Component {
 public:
  Event<> OnDimensionsChangeAction;
  COMPONENT(Component, OnDimensionsChangeAction)

 protected:
  void OnRectChanged() override { m_NeedUpdate = true; }
  void OnLateUpdate() override;

 private:
  bool m_NeedUpdate = false;
};

class ScrollRectEdgeSignControl : public Component {
 public:
  Ref<ScrollView> m_ScrollRect;
  Ref<LayoutGroup> m_ContentLayout;  // read for its padding
  Ref<SceneObject> m_SignTop, m_SignBottom;
  int m_ItemHeight = 160;  // half an entry may be hidden before a sign shows

  void UpdateEdgeValue();  // after the content or the view has another size
  COMPONENT(Component, m_ScrollRect, m_ContentLayout, m_SignTop, m_SignBottom, m_ItemHeight)

 protected:
  void OnCreated() override;

 private:
  void ShowSigns(Vector2 position);
  float m_ValueTop = 1, m_ValueBottom = 0;
  bool m_EdgeEnable = false;
};

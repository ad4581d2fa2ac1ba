// DecoScenePlacementIcon: the sign over a place of the studio. It stays on its place while the room glides; a tap furnishes that place,
// or tells how many keys open it.
#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/decoration/rules/deco_elements.h"

class Image;
class LoadableImage;
class QzButton;
class Text;

class DecoScenePlacementIcon : public Component {
 public:
  Ref<SceneObject> root, highlightGo, iconGo, lockGo, effectGo, puff;
  Ref<LoadableImage> iconImage;
  Ref<Image> iconBgImage;
  Ref<QzButton> button;
  Ref<Text> debugText;  // what the debug panel wants to see of its place

  void Init(const DecoPlacement& placement, SceneObject* point, std::function<void()> onTap);
  const DecoPlacement& Placement() const { return *placement_; }
  bool IsShown() const { return isShown_; }
  void Show(float after = 0);  // with a pop, as it is now: locked or open
  void Hide();
  void Unlock();                     // the padlock gives way, with sparks
  void Bubble(bool calls);           // it hops now and then, until it is hidden
  void Highlight(bool isWaitedFor);  // it glows
  void Puff();                       // light, where a piece has just landed; the sign stays as it is
  COMPONENT(Component, root, highlightGo, iconGo, lockGo, effectGo, puff, iconImage, iconBgImage, button,
            debugText)

 protected:
  void OnCreated() override;

 private:
  void Follow();
  void ShowDebugText();
  void StandOver(Vector3 offset);  // of its place
  void Grow(bool isSeen, float after = 0);
  bool IsCovered() const;  // furniture stands before it
  const DecoPlacement* placement_ = nullptr;
  Ref<SceneObject> point_;
  bool isShown_ = false, isSeen_ = false, isBubbling_ = false;
  double lastLook_ = 0;  // for what hides it
};

// How the items of a ScrollNavigation show which page it is. Effects are components beside it.
#pragma once
#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "engine/motion/ease.h"
#include "engine/scene/component.h"

class RectTransform;

ENUM(Direction, int, Horizontal, Vertical)

// Marks an item of the indicator. `progress` is 1 on the page that shows.
class NavigationButton : public Component {
 public:
  virtual void Progress(float progress) = 0;
  COMPONENT(Component)
};

namespace _Qz::_Framework::UI::ScrollRectPage::Buttons {
class NavigationButtonMarker : public NavigationButton {
 public:
  void Progress(float) override {}
  COMPONENT(NavigationButton)
};
}  // namespace _Qz::_Framework::UI::ScrollRectPage::Buttons

// A dot that stretches while its page shows.
class PageDot : public NavigationButton {
 public:
  float width = 18, activeWidth = 44;
  void Progress(float progress) override;
  COMPONENT(NavigationButton, width, activeWidth)
};

class NavEffect : public Component {
 public:
  // From a page below 0 the change shows at once.
  virtual void Process(RectTransform& container, float from, float to, Direction direction) = 0;
  COMPONENT(Component)
};

// Fades the colours of the old and the new item into one another.
class ColorFadeEffect : public NavEffect {
 public:
  Color BackgroundColor, ActiveColor;
  float Time = 0.2f;
  Ease EaseType = Ease::Linear;
  void Process(RectTransform& container, float from, float to, Direction direction) override;
  COMPONENT(NavEffect, BackgroundColor, ActiveColor, Time, EaseType)

 private:
  void Fade(NavigationButton& item, float from, float to, float seconds);
  void Show(NavigationButton& item, float progress) const;
};

// Shows so many items at a time. One at an edge is smaller when more are hidden beyond it.
class ScaleEffect : public NavEffect {
 public:
  int MaxVisibleCount = 6;
  float Time = 0.2f;
  Ease EaseType = Ease::Linear;
  float ScaleFactor = 0.7f;
  void Process(RectTransform& container, float from, float to, Direction direction) override;
  COMPONENT(NavEffect, MaxVisibleCount, Time, EaseType, ScaleFactor)

 protected:
  void OnCreated() override { _visibleLimit = {0, static_cast<float>(MaxVisibleCount - 1)}; }

 private:
  void ScaleTo(NavigationButton& item, RectTransform& container, float target, float seconds);
  Vector2 _visibleLimit;  // the first and the last item that show
};

class MoveEffect : public NavEffect {
 public:
  int BeginIndex = 0, Stride = 0;
  float Time = 0.2f;
  Ease EaseType = Ease::Linear;
  void Process(RectTransform&, float, float, Direction) override {}
  COMPONENT(NavEffect, BeginIndex, Stride, Time, EaseType)
};

/*
 * Turns the safe area, in pixels, into anchors, which are fractions of the screen. An adapter
 * remembers its panel's own anchors before the first change, then rewrites them for the sides in
 * its fitMode. A child's anti-adapter reads those anchors and works out the opposite, so it has to
 * run after the adapter and waits for it in a routine. In development the area comes from the
 * simulation settings, otherwise from the device.
 */
#include "game/ui/widgets/safe_area.h"

#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/loop/run_options.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(SafeAreaSimulationSettings)
REGISTER_TYPE(SafeAreaUIAdapter)
REGISTER_TYPE(SafeAreaUIChildAntiAdapter)

Rect SafeAreaUtil::SafeArea() {
  return Options().isDevelopment ? SafeAreaSimulationSettings::SafeArea() : Screen::SafeArea();
}

bool SafeAreaSimulationSettings::IsLandscape() { return Screen::Size().x > Screen::Size().y; }

EditorSafeAreaStyle SafeAreaSimulationSettings::ScreenSafeAreaStyle() {
  const auto* settings = SettingsInstance();
  return settings ? settings->safeAreaStyle : EditorSafeAreaStyle::Auto;
}

Rect SafeAreaSimulationSettings::IphoneXNormalizedSafeArea() {
  return IsLandscape() ? IphoneXLandscapeNormalizedSafeArea : IphoneXPortraitNormalizedSafeArea;
}

Rect SafeAreaSimulationSettings::AutoNormalizedSafeArea() {
  const Vector2 screen = Screen::Size();
  // Long side over short side, so one limit serves both ways of holding it: 2436 x 1125 gives 2.17
  // and gets the notch, 1920 x 1080 gives 1.78 and keeps the full screen.
  const float aspect = IsLandscape() ? screen.x / screen.y : screen.y / screen.x;
  return aspect > AUTO_SAFE_AREA_ASPECT ? IphoneXNormalizedSafeArea() : FullScreenSafeAreaNormalized;
}

Rect SafeAreaSimulationSettings::NormalizedSafeArea() {
  const auto* settings = SettingsInstance();
  switch (ScreenSafeAreaStyle()) {
    case EditorSafeAreaStyle::Custom:
      return settings ? settings->customNormalizedSafeArea : DefaultCustomNormalizedSafeArea;
    case EditorSafeAreaStyle::IphoneX:
      return IphoneXNormalizedSafeArea();
    case EditorSafeAreaStyle::Auto:
      return AutoNormalizedSafeArea();
    default:
      return FullScreenSafeAreaNormalized;
  }
}

Rect SafeAreaSimulationSettings::SafeArea() {
  const Rect part = NormalizedSafeArea();
  const Vector2 screen = Screen::Size();
  // On 1125 x 2436 the portrait fractions give y = 102 and height = 2202.
  return {part.x * screen.x, part.y * screen.y, part.width * screen.x, part.height * screen.y};
}

// ---- in to the safe area

void SafeAreaUIAdapter::OnCreated() {
  Refresh(RefreshFlag::OnAwake);
  // Called directly, so alreadyRefreshed_ stays unset and the pass of the chosen mode still comes.
  RefreshSafeArea();  // whatever its mode is: else the panel jumps after its first picture
}

void SafeAreaUIAdapter::OnStart() {
  Refresh(RefreshFlag::OnStart);
  if (refreshMode == RefreshMode::AfterStart) StartRoutine(RefreshAfterStart());
}

Routine SafeAreaUIAdapter::RefreshAfterStart() {
  co_await EndOfFrame();
  Refresh(RefreshFlag::AfterStart);
}

bool SafeAreaUIAdapter::ShouldRefresh(RefreshFlag refreshPoint) const {
  // OnUpdateContinuously is 2048 + 1: it matches OnUpdate and also has the Continuous bit, which
  // lets it pass again after the first time.
  return MatchRefreshFlag(refreshPoint) && (!alreadyRefreshed_ || RefreshIsContinuous());
}

void SafeAreaUIAdapter::Refresh(RefreshFlag refreshPoint) {
  if (ShouldRefresh(refreshPoint) && RefreshSafeArea()) alreadyRefreshed_ = true;
}

bool SafeAreaUIAdapter::RefreshSafeArea() {
  if (!panel) panel = Owner()->Rect();
  // False leaves alreadyRefreshed_ unset, so a later call may try again; an unchanged area returns
  // true and counts as done.
  if (!panel) return false;
  const Rect safeArea = SafeAreaUtil::SafeArea();
  if (!NeedAdaptSafeArea(safeArea)) return true;
  AdaptSafeArea(safeArea);
  lastSafeArea_ = safeArea;
  lastFitMode_ = fitMode;
  return true;
}

void SafeAreaUIAdapter::AdaptSafeArea(const Rect& safeArea) {
  // lastSafeArea_ is set only after this method, so the first call still finds width 0 and saves
  // the anchors. Set earlier, the originals would never be kept.
  if (!IsAdapted()) {
    originalAnchorMin_ = panel->anchorMin;
    originalAnchorMax_ = panel->anchorMax;
  }
  const Vector2 screen = Screen::Size();
  panel->anchorMin = {MatchAdaptMode(Left) ? safeArea.x / screen.x : originalAnchorMin_.x,
                      MatchAdaptMode(Bottom) ? safeArea.y / screen.y : originalAnchorMin_.y};
  panel->anchorMax = {MatchAdaptMode(Right) ? safeArea.Right() / screen.x : originalAnchorMax_.x,
                      MatchAdaptMode(Top) ? safeArea.Top() / screen.y : originalAnchorMax_.y};
}

// ---- and out again

void SafeAreaUIChildAntiAdapter::OnCreated() {
  const RectTransform* rect = Owner()->Rect();
  if (!rect) return;
  originalAnchorMin_ = rect->anchorMin;
  originalAnchorMax_ = rect->anchorMax;
  parentUiAdapter_ = Owner()->GetInParents<SafeAreaUIAdapter>();
  if (parentUiAdapter_ && parentUiAdapter_->IsAdapted()) AntiAdapt();  // right from its first picture
}

void SafeAreaUIChildAntiAdapter::OnStart() { StartRoutine(FollowParent()); }

Routine SafeAreaUIChildAntiAdapter::FollowParent() {
  while (parentUiAdapter_) {
    // Once this is true the adapter has found its panel, which AntiAdapt reads without a check.
    if (parentUiAdapter_->AlreadyRefreshed()) {
      AntiAdapt();
      if (!parentUiAdapter_->RefreshIsContinuous()) break;
    }
    co_await EndOfFrame();
  }
}

bool SafeAreaUIChildAntiAdapter::ShouldAntiAdapt(AdaptMode sides) const {
  // Only a side that the adapter really moved is stretched back.
  return MatchAntiAdaptMode(sides) && parentUiAdapter_ && parentUiAdapter_->MatchAdaptMode(sides);
}

// The edges of the screen, in fractions of the parent.
void SafeAreaUIChildAntiAdapter::AntiAdapt() {
  const RectTransform* parent = parentUiAdapter_->Panel();
  const Vector2 low = parent->anchorMin, high = parent->anchorMax, span = high - low;
  if (span.x <= 0 || span.y <= 0) return;
  // For a parent from 0.05 to 0.95 the span is 0.9, so the child goes from -0.056 to 1.056, which
  // are the screen's 0 and 1.
  Owner()->Rect()->anchorMin = {ShouldAntiAdapt(Left) ? -low.x / span.x : originalAnchorMin_.x,
                                ShouldAntiAdapt(Bottom) ? -low.y / span.y : originalAnchorMin_.y};
  Owner()->Rect()->anchorMax = {ShouldAntiAdapt(Right) ? (1 - high.x) / span.x + 1 : originalAnchorMax_.x,
                                ShouldAntiAdapt(Top) ? (1 - high.y) / span.y + 1 : originalAnchorMax_.y};
}

// The part of the screen that notches, rounded corners and the home bar leave free, and the two components
// that keep panels inside it:
//
//   <Object anchor="fill"><component type="SafeAreaUIAdapter"/>          buttons and texts go in here
//     <Image anchor="fill"><component type="SafeAreaUIChildAntiAdapter"/></Image>   and a wall goes out again
//   </Object>
#pragma once
#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/core/tables/settings.h"

class RectTransform;

enum AdaptMode : int { Left = 1, Right = 2, Top = 4, Bottom = 8, ADAPT_MODE_ALL = 15 };

// When an adapter looks at the safe area. The last one keeps following it.
ENUM(RefreshMode, int, OnAwake = 256, OnStart = 512, AfterStart = 1024, OnUpdateOnce = 2048,
     OnUpdateContinuously = 2049)
enum class RefreshFlag : int {
  Once = 0,
  Continuous = 1,
  OnAwake = 256,
  OnStart = 512,
  AfterStart = 1024,
  OnUpdate = 2048
};

struct SafeAreaUtil {
  static Rect SafeArea();  // in pixels
};

// A desktop has no notch, so one is made up.
ENUM(EditorSafeAreaStyle, int, Off = 0, Auto = 1, IphoneX = 2, Custom = 3)
struct SafeAreaSimulationSettings : SimulationSettingsModule<SafeAreaSimulationSettings> {
  static constexpr float AUTO_SAFE_AREA_ASPECT = 2.1111112f;  // longer phones have a notch
  static constexpr Rect FullScreenSafeAreaNormalized{0, 0, 1, 1};
  static constexpr Rect IphoneXLandscapeNormalizedSafeArea{0.054187194f, 0.056f, 0.89162564f, 0.944f};
  static constexpr Rect IphoneXPortraitNormalizedSafeArea{0, 0.04187192f, 1, 0.9039409f};
  static constexpr Rect DefaultCustomNormalizedSafeArea{0.05f, 0.05f, 0.9f, 0.9f};

  EditorSafeAreaStyle safeAreaStyle = EditorSafeAreaStyle::Auto;
  Rect customNormalizedSafeArea = DefaultCustomNormalizedSafeArea;
  RECORD_OF(SettingsModule, safeAreaStyle, customNormalizedSafeArea)

  static bool IsLandscape();
  static EditorSafeAreaStyle ScreenSafeAreaStyle();
  static Rect IphoneXNormalizedSafeArea();
  static Rect AutoNormalizedSafeArea();
  static Rect NormalizedSafeArea();
  static Rect SafeArea();
};

// Moves the anchors of an element that spans the screen in to the safe area, on the chosen sides.
class SafeAreaUIAdapter : public Component {
 public:
  RefreshMode refreshMode = RefreshMode::OnStart;
  int fitMode = ADAPT_MODE_ALL;  // sums of AdaptMode
  Ref<RectTransform> panel;      // its own when none is named

  void Refresh(RefreshFlag refreshPoint);
  bool RefreshSafeArea();
  void AdaptSafeArea(const Rect& safeArea);
  bool NeedAdaptSafeArea(const Rect& safeArea) const {
    return safeArea != lastSafeArea_ || fitMode != lastFitMode_;
  }
  bool MatchRefreshFlag(RefreshFlag flag) const { return (int(flag) & ~int(refreshMode)) == 0; }
  bool ShouldRefresh(RefreshFlag refreshPoint) const;
  bool MatchAdaptMode(AdaptMode sides) const { return (sides & ~fitMode) == 0; }
  bool AlreadyRefreshed() const { return alreadyRefreshed_; }
  bool IsAdapted() const { return lastSafeArea_.width > 0; }
  bool RefreshIsContinuous() const { return MatchRefreshFlag(RefreshFlag::Continuous); }
  RectTransform* Panel() const { return panel.Get(); }
  COMPONENT(Component, refreshMode, fitMode, panel)

 protected:
  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override { Refresh(RefreshFlag::OnUpdate); }

 private:
  Routine RefreshAfterStart();
  bool alreadyRefreshed_ = false;
  int lastFitMode_ = 0;
  Rect lastSafeArea_{0, 0, 0, 0};
  Vector2 originalAnchorMin_, originalAnchorMax_;
};

// Stretches a child of such an element back out to the edges of the screen: a background, for example.
class SafeAreaUIChildAntiAdapter : public Component {
 public:
  int antiAdaptMode = ADAPT_MODE_ALL;

  bool MatchAntiAdaptMode(AdaptMode sides) const { return (sides & ~antiAdaptMode) == 0; }
  bool ShouldAntiAdapt(AdaptMode sides) const;
  COMPONENT(Component, antiAdaptMode)

 protected:
  void OnCreated() override;
  void OnStart() override;

 private:
  Routine FollowParent();
  void AntiAdapt();
  Ref<SafeAreaUIAdapter> parentUiAdapter_;
  Vector2 originalAnchorMin_, originalAnchorMax_;
};

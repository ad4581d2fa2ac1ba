// TouchManager: brings gestures to their handlers, and decides which of them may go on side by side. It
// belongs to the scene. Features reach it through InputModule.
#pragma once
#include <tuple>
#include <vector>

#include "engine/base/dict.h"
#include "engine/base/event.h"
#include "engine/input/gesture.h"
#include "game/core/device/touch_gesture.h"
#include "game/core/start/mono_singleton.h"

struct GestureExclusion {
  GestureType type = GestureType::None;
  std::vector<GestureType> excludeTos;  // the lower gestures
  RECORD(type, excludeTos)
};

class TouchManager : public MonoDefaultSingleton<TouchManager> {
 public:
  static constexpr int defaultIgnoreLayers = ~(1 << 2);  // what lies on layer 2 stops no gesture

  std::vector<GestureExclusion> exclusions;
  Dict<GestureType, int> ignoreLayers;
  COMPONENT(Component, exclusions)

  template <class T>
  Event<const T&>& HandlersOf() {
    return std::get<Event<const T&>>(handlers_);
  }
  void SetExclusion(GestureType type, std::vector<GestureType> lowerGestures);
  int GetIgnoreLayers(GestureType type) const;

 protected:
  bool IsGlobal() const override { return false; }
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  struct Press {
    int finger;
    int layers;  // of the interface, under the finger when it went down
  };
  void RememberPresses();
  int LayersUnder(const Gesture& gesture) const;
  void Process(const Gesture& gesture);
  template <class T, class Fill>
  void Deliver(const Gesture& gesture, Fill fill);
  bool MayBegin(GestureType type, const Gesture& gesture) const;
  void CancelLower(GestureType type, std::vector<GestureType>& visited);
  template <class T>
  void Cancel();
  void ForgetUnheard();
  void SwitchMultiTouch();

  std::tuple<Event<const FGTapGesture&>, Event<const FGDragGesture&>, Event<const FGSwipeGesture&>,
             Event<const FGPinchGesture&>, Event<const FGTwoFingerDragGesture&>, Event<const FGTwistGesture&>,
             Event<const FGFingerDownGesture&>, Event<const FGFingerUpGesture&>>
      handlers_;
  GestureRecognizer recognizer_;
  std::vector<Press> presses_;
  unsigned active_ = 0;      // kinds under way, heard or not: a bit for each
  unsigned processing_ = 0;  // those of them whose handlers are called
  bool needsMultiTouch_ = false, wasMultiTouch_ = false;
};

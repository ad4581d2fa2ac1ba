// InputModule: gestures on the scene, for whoever asks for them. What begins on the interface never gets
// here.
//
//   InputModule::ListenGesture<&HomeCamera::OnDrag>(this);       // void OnDrag(const FGDragGesture& gesture)
//   InputModule::UnListenGesture<&HomeCamera::OnDrag>(this);
//   InputModule::SetGestureExclusion(GestureType::Pinch, {GestureType::Drag});
#pragma once
#include "game/core/device/touch_manager.h"

class InputModule {
  template <class Owner, class T>
  static T GestureOf(void (Owner::*)(const T&));
  template <auto Method>
  using ArgumentOf = decltype(GestureOf(Method));

 public:
  template <auto Method, class Owner>
  static void ListenGesture(Owner* owner) {
    if (TouchManager* touch = TouchManager::Instance())
      touch->HandlersOf<ArgumentOf<Method>>().template Add<Method>(owner);
  }
  template <auto Method, class Owner>
  static void UnListenGesture(Owner* owner) {
    if (TouchManager* touch = TouchManager::Instance())
      touch->HandlersOf<ArgumentOf<Method>>().template Remove<Method>(owner);
  }

  // The lower gestures can't begin while this one is under way, and are cancelled when it begins.
  static void SetGestureExclusion(GestureType gestureType, std::vector<GestureType> lowerGestures) {
    if (TouchManager* touch = TouchManager::Instance())
      touch->SetExclusion(gestureType, std::move(lowerGestures));
  }

  // The layers of the interface on which this kind can't begin: a bit for each.
  static void SetGestureIgnoreLayers(GestureType gestureType, int uiLayerMask) {
    if (TouchManager* touch = TouchManager::Instance()) touch->ignoreLayers[gestureType] = uiLayerMask;
  }
  static void RemoveGestureIgnoreLayers(GestureType gestureType) {
    if (TouchManager* touch = TouchManager::Instance()) touch->ignoreLayers.erase(gestureType);
  }
  static int GetGestureIgnoreLayers(GestureType gestureType) {
    const TouchManager* touch = TouchManager::Instance();
    return touch ? touch->GetIgnoreLayers(gestureType) : TouchManager::defaultIgnoreLayers;
  }
};

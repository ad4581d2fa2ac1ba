// GiftBoxPopup: a present, or the wardrobe's chest, flies from where it stood to the middle of the screen and opens. What was
// in it is shown by whoever opened it.
//
//   co_await GiftBoxPopup::Open(GiftBoxPopup::PathOf(reward->RewardId()), icon->Position());
#pragma once
#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class GiftBoxPopup : public UIPanel {
 public:
  Ref<SceneObject> box, closed, open, light;
  static Task<> Open(std::string path, Vector3 from);    // ends when it is open, or can't be shown
  static std::string PathOf(std::string_view rewardId);  // empty: it doesn't come in a box
  COMPONENT(UIPanel, box, closed, open, light)

 private:
  Task<> Fly(Vector3 from);
};

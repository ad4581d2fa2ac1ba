// A game of several boards: each ends with a box, and the last one with the whole collection.
#pragma once
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/events/collection_finish_popup.h"
#include "tests/game/whole_game.h"

class BoardGame : public WholeGame {
 protected:
  static bool TakeBox() {  // false: it doesn't come
    const auto* const box = Until<ClothRewardPopup>();
    if (!box) return false;
    Tap(box->collectButton);
    Frames(240);
    return true;
  }
  static bool CloseCollection() {
    auto* const end = Until<CollectionFinishPopup>();
    if (!end) return false;
    end->ClosePanel();
    Frames(120);
    return true;
  }
};

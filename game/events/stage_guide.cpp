/*
 * Leads her through the opening steps in a fixed order: texts, a look into the first box, the
 * board, the counter of the currency, and at last the present. Each step is reported through
 * `told` before it is shown, except the last, which is reported when the present is given.
 */
#include "game/events/stage_guide.h"

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/scene/scene_object.h"
#include "game/events/free_gift_popup.h"
#include "game/events/stage_boxes.h"
#include "game/items/inventory/game_prop_manager.h"

Task<> StageGuide::Begin(FTUEUI& screen) const {
  const StageGuide guide = *this;  // this one may be gone before the end
  const auto key = [&guide](const char* number) { return Format("txt_{0}_Guide_{1}", guide.name, number); };
  const std::string counter = "MenuRoleView/" + guide.present.rewardId;
  guide.told(2);
  co_await screen.Say(key("Welcome"));
  guide.told(3);
  co_await screen.Say(key("002"));
  guide.told(4);
  co_await screen.Point(guide.panel + "/box1", key("003"));
  co_await Seconds(2);  // she sees what is in it
  // The numbers move with `tellsOfBox`: with it, text 005 is step 6 and the present step 9;
  // without it, they are 5 and 8.
  int step = 5;
  if (guide.tellsOfBox) guide.told(step++);
  guide.told(step++);
  co_await screen.Say(key("005"), guide.panel + "/" + guide.board);
  guide.told(step++);
  co_await screen.Say(key("006"), counter);
  guide.told(step++);
  co_await screen.Say(key("007"), counter);
  // Captured by value, so the callback needs nothing of this coroutine's frame.
  co_await FreeGiftPopup::Open(Format("ui/{0}FreeGift", guide.name), guide.present, [guide, step] {
    guide.onGiven();
    guide.told(step);
  });
}

Task<> StageGuide::ShowBoxes(FTUEUI& screen, Ref<StageBoxes> boxes, std::string key) {
  boxes->LightUp().Forget();
  co_await screen.Say(std::move(key), boxes->Owner()->name);
  if (boxes) boxes->Dim();
}

void StageGuide::GoOn() const {
  // She gets nothing if she already has `present.count` or more, so a repeated call doesn't pile
  // up presents.
  if (GameEntry::GetModule<GamePropManager>().GetItemCount(present.rewardId) < present.count)
    GameEntry::GetModule<GamePropManager>().SetItem(present.rewardId, present.count, 1);
}

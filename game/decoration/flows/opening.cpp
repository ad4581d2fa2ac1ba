// The studios open: Noor brings a plant, and from then on her room at home is one that she furnishes herself. It comes with the level,
// or for whoever has that already as soon as she is home.
#include "game/common/home_popups.h"
#include "game/common/menu_places.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/room/home_studio.h"
#include "game/decoration/room_deco_module.h"

static Task<PopupShowResult> BringPlant() {
  const RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  if (!studios.IsOpen() || studios.IsIntroduced()) co_return PopupShowResult::NotShow;
  const PopupShowResult result = co_await HomePopups::UntilClosed("ui/FTUERewardsPopup_RoomDeco");
  if (!studios.IsIntroduced()) co_return result;  // she hasn't taken it yet: it comes again
  if (const Ref<HomeStudio> home = HomeStudio::Current()) {
    const Ref<Stage> stage = Stage::Current();
    co_await stage->Cover();
    co_await home->ShowHome().Ended();
    if (stage) stage->Uncover();
  }
  MenuPlaces::OnChanged();
  co_return result;
}
HOME_POPUP("RoomDecoration", BringPlant)

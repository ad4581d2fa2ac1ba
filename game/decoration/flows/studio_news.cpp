// What has changed in her studios since she last looked: StudioVisit shows it before she looks around.
#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/scene/scene_object.h"
#include "game/common/home_popups.h"
#include "game/common/rewards/ftue_reward_popup.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/decoration/room/home_studio.h"
#include "game/decoration/room/placement_icon.h"
#include "game/decoration/room_deco_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/tutorial/step_reports.h"

// On her first visit. They are hers, and noted, before she reads it.
Task<> StudioVisit::WelcomeKeys() {
  if (RoomDecoSaveData::Read().WasPlayed(DecoGuideName::FirstKeys)) co_return;
  if (const RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>(); studios.isGreeted) {
    co_await camera_->Browse(true);
    ShowSigns();
    co_await Until([&] { return isOver_ || !studios.isGreeted; });
    if (isOver_) co_return;
    HideSigns();
  }
  const int count = GeneralDataMgr::GetInt("RoomDeco_FTUE_RewardKeys_Count");
  const RewardList keys =
      RoomDecoModule::GiveFirst(std::string(count == 1 ? PropID::RoomDecoKey_1 : PropID::RoomDecoKey), count);
  RoomDecoSaveData::SetPlayed(DecoGuideName::FirstKeys);
  constexpr StepReport told{"Tutorial Room Decoration"};
  told(10);
  const auto popup = co_await FTUERewardPopup::Create(
      keys, GameMultilingualModule::GetLocalizationText("txt_RoomDeco_FTUE_RewardPop_Title3"),
      GameMultilingualModule::GetLocalizationText("txt_RoomDeco_FTUE_RewardPop_Des"));
  if (popup) popup->popupName = "room_gift_key", popup->popupResult = "nice";
  if (popup && co_await popup->WaitForCollectAsync()) co_await popup->PlayMultiRewardAsync();
  if (!isOver_) co_await HomePopups::UntilClosed("ui/room_deco/DecoKeysPanel", Arguments(true));
  told(12);
}

Task<bool> StudioVisit::ShowNews() {
  co_await TellOfKeys();
  if (!isOver_) co_await Reveal();
  co_return !isOver_ && co_await Finish();
}

Task<> StudioVisit::TellOfKeys() {
  const DecoKeyBatch batch = GameEntry::GetModule<RoomDecoModule>().keys.Pending();
  if (batch.IsEmpty()) co_return;
  co_await HomePopups::UntilClosed("ui/room_deco/DecoExpansionPanel",
                                   Arguments(batch.opensStudio, int(batch.placements.size())));
  if (!isOver_) co_await HomePopups::UntilClosed("ui/room_deco/DecoKeysPanel", Arguments(true));
}

// She enters the newest studio, and sees the padlocks fall. A place counts as open once she has seen it, or when it can't be seen.
Task<> StudioVisit::Reveal() {
  DecoElements& elements = GameEntry::GetModule<RoomDecoModule>().elements;
  DecoStudio* newest = nullptr;
  for (DecoStudio* studio : elements.NewStudios()) {
    studio->Mark(DecoUnlockStatus::FullyUnlocked);
    newest = studio;
  }
  if (newest && newest != Studio()) co_await Enter(*newest);
  std::vector<DecoPlacement*> seen;
  for (DecoPlacement* place : elements.NewPlacements()) {
    if (place->studio == Studio() && Sign(*place))
      seen.push_back(place);
    else
      place->Mark(DecoUnlockStatus::FullyUnlocked);
  }
  if (seen.empty()) co_return;
  for (const DecoPlacement* place : seen) Sign(*place)->Show();
  const std::string known = "placementUnlockPreviewed";  // the first time she sees all of it
  const bool mayHurry = RoomDecoSaveData::Read().generalBools.Find(known);
  RoomDecoSaveData::Edit().generalBools[known] = true;
  co_await PassBy(
      seen,
      [this](DecoPlacement& place) {
        place.Mark(DecoUnlockStatus::FullyUnlocked);
        if (DecoScenePlacementIcon* sign = Sign(place)) sign->Unlock();
      },
      mayHurry);
}

// The last place is furnished: all she has chosen comes back piece by piece, and from now on the studio earns.
Task<bool> StudioVisit::Finish() {
  DecoStudio* const studio = Studio();
  if (!studio || studio->IsDone() || !studio->IsAllOpen() || !studio->IsFilled()) co_return false;
  HideSigns();
  const Ref<StudioRoom> room = home_->Room();
  for (const DecoPlacement* place : studio->placements) room->SetShown(*place, false);
  co_await PassBy(
      studio->placements, [room](DecoPlacement& place) { room->SetShown(place, true); }, true);
  for (const DecoPlacement* place : studio->placements) room->SetShown(*place, true);
  if (isOver_) co_return false;
  RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  studios.income.OpenIfDue();
  co_await HomePopups::UntilClosed("ui/room_deco/DecoRewardPanel", Arguments(studio->row->id));
  studio->MarkDone();  // who quits before comes back to it
  studios.income.BeginStudio(*studio);
  studios.events.onStudioDone();
  co_return true;
}

// The camera passes along these from left to right.
Task<> StudioVisit::PassBy(std::vector<DecoPlacement*> places, std::function<void(DecoPlacement&)> atEach,
                           bool mayHurry) {
  const StudioRoom& room = *home_->Room();
  std::erase_if(places, [&](const DecoPlacement* place) { return !room.PointOf(*place); });
  if (places.empty() || !camera_) co_return;
  const auto where = [&](const DecoPlacement* place) { return room.PointOf(*place)->Position().x; };
  std::ranges::sort(places, std::greater(), where);  // the camera looks along -z: x grows to the left
  isHurried_ = false;
  onTour(mayHurry);
  co_await camera_->BeginTour(*room.PointOf(*places.front()));
  for (DecoPlacement* place : places) {
    if (isOver_) break;
    co_await camera_->TourTo(*home_->Room()->PointOf(*place), [this] { return isOver_ || isHurried_; });
    atEach(*place);
    if (!isHurried_) co_await Seconds(0.25f);
  }
  if (!isOver_) co_await Seconds(0.8f);
  onTour(false);
}

/*
 * Decides on each update whether the home or the studio opens a video offer by itself. Three
 * schedules each count down a wait of their own, open their offer through a presenter, and start a
 * new wait when it ends. HomeRvUnit::Update feeds them the passed time and the permission to open,
 * so that the first home card comes only after the cat's turn.
 */
#include "game/rewarded_video/home/home_rv_unit.h"

#include "game/assets/game/game_asset_util.h"
#include "game/common/asset_moments.h"
#include "game/common/home.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/common/studio.h"
#include "game/core/tables/general_data.h"
#include "game/rewarded_video/cat/home_cat_control.h"
#include "game/rewarded_video/home/home_rv_panel.h"

static const std::string assets = GameAssetUtil::GenerateHomeRVAssetGroupId();
// Must stay below `assets`: statics of one file are initialised in the order in which they are
// written, and this one copies that id.
static const bool areAssetsFetched = Registry<FeatureAssets>::Add(
    {.groupId = assets,
     .catalogueGroups = {GameAssetUtil::AA_GROUP_HOME_RV},
     .priority = GameAssetUtil::GenerateHomeRVAssetPriority(),
     .interactionId = GameAssetUtil::INTERACTION_SHOW_HOME_RV,
     .fromLevel = [] { return HomeRvRewardSelector(HomeRvType::MovingCat).OpenLevel() - 3; }});

static float Setting(std::string_view key, float usual) {
  return GeneralDataMgr::HasKey(key) ? GeneralDataMgr::GetFloat(key) : usual;
}

static HomeRvTimes CardTimes() {
  return {Setting("HomeRv_offerTimeGameStart", 25), Setting("HomeRv_offerTimeBetween", 10),
          Setting("HomeRv_offerTimeAfterWatching", 25), Setting("HomeRv_rvDuration", 15)};
}

static HomeRvTimes StudioTimes() {
  HomeRvTimes times = CardTimes();
  times.start = Setting("DecoRv_offerTimeFeatureOpen", 10);
  return times;
}

static HomeRvTimes CatTimes() {
  return {Setting("MovingRv_offerTimeGameStart", 25), Setting("MovingRv_offerTimeBetween", 90),
          Setting("MovingRv_offerTimeAfterWatching", 60), Setting("MovingRv_rvDuration", 10)};
}

// The waiting goes on while she is busy.
bool HomeRvSchedule::Tick(float seconds, bool mayOpen) {
  if (isOpen_) return false;
  // Falls below zero while opening is not allowed: a wait of 10 after twelve busy seconds is -2,
  // and the offer opens at the first tick that allows it.
  wait_ -= seconds;
  if (wait_ > 0 || !mayOpen || !GameEntry::GetModule<RvStrategyModule>().RvIsReady() ||
      !AssetMoments::IsFeatureHere(assets))
    return false;
  Open().Forget();
  return true;
}

Task<> HomeRvSchedule::Open() {
  isOpen_ = hasShown_ = true;
  // Stays so when no reward fits her level or the offer does not succeed; the next wait is then
  // `between`.
  HomeRvEndType end = HomeRvEndType::NoAvailableReward;
  if (const HomeRvConfig* config =
          selector_.GetRandomItem(GameEntry::GetModule<StylistXpControl>().Level())) {
    const Task<HomeRvEndType> offer = presenter_(*config, times_.duration);
    co_await offer.Ended();
    if (offer.Status() == TaskStatus::Succeeded) end = offer.Result();
  }
  isOpen_ = false;
  wait_ = end == HomeRvEndType::RvWatched ? times_.afterWatching : times_.between;
}

HomeRvUnit::HomeRvUnit()
    : cat_(HomeRvType::MovingCat, CatTimes(), &HomeCatControl::OpenOffer),
      card_(HomeRvType::HomeRV, CardTimes(), &HomeRvUIPanel::OpenOffer),
      studioCard_(HomeRvType::Decoration, StudioTimes(), &HomeRvUIPanel::OpenOffer),
      openLevel_(std::min(cat_.OpenLevel(), card_.OpenLevel())) {}

void HomeRvUnit::Update(float seconds) {
  const bool isIdle = Home::IsIdle();
  // The exchange lets Begin run once, at the first idle update; before that nothing is counted.
  if (isIdle && !std::exchange(hasBegun_, true)) EventVideos::Begin();
  if (!hasBegun_ || GameEntry::GetModule<StylistXpControl>().Level() < openLevel_) return;
  idle_ = isIdle ? idle_ + seconds : 0;
  constexpr float rest = 0.5f;
  studioIdle_ = Studio::IsIdle() ? studioIdle_ + seconds : 0;
  // The studio's wait runs only while she is idle there, and it may open after more than half a
  // second of that.
  if (studioIdle_ > 0) studioCard_.Tick(seconds, studioIdle_ > rest && !card_.IsOpen());
  const bool mayOpen = idle_ > rest && !studioCard_.IsOpen();
  if (InCatTest) cat_.Hurry(3);
  if (cat_.Tick(seconds, mayOpen && !card_.IsOpen())) return;
  // Set back on each update while the cat is open, so a full `between` passes after it before a
  // card.
  if (cat_.IsOpen())
    card_.WaitAgain();
  else
    card_.Tick(seconds, mayOpen && cat_.HasShown());
}

#include "game/rewarded_video/home/home_rv_unit.h"

#include "game/common/home.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/core/tables/general_data.h"
#include "game/rewarded_video/home/home_rv_panel.h"

static float Setting(std::string_view key, float usual) {
  return GeneralDataMgr::HasKey(key) ? GeneralDataMgr::GetFloat(key) : usual;
}

static HomeRvTimes CardTimes() {
  return {Setting("HomeRv_offerTimeGameStart", 25), Setting("HomeRv_offerTimeBetween", 10),
          Setting("HomeRv_offerTimeAfterWatching", 25), Setting("HomeRv_rvDuration", 15)};
}

// The waiting goes on while she is busy.
bool HomeRvSchedule::Tick(float seconds, bool mayOpen) {
  if (isOpen_) return false;
  wait_ -= seconds;
  if (wait_ > 0 || !mayOpen || !GameEntry::RvStrategyModule().RvIsReady()) return false;
  Open().Forget();
  return true;
}

Task<> HomeRvSchedule::Open() {
  isOpen_ = hasShown_ = true;
  HomeRvEndType end = HomeRvEndType::NoAvailableReward;
  if (const HomeRvConfig* config = selector_.GetRandomItem(GameEntry::StylistXpControl().Level())) {
    const Task<HomeRvEndType> offer = presenter_(*config, times_.duration);
    co_await offer.Ended();
    if (offer.Status() == TaskStatus::Succeeded) end = offer.Result();
  }
  isOpen_ = false;
  wait_ = end == HomeRvEndType::RvWatched ? times_.afterWatching : times_.between;
}

HomeRvUnit::HomeRvUnit()
    : card_(HomeRvType::HomeRV, CardTimes(), &HomeRvUIPanel::OpenOffer), openLevel_(card_.OpenLevel()) {}

void HomeRvUnit::Update(float seconds) {
  const bool isIdle = Home::IsIdle();
  hasBegun_ |= isIdle;
  if (!hasBegun_ || GameEntry::StylistXpControl().Level() < openLevel_) return;
  idle_ = isIdle ? idle_ + seconds : 0;
  card_.Tick(seconds, idle_ > 0.5f);
}

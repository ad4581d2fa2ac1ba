// The parcel for a player who has been away for long: her phone speaks of it, and it waits at the studio's door.
#include "game/common/analytics/transaction.h"
#include "game/common/home_popups.h"
#include "game/common/reminders.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/events/vip/exclusive_vip_data.h"
#include "game/events/vip/exclusive_vip_reward_panel.h"
#include "game/items/rewards/reward_group_config.h"
#include "game/services/experiments/game_segment_module.h"

static const std::optional<ExclusiveReturnUserData>& Gift() {
  return ExclusiveVipSaveData::Read().returnUserData;
}

static bool IsDue(DateTime now) {
  return Gift() && !Gift()->claimed && !Gift()->rewardGroupId.empty() &&
         (Gift()->needClaimReward || now.ticks >= Gift()->rewardClaimTime);
}

// It comes some days after she has left. Each time that she leaves anew moves it, until it is there.
static void Remind(ReminderList& list) {
  if (S41_Segment::SegmentResult() == S41ExclusiveSegment::None) return;  // she isn't in the test
  const std::string group = S41_Segment::BackRewardGroupId();
  if (group.empty() || (Gift() && Gift()->claimed) || IsDue(list.now)) return;
  const DateTime date = list.now.AddDays(GeneralDataMgr::GetInt("Exclusive_Notification_Day"));
  auto& gift = ExclusiveVipSaveData::Edit().returnUserData;
  if (!gift) gift.emplace();
  gift->rewardClaimTime = date.ticks;
  gift->rewardGroupId = group;
  GameEntry::GetModule<StorageManager>().Save();  // the phone may end the game at any moment now
  list.AddExactly("txt_Notification_006", date);
  list.AddExactly("txt_Notification_007", date.AddDays(2));
  list.AddExactly("txt_Notification_008", date.AddDays(4));
}
static const bool isReminding = Registry<Reminder>::Add({"ExclusiveVip", &Remind});

static std::string NameOfGroup() {
  switch (S41_Segment::SegmentResult()) {
    case S41ExclusiveSegment::Chum_LTV_1:
      return "churn1_welcome_offer";
    case S41ExclusiveSegment::Chum_LTV_10:
      return "churn10_welcome_offer";
    case S41ExclusiveSegment::Chum_LTV_20:
      return "churn20_welcome_offer";
    case S41ExclusiveSegment::Chum_LTV_50:
      return "churn50_welcome_offer";
    default:
      return "exclusive_vip_back";
  }
}

static Task<PopupShowResult> Welcome() {
  if (!IsDue(GameGlobalUtil::Now())) co_return PopupShowResult::NotShow;
  const RewardGroupConfig* group = RewardConfigControl::GetRewardItem(Gift()->rewardGroupId);
  const RewardList rewards =
      group ? GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Store, group->rewards)
            : RewardList();
  if (rewards.empty()) co_return PopupShowResult::NotShow;
  const std::string name = NameOfGroup();
  Give(rewards, {.button = "claim", .reason = name, .kind = "collect"});  // hers, and given: one change
  auto& gift = ExclusiveVipSaveData::Edit().returnUserData;
  gift->claimed = true;
  gift->needClaimReward = false;
  co_await ExclusiveVipRewardPanel::Show(rewards, name);
  co_return PopupShowResult::Ended;
}
HOME_POPUP("ExclusiveReturnUserNotification_InActive", Welcome)

/*
 * Keeps the calendar of daily presents: which one is next, whether it can be taken now, and what
 * it brings. InitModule turns the table into one place per day and has to run before the rest,
 * which looks days up there. Progress is the saved claimDay; Day() derives the next present from
 * it, and the questions about opening, state and amount build on Day(), so they agree. Claim moves
 * claimDay on, and the time it notes holds the next present back until a later game day.
 */
#include "game/events/first_week/first_week.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/common/dress_shops.h"
#include "game/common/features.h"
#include "game/common/first_week.h"
#include "game/core/basics/game_day.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(SevenDayConfig)
TABLE_HOLDER(SevenDayConfigJson)
REGISTER_TYPE(SevenDaySaveData)
GAME_MODULE(SevenDayModule)

static const SevenDaySaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().sevenDayData;
}
static SevenDaySaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().sevenDayData; }

std::vector<RewardConfig> SevenDayConfig::Rewards() const {
  std::vector<RewardConfig> rewards;
  // Slots that aren't valid drop out and the others keep their order: a row with only reward1 and
  // reward3 gives two.
  for (const RewardConfig& reward : {reward1, reward2, reward3})
    if (reward.IsValid()) rewards.push_back(reward);
  return rewards;
}

void SevenDayModule::InitModule() {
  rows_.assign(days, nullptr);
  for (const auto& [id, row] : StaticDataService<SevenDayConfigJson>::Instance().GameData.sevenDayConfig) {
    const bool isDay = row.day >= 1 && row.day <= days;
    if (!isDay || row.Rewards().empty()) {
      LogWarning("The first week does without its row {0}", id);
      continue;
    }
    const SevenDayConfig*& place = rows_[std::size_t(row.day - 1)];
    if (place) LogWarning("The first week has day {0} twice: the later row holds", row.day);
    // A pointer into the table, not a copy, so the table must stay loaded and unchanged as long as
    // rows_ is used.
    place = &row;
  }
}

void SevenDayModule::LaterInit() {
  // A button whose presents she already takes needs no introduction: claimDay 3 with the flag
  // still false sets it here.
  if (!IsPopGuide() && !Read().isButtonFlyPlayed) Edit().isButtonFlyPlayed = true;  // in an older game
  GlobalEvent::AddEvent("ActivityLevelUp", this, [this](const Arguments&) { ShowCollection(); });
}

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  moments.Began(document.sevenDayData->lastClaimTime, SavedMoments::flight);
}});

// What she is about to get stands in her wardrobe from the beginning.
void SevenDayModule::ShowCollection() const {
  if (!IsOpen()) return;
  for (const SevenDayConfig* row : rows_) {
    if (!row) continue;
    const RewardList rewards =
        GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Default, row->Rewards());
    // An id is added only while its count is 0, so the next ActivityLevelUp doesn't make two out
    // of one.
    for (const std::string& id : DressShops::CollectionsOf(rewards))
      if (GameEntry::GetModule<GamePropManager>().GetItemCount(id) == 0)
        GameEntry::GetModule<GamePropManager>().AddItem(id, 1);
  }
}

const SevenDayConfig* SevenDayModule::GetConfig(int day) const {
  return day >= 1 && day <= days ? rows_[std::size_t(day - 1)] : nullptr;
}

int SevenDayModule::Day() const {
  // A saved day below 1 counts as 1. With claimDay 3 and no row for day 3 the loop goes on to 4;
  // if no row is left it ends at 8, which closes the calendar.
  int day = std::max(1, Read().claimDay);
  while (day <= days && !GetConfig(day)) ++day;
  return day;
}

bool SevenDayModule::IsOpen() const {
  return Features::IsOpen(FeatureID::SevenDay) && !Read().disable && Day() <= days;
}

// Before today, not on another day: when the clock goes back, the next one waits for its date.
static bool HasDayPassed() { return DateTime(Read().lastClaimTime) < GameDay::Start(); }

SevenDayState SevenDayModule::GetState(int day) const {
  // Only the next day depends on the clock. With Day() at 3, day 2 is Finish and day 4 is Lock at
  // any hour. IsOpen isn't asked, so day 8 gets its answer from the clock, too.
  if (day < Day()) return SevenDayState::Finish;
  if (day > Day()) return SevenDayState::Lock;
  return HasDayPassed() ? SevenDayState::Claim : SevenDayState::Unlocking;
}

bool SevenDayModule::IsCanClaim() const { return IsOpen() && HasDayPassed(); }
bool SevenDayModule::IsPopGuide() const { return Read().claimDay <= 1; }

int SevenDayModule::GetCurrentAmount() const {
  std::size_t amount = 0;
  // Counted from the table, not from her wardrobe: rows of 2, 1 and 2 pieces give 5 when Day() is
  // 4.
  for (int day = 1; day < Day(); ++day)
    if (const SevenDayConfig* row = GetConfig(day)) amount += row->Rewards().size();
  return int(amount);
}

bool SevenDayModule::HasPiece(std::string_view id) const {
  return std::ranges::any_of(rows_, [id](const SevenDayConfig* row) {
    return row && (row->reward1.rewardId == id || row->reward2.rewardId == id || row->reward3.rewardId == id);
  });
}

RewardList SevenDayModule::Claim(int day) {
  // Once this is passed, day is 7 at most and Day() has stopped at it because it has a row, so
  // GetConfig(day) below isn't null.
  if (!IsCanClaim() || day != Day()) return {};
  const RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Default, GetConfig(day)->Rewards());
  GameEntry::GetModule<RewardModule>().DoReward(rewards);
  // Counts on from the day given out, so a day passed over is left behind as well: claimDay 3
  // without a row for 3 gives day 4 and becomes 5.
  Edit().claimDay = day + 1;
  Edit().lastClaimTime = GameGlobalUtil::Now().ticks;
  return rewards;
}

bool FirstWeek::HasBegun() { return !GameEntry::GetModule<SevenDayModule>().IsPopGuide(); }
bool FirstWeek::IsOver() { return GameEntry::GetModule<SevenDayModule>().Day() > SevenDayModule::days; }

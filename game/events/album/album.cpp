/*
 * Builds the albums from the table and moves the player's saved record through them. The record
 * holds two positions, the album and the stamp that is next, and a moment from which that stamp
 * can be earned. A finished mission marks the stamp and moves on, Claim takes what it brings, and
 * ClaimLast closes the album once all of its stamps are claimed. States are not stored but worked
 * out by GetState from the record and the clock, and the other questions build on it.
 */
#include "game/events/album/album.h"

#include <algorithm>
#include <map>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/common/analytics/mission_extras.h"
#include "game/common/analytics/transaction.h"
#include "game/common/deeds.h"
#include "game/common/first_week.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/activity_manager.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/services/experiments/s43_ab_test.h"

REGISTER_TYPE(DailyActivityRewardsConfig)
TABLE_HOLDER(DailyActivityRewardsConfigJson)
REGISTER_TYPE(DailyActivityRewardData)
REGISTER_TYPE(DailyActivityRewardsSaveData)
GAME_MODULE(DailyActivityRewardsModule)

const DailyActivityRewardsSaveData& DailyActivityRewardsModule::Record() const {
  return *GameEntry::GetModule<StorageManager>().StorageData().dailyActivityRewardsSaveData;
}
static DailyActivityRewardsSaveData& Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().dailyActivityRewardsSaveData;
}

// ---- what there is

void DailyActivityRewardsModule::InitModule() {
  albums_.clear();
  struct Parts {
    std::vector<const DailyActivityRewardsConfig*> stamps, last, collections;
  };
  // Ordered by cycle, so the albums come out in ascending order whatever the order of the rows.
  std::map<int, Parts> cycles;
  for (const auto& [id, row] :
       StaticDataService<DailyActivityRewardsConfigJson>::Instance().GameData.dailyActivityRewardsConfig) {
    Parts& parts = cycles[row.cycle];
    if (row.type == "Daily") parts.stamps.push_back(&row);
    if (row.type == "Final") parts.last.push_back(&row);
    if (row.type == "Collection") parts.collections.push_back(&row);
  }
  for (auto& [cycle, parts] : cycles) {
    // An album that is left out takes no index: with cycles 1, 2 and 3, of which 2 is incomplete,
    // cycle 3 becomes index 1. CanClaimLast relies on this check too, as an album without stamps
    // would count as fully claimed.
    if (parts.stamps.empty() || parts.last.size() != 1 || parts.collections.size() != 1) {
      LogWarning("The album {0} needs stamps, one last present and one collection: it is left out", cycle);
      continue;
    }
    std::ranges::stable_sort(parts.stamps, {}, &DailyActivityRewardsConfig::set);
    Album album{.index = int(albums_.size()),
                .collection = parts.collections.front()->collectionId,
                .lastPresent = parts.last.front()->reward1};
    int page = -1, set = 0;
    for (const DailyActivityRewardsConfig* row : parts.stamps) {
      // Pages are counted by changes of the set, not taken from its number: sets 1, 1, 3 give
      // pages 0, 0, 1. The test for a negative page lets the first row open page 0 whatever its
      // set is.
      if (page < 0 || row->set != set) ++page;
      set = row->set;
      // The stamp points into the table's row and doesn't copy it, so the table must stay loaded
      // as long as the albums are used.
      album.stamps.push_back({row, int(album.stamps.size()), page});
    }
    albums_.push_back(std::move(album));
  }
}

void DailyActivityRewardsModule::LaterInit() {
  // One mission may raise several of these. That does no harm, since after the first the next
  // stamp is no longer Started and FinishStamp returns.
  for (const EEventMisType deed : {EEventMisType::CompleteClientMission, EEventMisType::CompleteOOTDMission,
                                   EEventMisType::CompleteAnyClientMission})
    GlobalEvent::AddEvent(deed, this, [this](const Arguments&) { FinishStamp(); });
  FollowFirstWeek();
}

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  DailyActivityRewardsSaveData& album = *document.dailyActivityRewardsSaveData;
  // All three are set to the first hour of a coming day, so they are judged by that same hour.
  for (DateTime* moment : {&album.StartTime, &album.UnlockTime, &album.PopupDisplayedTime})
    moments.EndsWithDay(*moment, SavedMoments::flight, DailyActivityRewardsModule::firstHour);
}});

// ---- when

bool DailyActivityRewardsModule::ReachUnlockPoint() const {
  return FirstWeek::IsOver() && !S43_ABTest::IsDailyQuestEnabled();
}

void DailyActivityRewardsModule::Unlock() {
  if (Record().IsUnlocked) return;
  DailyActivityRewardsSaveData& record = Edit();
  // The first stamp can be earned from the very moment at which the album becomes active.
  record.UnlockTime = record.StartTime = GameDay::Next(firstHour);
  record.IsUnlocked = true;
}

bool DailyActivityRewardsModule::IsActive() const {
  return Record().IsUnlocked && Record().UnlockTime <= GameGlobalUtil::Now();
}

const Album* DailyActivityRewardsModule::Current() const {
  const int index = Record().CurrentCircleIndex;
  // After the last album the index equals the number of albums, which gives null. The same happens
  // to a saved index that the table no longer reaches.
  return index >= 0 && index < int(albums_.size()) ? &albums_[std::size_t(index)] : nullptr;
}

// ---- the stamps

const AlbumStamp* DailyActivityRewardsModule::NextStamp() const {
  const Album* album = Current();
  const int index = Record().CurrentRewardIndex;
  return album && index >= 0 && index < int(album->stamps.size()) ? &album->stamps[std::size_t(index)]
                                                                  : nullptr;
}

bool DailyActivityRewardsModule::IsNext(const AlbumStamp& stamp) const {
  const AlbumStamp* next = NextStamp();
  // Compared by row, so a copy of a stamp is recognized as well.
  return next && next->row == stamp.row;
}

// What is saved comes before the clock. Claimed is asked first, because a claimed stamp is still
// marked as finished.
StampState DailyActivityRewardsModule::GetState(const AlbumStamp& stamp) const {
  const DailyActivityRewardData* data = Record().Datas.Find(stamp.row->id);
  if (data && data->IsClaimed) return StampState::Claimed;
  if (data && data->IsFinished) return StampState::Unclaimed;
  const bool hasBegun = Record().IsUnlocked && Record().StartTime <= GameGlobalUtil::Now();
  return IsNext(stamp) && hasBegun ? StampState::Started : StampState::Locked;
}

// That of the stamp that she can earn today; on a day that is done, that of the last one.
int DailyActivityRewardsModule::CurrentPage() const {
  const AlbumStamp* next = NextStamp();
  if (!next) return 0;
  // With stamps 0 to 2 on page 0 and stamp 3 on page 1, finishing stamp 2 makes stamp 3 the next
  // one, but it is locked until tomorrow. So page 0 stays open, where the new stamp can be
  // claimed.
  const bool isWaiting = GetState(*next) == StampState::Locked && next->index > 0;
  return isWaiting ? Current()->stamps[std::size_t(next->index - 1)].page : next->page;
}

bool DailyActivityRewardsModule::IsDoneToday() const {
  const AlbumStamp* next = NextStamp();
  // Also true when the last stamp of an album is claimed, since the position stays on it until
  // ClaimLast. False once no album is left.
  return next && GetState(*next) != StampState::Started && !HasUnclaimed();
}

bool DailyActivityRewardsModule::HasUnclaimed(int page) const {
  const Album* album = Current();
  return album && std::ranges::any_of(album->stamps, [&](const AlbumStamp& stamp) {
           return (page < 0 || stamp.page == page) && GetState(stamp) == StampState::Unclaimed;
         });
}

static bool IsPiece(const AlbumStamp& stamp) {
  const IPropItemConfig* thing =
      GameEntry::GetModule<GamePropManager>().GetItemConfig(stamp.row->reward1.rewardId);
  return thing && IsDressAsset(thing->GetCategory());
}

DailyActivityRewardsModule::Pieces DailyActivityRewardsModule::CountPieces(const Album& album) const {
  Pieces pieces;
  for (const AlbumStamp& stamp : album.stamps) {
    // Only stamps that bring something to wear count; other rewards, and those without a known
    // item, are passed over.
    if (!IsPiece(stamp)) continue;
    ++pieces.all;
    if (GetState(stamp) == StampState::Claimed) ++pieces.taken;
  }
  return pieces;
}

bool DailyActivityRewardsModule::HasReward(std::string_view id) const {
  const Album* album = Current();
  return album && std::ranges::any_of(album->stamps, [id](const AlbumStamp& stamp) {
           return stamp.row->reward1.rewardId == id;
         });
}

void DailyActivityRewardsModule::FinishStamp() {
  // Done before the check, so that a mission which earns no stamp doesn't carry the name set below
  // by an earlier one.
  MissionExtras::Forget();
  const AlbumStamp* stamp = NextStamp();
  if (!stamp || GetState(*stamp) != StampState::Started) return;
  DailyActivityRewardsSaveData& record = Edit();
  record.Datas[stamp->row->id] = {.Id = stamp->row->id, .IsFinished = true};
  // The last stamp keeps the position: with 5 stamps the index goes from 0 to 4 and stays there,
  // so NextStamp isn't null while the last present waits. For the others the new StartTime locks
  // the next stamp, which keeps it to one a day.
  if (stamp->index + 1 < int(Current()->stamps.size())) {
    ++record.CurrentRewardIndex;
    record.StartTime = GameDay::Next(firstHour);
  }
  MissionExtras::name = "reward_dailyActivity";
  // The row's id goes along as subId, by which the banner finds its stamp again.
  GameEntry::GetModule<ActivityManager>().AddNotificationData(
      {"daily_activity_reward", stamp->row->id, AcNotificationType::DailyActivityReward});
}

// ---- what they bring

static RewardList Grant(const RewardConfig& config) {
  const RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Default, {config});
  return Give(rewards, {.button = "claim", .reason = "reward_dailyActivity"});
}

RewardList DailyActivityRewardsModule::Claim(const AlbumStamp& stamp) {
  if (GetState(stamp) != StampState::Unclaimed) return {};
  // Marked before the reward is given, so a second call finds the stamp Claimed and returns an
  // empty list.
  Edit().Datas[stamp.row->id].IsClaimed = true;
  return Grant(stamp.row->reward1);
}

bool DailyActivityRewardsModule::CanClaimLast() const {
  const Album* album = Current();
  return album && std::ranges::all_of(album->stamps, [this](const AlbumStamp& stamp) {
           return GetState(stamp) == StampState::Claimed;
         });
}

RewardList DailyActivityRewardsModule::ClaimLast() {
  if (!CanClaimLast()) return {};
  // Held before the index moves on, since Current() then means the next album. The reference stays
  // valid because albums_ itself doesn't change here.
  const Album& album = *Current();
  DailyActivityRewardsSaveData& record = Edit();
  record.FinishedCircle.push_back(album.index);
  ++record.CurrentCircleIndex;
  // Must come after the increment: it is true only if no further album follows.
  record.FinalRewardClaimed = Current() == nullptr;  // the next album has one of its own
  // The next album starts at its first stamp, and not before the next day. The entries in Datas
  // stay, as they are kept by row and not by position.
  record.CurrentRewardIndex = 0;
  record.StartTime = GameDay::Next(firstHour);
  return Grant(album.lastPresent);
}

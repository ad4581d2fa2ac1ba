/*
 * Carries one contest from the evening she may enter it to its end, by editing its own copy of the
 * saved record and having ContestModule write all records anew after each edit. Submit takes the
 * energy and opens the vote. Tick, given the present time, closes what has run out: a contest she
 * didn't enter goes to Over, a finished vote to Complete, where it waits for Finish.
 */
#include "game/events/contest/contest_mission.h"

#include <algorithm>

#include "game/common/deeds.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/contest/contest_analytics.h"
#include "game/events/contest/contest_module.h"
#include "game/events/repeat_schedule.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"

ContestMission::ContestMission(const ContestConfig& config, ContestItemSaveData data)
    : config_(config), data_(std::move(data)) {}

void ContestMission::Save() { GameEntry::GetModule<ContestModule>().Save(); }

std::string ContestMission::Name() const {
  const std::string name = GameMultilingualModule::GetLocalizationText(config_.missionName);
  return isIdShown ? Format("{0} {1}", name, config_.id) : name;
}
std::string ContestMission::Description() const {
  return GameMultilingualModule::GetLocalizationText(config_.missionDescription);
}
std::string ContestMission::Place() const { return config_.backgroundImage; }
std::string ContestMission::Guest() const { return config_.backgroundImage + "_her"; }

DateTime ContestMission::End() const { return HasWalked() ? VoteEnd() : data_.expiredDate; }

bool ContestMission::Submit(const std::string& pose, std::vector<std::string> look) {
  if (State() != ContestMissionState::Ready) return false;
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  // She pays at most what she has: with a cost of 20 and 15 left, 15 go and she still enters.
  const int paid = std::min(config_.cost, props.GetItemCount(PropID::Energy));
  props.AddItem(PropID::Energy, -paid);
  GameEntry::GetModule<StorageManager>().Edit().contestSaveData->lastPhoneTime = GameGlobalUtil::Now();
  Change([&](ContestItemSaveData& data) { data.look = std::move(look); });
  BeginVote(pose);
  GameEntry::GetModule<ContestModule>().ChangeGuideStep(ContestGuideStep::Collection);
  ContestAnalytics::SendCost(*this, paid);
  GlobalEvent::DispatchEvent(EEventMisType::CompleteContest);
  GameEntry::GetModule<ContestModule>().onChanged();
  return true;
}

void ContestMission::BeginVote(const std::string& pose) {
  Change([&](ContestItemSaveData& data) {
    data.pose = pose;
    // The vote counts from the contest's end, not from her walk: with an end at 18:00 and a
    // voteTime of 30 it closes at 18:30, whether she walked at noon or at 17:59.
    data.voteEnd = (data.expiredDate + TimeSpan::FromMinutes(config_.voteTime)).ticks;
    data.state = ContestMissionState::InVoting;
  });
}

// Its record is a copy: what a wrong clock has left in it is judged here.
bool ContestMission::JudgeMoments() {
  SavedMoments moments;
  const TimeSpan longest = RepeatSchedule::Longest(EventTypeOf(Type()));
  // Both moments must be looked at, so this result is kept first and the other call stands left of
  // the ||, where it can't be skipped.
  const bool isEndWrong = moments.EndsWithDay(data_.expiredDate, longest);
  return moments.EndsWithDay(data_.voteEnd, longest + TimeSpan::FromMinutes(config_.voteTime)) || isEndWrong;
}

bool ContestMission::Tick(DateTime now) {
  if (JudgeMoments()) Save();
  // A living Playing holds this back; the first Tick after it is gone ends the contest, unless she
  // has submitted by then.
  if (State() == ContestMissionState::Ready && playing_ == 0 && data_.expiredDate <= now) {
    Finish();
    return true;
  }
  if (State() != ContestMissionState::InVoting || VoteEnd() > now) return false;
  Change([now](ContestItemSaveData& data) {
    // The moment it was noticed, which may be long after voteEnd if the game wasn't running.
    data.completedDate = now;
    data.state = ContestMissionState::Complete;
  });
  return true;
}

void ContestMission::Finish() {
  ++GameEntry::GetModule<StorageManager>().Edit().contestSaveData->totalContestCount;
  Change([](ContestItemSaveData& data) { data.state = ContestMissionState::Over; });
}

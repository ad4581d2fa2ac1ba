/*
 * Keeps the amount of the current piggy and derives its status and its state in time from the
 * saved data. Add changes the amount and gathers the change in gain_, until TakeGain hands it over
 * and starts anew.
 */
#include "game/events/piggy_bank/piggy_bank_event.h"

#include <algorithm>

#include "game/core/basics/game_global_util.h"

PiggyBankEvent::PiggyBankEvent(const PiggyBankConfig& config) : config_(config) { TakeGain(); }

int PiggyBankEvent::Amount() const { return PiggyBankSaveData::Read().currPiggyAmount; }

PiggyBankStatus PiggyBankEvent::StatusOf(int amount) const {
  // With a minimum of 100 and a maximum of 200: 0 is Empty, 1 to 99 NotFull, 100 to 199 Break, and
  // 200 Full.
  if (amount < 1) return PiggyBankStatus::Empty;
  if (amount < config_.MinAmount) return PiggyBankStatus::NotFull;
  return amount < config_.MaxAmount ? PiggyBankStatus::Break : PiggyBankStatus::Full;
}

void PiggyBankEvent::Add(int gems) {
  if (gems == 0) return;
  const int before = Amount();
  PiggyBankSaveData::Edit().currPiggyAmount = std::clamp(before + gems, 0, config_.MaxAmount);
  gain_.added += gems;
  // Only what still fits: with 190 of 200 inside, 30 gems count as 30 added and 10 kept.
  gain_.kept += std::min(gems, config_.MaxAmount - before);
  gain_.after = Status();
  hasChanged = gain_.after != gain_.before && gain_.after != PiggyBankStatus::NotFull;
}

PiggyBankEvent::Gain PiggyBankEvent::TakeGain() {
  // The next gain starts from the status of now, so several calls of Add in between count as one
  // change.
  return std::exchange(gain_, {.before = Status(), .after = Status()});
}

DateTime PiggyBankEvent::startTime() const { return DateTime(PiggyBankSaveData::Read().currPiggyStartTicks); }
DateTime PiggyBankEvent::endTime() const { return DateTime(PiggyBankSaveData::Read().lastEnd); }

EventState PiggyBankEvent::state() const {
  const DateTime now = GameGlobalUtil::Now(), end = endTime();
  // The end itself no longer belongs to the event.
  if (now < startTime() || now >= end) return EventState::None;
  const bool isLastChance = now > end - TimeSpan::FromMinutes(config_.LastChanceTime) && IsOpening();
  return isLastChance ? EventState::EndOfSale : EventState::Active;
}

bool PiggyBankEvent::IsShow() const { return state() != EventState::None; }

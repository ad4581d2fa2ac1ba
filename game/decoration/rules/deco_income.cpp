/*
 * Reckons income from saved times instead of adding it up while the game runs: each sum takes the
 * clock, the start of each studio, the pauses since the last claim and the hourly rates of the
 * tables. Start has to come first, since the sums walk the studios it is given; it also hooks up
 * the events that open and close pauses. Claim turns the sum into a reward and moves the starts,
 * so that the next sum begins at the fraction left over.
 */
#include "game/decoration/rules/deco_income.h"

#include <algorithm>
#include <cmath>

#include "game/core/analytics/game_analytics.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/decoration/rules/deco_analytics.h"
#include "game/items/rewards/reward_module.h"

// Reads go through Saved, since Edit is meant for a change and has the document written.
static const DecoPassiveIncomeSaveData& Saved() { return RoomDecoSaveData::Read().passiveIncomeSaveData; }
static DecoPassiveIncomeSaveData& Edit() { return RoomDecoSaveData::Edit().passiveIncomeSaveData; }
static std::int64_t Now() { return GameGlobalUtil::Now().ticks; }

// OpenIfDue runs before the pause is brought up to date, as IsOpen needs the flag it sets. The
// handlers keep a pointer to this object, so it has to stay where it is as long as the events can
// fire.
void DecoIncome::Start(DecoElements& elements, DecoEvents& events) {
  elements_ = &elements;
  OpenIfDue();
  if (IsOpen()) KeepPause(IsPaused());  // the game may have ended between a piece and its pause
  events.onStudioUnlock.Add([this] {
    AddStudios();
    CheckPause();
  });
  events.onPlacementItemChange.Add([this] { CheckPause(); });
}

void DecoIncome::OpenIfDue() {
  const bool isDue =
      std::ranges::any_of(elements_->Studios(), [](DecoStudio* s) { return s->IsDone() || s->IsFilled(); });
  if (Saved().isFeatureEnabled || !isDue) return;
  Edit().isFeatureEnabled = true;
  // The opening counts as a claim: the rest that follows each claim begins here too.
  Edit().claimTime = Now();
  Edit().pauseHistory.clear();
  AddStudios();
  GlobalEvent::DispatchEvent("OnPassiveIncomeStateChanged");
}

// A studio gets its entry once it isn't locked, even if it isn't done yet; BeginStudio moves the
// start later. Known entries are left as they are, so calling this again loses no time.
void DecoIncome::AddStudios() {
  for (const DecoStudio* studio : elements_->Studios())
    if (!Saved().Find(studio->row->id) && studio->Status() != DecoUnlockStatus::Locked)
      Edit().studioDatas.push_back({.studioId = studio->row->id, .startTime = Now()});
}

bool DecoIncome::IsOpen() const {
  return Saved().isFeatureEnabled && GeneralDataMgr::GetInt("RoomDeco_PassiveIncome_FeatureOpen") == 1 &&
         std::ranges::any_of(elements_->Studios(),
                             [](DecoStudio* studio) { return studio->IsDone() || studio->IsFilled(); });
}

bool DecoIncome::IsResting() const {
  const std::int64_t rest = GeneralDataMgr::GetInt("RoomDeco_PassiveIncome_Pause") * TicksPerSecond;
  return Now() < Saved().claimTime + rest;
}

std::vector<DecoStudio*> DecoIncome::Lacking() const {
  std::vector<DecoStudio*> lacking;
  // While one of its places is locked a studio isn't counted here, so a place she can't fill yet
  // doesn't stop the income of all the others.
  for (DecoStudio* studio : elements_->Studios())
    if (studio->IsDone() && !studio->IsFilled() && Saved().Find(studio->row->id) &&
        std::ranges::none_of(studio->placements, [](DecoPlacement* place) {
          return place->Status() == DecoUnlockStatus::Locked;
        }))
      lacking.push_back(studio);
  return lacking;
}

bool DecoIncome::IsPaused() const { return IsOpen() && !Lacking().empty(); }

// Touches the saved data only when the state changes, so repeated checks neither add records nor
// move the start of a running pause.
void DecoIncome::KeepPause(bool isPaused) {
  if (isPaused != Saved().IsPausing()) isPaused ? Edit().StartPause(Now()) : Edit().EndPause(Now());
}

// A trial neither begins nor ends a pause: it isn't saved, and the game may end before it does.
void DecoIncome::CheckPause() {
  const auto isTrying = [](const DecoStudio* studio) {
    return std::ranges::any_of(studio->placements, &DecoPlacement::IsOnTrial);
  };
  if (!IsOpen() || std::ranges::any_of(elements_->Studios(), isTrying)) return;
  const bool isPaused = IsPaused();
  KeepPause(isPaused);
  SendStatus(isPaused ? "paused" : "running");
}

// Sums the table's figures for the chosen studios, whatever they have earned and whether or not a
// pause runs.
DecoEarnings DecoIncome::Promised(const std::function<bool(const DecoStudio&)>& isCounted) const {
  DecoEarnings sum;
  for (const DecoStudio* studio : elements_->Studios()) {
    if (!isCounted(*studio)) continue;
    ++sum.studios;
    sum.hourly += RowOf(*studio).rewardPerHour.count;
    sum.limit += RowOf(*studio).maxStorage;
  }
  return sum;
}

void DecoIncome::SendStatus(const char* status) const {
  std::string last;
  // The filter also notes the id: Promised asks it once for each studio in table order, so last
  // ends up as the furthest one that isn't locked.
  const DecoEarnings sum = Promised([&last](const DecoStudio& studio) {
    if (studio.Status() == DecoUnlockStatus::Locked) return false;
    last = studio.row->id;
    return true;
  });
  if (!last.empty())
    GameAnalytics::LogEvent("sublet_status", {{"status", status},
                                              {"studio_id", last},
                                              {"total_cash_making", sum.limit},
                                              {"hour_cash_making", sum.hourly}});
}

const DecoPassiveIncomeConfig& DecoIncome::RowOf(const DecoStudio& studio) const {
  // Static, because a reference to it is returned: a studio without a row gets the defaults of the
  // config.
  static const DecoPassiveIncomeConfig usual;
  const DecoPassiveIncomeConfig* row =
      StaticDataService<DecoConfigJson>::Instance().GameData.decoPassiveIncomeConfig.Find(studio.row->id);
  return row ? *row : usual;
}

// Those that miss a piece keep what they had earned.
std::vector<DecoStudio*> DecoIncome::Earning() const {
  std::vector<DecoStudio*> earning;
  if (!IsOpen()) return earning;
  for (DecoStudio* studio : elements_->Studios())
    if (studio->IsDone() && Saved().Find(studio->row->id)) earning.push_back(studio);
  return earning;
}

// The studio must have a saved entry; the callers take theirs from Earning, which sees to that.
float DecoIncome::Earned(const DecoStudio& studio) const {
  const DecoPassiveIncomeStudioData& saved = *Saved().Find(studio.row->id);
  // Whole minutes only: 150 seconds count as 2, which at 90 an hour gives 3 on top of the fraction
  // left over.
  const std::int64_t minutes = Saved().EffectiveTime(saved, Now()) / (60 * TicksPerSecond);
  return saved.remainingIncome + float(minutes) * float(RowOf(studio).rewardPerHour.count) / 60;
}

int DecoIncome::Value() const {
  constexpr float tolerance = 0.001f;  // two thirds of a coin and one third are a coin
  float sum = tolerance;
  // Each studio is held to its own limit before adding: with limits of 100 each, 150 and 20 earned
  // make 120, not 170.
  for (const DecoStudio* studio : Earning())
    sum += std::clamp(Earned(*studio), 0.f, float(RowOf(*studio).maxStorage));
  return int(sum);
}

int DecoIncome::Limit() const {
  int limit = 0;
  for (const DecoStudio* studio : Earning()) limit += RowOf(*studio).maxStorage;
  return limit;
}

float DecoIncome::Progress() const {
  const int limit = Limit();
  return limit > 0 ? std::clamp(float(Value()) / float(limit), 0.f, 1.f) : 0;
}

// Every studio that was paid begins anew, also one that misses a piece: its pause goes on.
Ref<GameReward> DecoIncome::Claim(ClaimSource source) {
  if (!IsOpen() || IsResting()) return nullptr;
  // All of this is read before the reset below, which moves the starts and empties the pauses it
  // is reckoned from.
  const bool isFull = IsFull(), isPaused = IsPaused();
  const int value = Value();
  float rest = 0;
  const std::vector<DecoStudio*> paid = Earning();
  for (const DecoStudio* studio : paid)
    rest += std::clamp(Earned(*studio), 0.f, float(RowOf(*studio).maxStorage));
  // The tolerance in Value can lift it past the true sum, 0.9995 to 1, hence the floor at 0.
  rest = std::max(0.f, rest - float(value));
  const std::int64_t now = Now();
  // The fraction is split evenly so that it isn't lost: three studios at 10.5 make 31.5, 31 are
  // paid and each keeps 0.5 / 3, about 0.167.
  for (const DecoStudio* studio : paid)
    *Edit().Find(studio->row->id) = {studio->row->id, now, rest / float(paid.size())};
  Edit().claimTime = now;
  Edit().pauseHistory.clear();
  // Has to follow the clearing, which would drop the new record; without it income would run on
  // while a piece is missing.
  if (isPaused) Edit().StartPause(now);
  Edit().previousIsPassiveIncomeFull = false;
  hasDot_ = false;

  Ref<GameReward> reward;
  const auto& rows = StaticDataService<DecoConfigJson>::Instance().GameData.decoPassiveIncomeConfig;
  // The whole sum is paid in the currency of the first row, so the rows have to agree on one.
  const std::string currency = rows.empty() ? "SoftCurrency" : rows.begin()->second.rewardPerHour.rewardId;
  // Below one coin nothing is paid, though the times have been reset; the fraction carried over
  // keeps what was earned.
  if (value >= 1) {
    reward = GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::Store, {currency, value});
    if (reward) GameEntry::GetModule<RewardModule>().DoReward({reward});
  }
  DecoAnalytics::SendIncome(currency, value,
                            source == ClaimSource::Banner ? "passive_income_notification"
                            : isFull                      ? "passive_income_full"
                                                          : "passive_income_not_full");
  GlobalEvent::DispatchEvent("OnPassiveIncomeStateChanged");
  return reward;
}

// Drops the time between unlocking and finishing, so the studio earns from now on. Without an
// entry nothing happens.
void DecoIncome::BeginStudio(const DecoStudio& studio) {
  if (DecoPassiveIncomeStudioData* saved = Edit().Find(studio.row->id)) *saved = {studio.row->id, Now(), 0};
}

bool DecoIncome::WasToldFull() const { return Saved().previousIsPassiveIncomeFull; }
// The flag is saved and outlasts a restart; the dot doesn't.
void DecoIncome::MarkToldFull() {
  Edit().previousIsPassiveIncomeFull = true;
  hasDot_ = true;
}

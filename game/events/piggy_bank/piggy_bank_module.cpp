/*
 * Keeps the one piggy that the player fills, sells what it holds and moves on to the next. The
 * saved document is the source: MeetPiggy rebuilds piggy_ from it, so it has to run after the
 * document has changed. Paid rewards come in through Collect. A purchase comes in through
 * OnBought, which hands out the gems and starts the next piggy inside the Buy call that Open
 * makes; gems_ and paid_ carry its result back to Open.
 */
#include "game/events/piggy_bank/piggy_bank_module.h"

#include <algorithm>
#include <cmath>

#include "game/common/event_runs.h"
#include "game/common/features.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/installation_save_data.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/game_event_manager.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/rewards/extra_rewards.h"
#include "game/shop/shop_module.h"
#include "game/shop/shop_transaction.h"

GAME_MODULE(PiggyBankModule)

static const bool isRegistered = Registry<TimedEvent>::Add(
    {GameEventType::PiggyBank, []() -> IEventControl& { return GameEntry::GetModule<PiggyBankModule>(); }});

static constexpr int daysBefore = 3, piggiesInSeries = 5;

// Compares calendar dates, not hours: installed on the 1st at 23:00, the player counts as old from
// midnight at the start of the 4th. An install version below FIRST_VERSION is old without a look
// at the install time.
static bool IsOld(const InstallationSaveData& installation) {
  if (installation.installVersion < InstallationSaveData::FIRST_VERSION) return true;
  const DateTime installed(installation.installTimeTicks);
  return (GameGlobalUtil::Now().Date() - installed.Date()).TotalDays() >= daysBefore;
}

static bool IsEnabled() {
  return Features::OpenLevel(FeatureID::PiggyBank) < Features::never &&
         IsOld(*GameEntry::GetModule<StorageManager>().StorageData().installationData);
}

// The end of a piggy comes either from its own Duration, in minutes, or from a scheduled run,
// whose Duration is in days. The longest of them all is therefore the furthest that lastEnd may
// lie from its beginning.
static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  PiggyBankSaveData& saved = *document.piggyBankData;
  TimeSpan longest;
  if (const PiggyBankConfig* piggy = PiggyBankConfig::Find(saved.currPiggyId))
    longest = TimeSpan::FromMinutes(piggy->Duration);
  for (const ScheduledRun& run : EventSchedule::Runs("PiggyBank"))
    longest = std::max(longest, TimeSpan::FromDays(run.config->Duration));
  moments.Ends(saved.lastEnd, longest);
  moments.Began(saved.currPiggyStartTicks);
}});

void PiggyBankModule::LaterInit() {
  MeetPiggy();
  ExtraRewards::OnPaid.Add<&PiggyBankModule::Collect>(this);
  // Listens to the pack of each row, not just the present one, so nothing has to be subscribed
  // again when the next piggy takes over.
  for (const auto& [id, row] : StaticDataService<PiggyBankConfigJson>::Instance().GameData.piggyBankConfig)
    if (ShopItem* pack = GameEntry::GetModule<ShopModule>().GetShopItemById(row.IapID))
      pack->OnPurchaseResultAction.Add<&PiggyBankModule::OnBought>(this);
}

// ---- series

PiggyBankEvent* PiggyBankModule::Current() const {
  // A piggy whose time is over stays in piggy_ and is only hidden here; BaseEvent still returns
  // it.
  return piggy_ && piggy_->IsShow() ? piggy_.get() : nullptr;
}

// Builds a new event object, so pointers from an earlier Current() are no longer valid, and
// hasNews, hasChanged and the gain start afresh. piggy_ is cleared first, so that a failed
// condition leaves no piggy.
void PiggyBankModule::MeetPiggy() {
  piggy_ = nullptr;
  const PiggyBankSaveData& saved = PiggyBankSaveData::Read();
  const PiggyBankConfig* row = PiggyBankConfig::Find(saved.currPiggyId);
  if (row && IsEnabled() && GameGlobalUtil::Now().ticks < saved.lastEnd &&
      saved.completedPiggyIds.size() < piggiesInSeries)
    piggy_ = std::make_unique<PiggyBankEvent>(*row);
}

bool PiggyBankModule::CheckGenerateEvent() {
  if (Current() || !IsEnabled()) return false;
  const bool hasBegun = BeginSeries();
  MeetPiggy();
  return hasBegun;
}

bool PiggyBankModule::BeginSeries() {
  const PiggyBankConfig* first = PiggyBankConfig::OfCycle(1);
  if (!first) return false;
  const DateTime now = GameGlobalUtil::Now();
  // Starts the first piggy of a new series. Without clearing the completed ids the five of the
  // last series would still count, and MeetPiggy would refuse the new one. It returns true so that
  // callers can return its result directly.
  const auto begin = [&](int scheduleIndex, DateTime end) {
    PiggyBankSaveData& saved = PiggyBankSaveData::Edit();
    ++saved.lastIndex;
    saved.lastScheduleIndex = scheduleIndex;
    saved.completedPiggyIds.clear();
    saved.Begin(*first, now, end);
    return true;
  };
  const PiggyBankSaveData& saved = PiggyBankSaveData::Read();
  if (saved.lastIndex < 1) return begin(1, now + TimeSpan::FromMinutes(first->Duration));
  if (!GameEntry::GetModule<GameEventManager>().IsEnoughLevelForActivity2Open()) return false;
  const EventRuns begun("PiggyBank", {{.number = saved.lastScheduleIndex, .isOver = true}});
  // A run counts if it has started, and not before the last series ended. If that was on the 10th,
  // a run from the 9th is passed over even while it still lasts, and one from the 12th is taken
  // once the 12th has come.
  const ScheduledRun* run =
      begun.Current([&](const ScheduledRun& next) {  // one that began beside another has passed
        return !next.IsFirst() && next.start.ticks >= saved.lastEnd && next.start <= now;
      });
  return run && begin(run->config->ActivityIndex, run->End());
}

// ---- gems fall in

int PiggyBankModule::ShareOf(const RewardList& rewards, bool isMultiplied, const PiggyBankConfig& piggy) {
  int earned = 0;
  for (const Ref<GameReward>& reward : rewards)
    if (reward && reward->GetCategory() == piggy.RewardId)
      earned += isMultiplied ? reward->RvMultiplyCount() : reward->BasicCount();
  // Rounded up, so that even a small reward lets something fall: 10 percent of 45 coins is 4.5 and
  // becomes 5. Nothing earned stays 0.
  return int(std::ceil(piggy.Percentage * float(earned) / 100));
}

void PiggyBankModule::Collect(const RewardList& rewards, bool isMultiplied) {
  if (PiggyBankEvent* piggy = Current()) piggy->Add(ShareOf(rewards, isMultiplied, piggy->Config()));
}

// ---- it is opened

ShopItem* PiggyBankModule::Pack() const {
  return piggy_ ? GameEntry::GetModule<ShopModule>().GetShopItemById(piggy_->Config().IapID) : nullptr;
}

std::string PiggyBankModule::Price() const { return Pack() ? Pack()->GetPriceDisplay() : ""; }

static void TellPurchase(const PiggyBankConfig& piggy, bool isLastChance, const Ref<GameReward>& gems,
                         const ShopPurchaseResult& paid) {
  // The cycle is padded to three digits: cycle 2 gives "PiggyBank_002_last_chance".
  const std::string number = Format("{0:000}", piggy.RewardCycle);
  SendShopTransaction(paid, {gems}, isLastChance ? "PiggyBank_" + number + "_last_chance" : "piggy_bank",
                      {.button = isLastChance ? "PiggyBank_" + number + "_buy" : "piggy_bank_purchase",
                       .shop = "piggy_bank",
                       .reason = isLastChance ? "piggy_last_chance" : "purchase_piggy_bank_" + number});
}

Ref<GameReward> PiggyBankModule::Open() {
  ShopItem* const pack = Pack();
  if (!Current() || !piggy_->IsOpening() || !pack) return {};
  // This is a row of the config table, not part of the event, so it can still be used after the
  // purchase has replaced piggy_. The sale state belongs to the event and has to be read before
  // Buy.
  const PiggyBankConfig& piggy = piggy_->Config();
  const bool isLastChance = piggy_->state() == EventState::EndOfSale;
  gems_ = {};                                         // of one that was paid for outside
  pack->Buy({.source = "buy", .isToldApart = true});  // answers within the call
  const Ref<GameReward> gems = std::exchange(gems_, {});
  if (gems) TellPurchase(piggy, isLastChance, gems, std::exchange(paid_, {}));
  return gems;
}

void PiggyBankModule::OnBought(const ShopPurchaseResult& result) {
  // Asks for piggy_ and not Current(), so a payment that is confirmed after the piggy's time has
  // run out still pays its gems. The pack of any other piggy is ignored.
  if (!result.success || !piggy_ || result.shopItem.Get() != Pack()) return;
  const PiggyBankConfig& opened = piggy_->Config();
  // The amount is taken before saved.Begin turns the document over to the next piggy.
  gems_ = GameEntry::GetModule<RewardModule>().GenerateReward(
      PropSource::Default, {.rewardId = std::string(PropID::HardCurrency), .count = piggy_->Amount()});
  paid_ = result;
  GameEntry::GetModule<RewardModule>().DoReward({gems_});

  const DateTime now = GameGlobalUtil::Now();
  PiggyBankSaveData& saved = PiggyBankSaveData::Edit();
  // MeetPiggy compares the number of these ids with the length of a series, so an id must not be
  // in the list twice.
  if (std::ranges::find(saved.completedPiggyIds, opened.id) == saved.completedPiggyIds.end())
    saved.completedPiggyIds.push_back(opened.id);
  if (const PiggyBankConfig* next = PiggyBankConfig::OfCycle(opened.RewardCycle + 1)) {
    saved.Begin(*next, now, now + TimeSpan::FromMinutes(next->Duration));
    saved.isButtonFlyPlayed = true;  // it takes the place of the last one, whether she sees it now or not
  } else {
    // With the end set to now, MeetPiggy finds no time left and makes no piggy. BeginSeries later
    // measures the next run against the same moment.
    saved.lastEnd = now.ticks;  // that was the last one
  }
  MeetPiggy();
}

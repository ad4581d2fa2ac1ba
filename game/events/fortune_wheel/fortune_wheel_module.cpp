/*
 * Decides which scheduled wheel is on, keeps its saved record, and pays tokens for wins.
 * CheckGenerateEvent compares the run from FindRun with the saved _eventBean, ends a record that
 * no longer fits, and builds event_; IsRunning needs both the event and the record. LaterInit
 * listens to the token count and to purchases of the golden turn, which it draws and hands to the
 * golden popup. EndEvent moves leftover tokens into exchangeCount.
 */
#include "game/events/fortune_wheel/fortune_wheel_module.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/common/asset_moments.h"
#include "game/common/event_runs.h"
#include "game/common/features.h"
#include "game/common/map_buttons.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/activity_manager.h"
#include "game/events/fortune_wheel/fortune_wheel_popup.h"
#include "game/events/fortune_wheel/wheel_turn.h"
#include "game/events/game_event_manager.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/shop_module.h"
#include "game/shop/shop_transaction.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(FortuneWheelItemEventBean)
REGISTER_TYPE(FortuneWheelSaveData)
GAME_MODULE(FortuneWheelModule)

static const bool isRegistered =
    Registry<TimedEvent>::Add({GameEventType::FortuneWheel, []() -> IEventControl& {
                                 // The module is fetched when this function is called, not while
                                 // the static is being initialised.
                                 return GameEntry::GetModule<FortuneWheelModule>();
                               }});

// IsAssetReady asks with the same id under which the group is registered below, so both have to
// use this constant.
static constexpr const char* assets = "fortune_wheel";
static const bool areAssetsFetched = Registry<FeatureAssets>::Add(
    {.groupId = assets,
     .catalogueGroups = {"Wheel"},
     .priority = 25,
     .interactionId = "fortune_wheel",
     .fromLevel = [] { return Features::OpenLevel(FeatureID::FortuneWheel) - 3; }});

// ---- one wheel

std::string FortuneWheelEvent::eventId() const { return run_.config->id; }
DateTime FortuneWheelEvent::startTime() const { return run_.start; }
int FortuneWheelEvent::durationDay() const { return run_.config->Duration; }
std::string FortuneWheelEvent::name() const {
  return GameMultilingualModule::GetLocalizationText("txt_FortuneWheel_Title");
}
// The prizes keep the order of the normal table, and a reward that fills several fields is listed
// at its first place. The golden table is not looked at.
std::vector<std::string> FortuneWheelEvent::GetPieces() const {
  std::vector<std::string> prizes;
  for (const FortuneWheelEventConfig* field : FortuneWheelTables::Find(FortuneWheelTables::NORMAL))
    if (std::ranges::find(prizes, field->reward.rewardId) == prizes.end())
      prizes.push_back(field->reward.rewardId);
  return prizes;
}
bool FortuneWheelEvent::IsAssetReady() const { return AssetMoments::IsFeatureHere(assets); }
CommonUIState FortuneWheelEvent::uiState() const {
  // A record of another run counts as none. Every saved state but Active is shown as Ready.
  const auto& bean = FortuneWheelModule::Read()._eventBean;
  if (!bean || bean->id != eventId()) return CommonUIState::None;
  return bean->state == FortuneWheelEventState::Active ? CommonUIState::Active : CommonUIState::Ready;
}

// ---- its control

// Older games saved a running wheel without its id: it is the one whose days these are.
static void NameSavedWheel() {
  if (const auto& bean = FortuneWheelModule::Read()._eventBean; !bean || !bean->id.empty()) return;
  // The start belongs to a run and the end does not, so where two runs meet only the later one
  // fits. Without this id CheckGenerateEvent would take the saved wheel for a different one and
  // end it.
  const DateTime now = GameGlobalUtil::Now();
  for (const ScheduledRun& run : EventSchedule::Runs(NameOf(GameEventType::FortuneWheel)))
    if (run.start <= now && now < run.End()) FortuneWheelModule::Edit()._eventBean->id = run.config->id;
}

void FortuneWheelModule::LaterInit() {
  NameSavedWheel();
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory, const std::string& id, int count) {
        if (id != PropID::FortuneWheelCoin || !IsRunning()) return;
        MapButtons::Update("FortuneWheel");
        const int now = GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::FortuneWheelCoin);
        // count is the change, so now - count is what she had before, and only crossing the price
        // gives a notice. At a cost of 10, going from 7 to 12 does (12 - 5 = 7), while 12 to 15
        // does not.
        if (now >= WheelTurn::Cost() && now - count < WheelTurn::Cost())
          GameEntry::GetModule<ActivityManager>().AddNotificationData(
              {.mainId = event_->eventId(), .type = AcNotificationType::FortuneWheel});
      });
  if (!GoldenTurn()) return;
  GoldenTurn()->OnPurchaseResultAction.Add(this, [](const ShopPurchaseResult& result) {
    if (!result.success) return;
    std::optional<WheelTurn> turn = WheelTurn::Golden();
    if (!turn) return;
    // The report lists what was drawn, so it has to follow the draw, and it has to come before
    // turn is moved away below.
    if (result.visit.isToldApart)  // else the shop has told it
      SendShopTransaction(result, turn->rewards, "popup_golden_wheel",
                          {.button = "spin",
                           .location = "golden_wheel",
                           .shop = "popup_golden_wheel",
                           .reason = "golden_wheel_reward"});
    FortuneWheelPopup_Gold::ShowTurn(std::move(*turn)).Forget();
  });
}

ShopItem* FortuneWheelModule::GoldenTurn() const {
  return GameEntry::GetModule<ShopModule>().GetShopItemById("fortuneWheel_Gold");
}

// The record knows its run by id, but EventRuns wants calendar numbers, hence the walk through the
// schedule. Ended runs are passed as over, and MayBegin is the condition handed along for a run
// that has not begun.
static const ScheduledRun* FindRun() {
  const std::string kind = NameOf(GameEventType::FortuneWheel);
  std::vector<SavedRun> begun;
  for (const ScheduledRun& run : EventSchedule::Runs(kind))
    if (const auto& bean = FortuneWheelModule::Read()._eventBean; bean && bean->id == run.config->id)
      begun.push_back({.number = run.config->ActivityIndex});
  for (const int number : FortuneWheelModule::Read().endedRuns)
    begun.push_back({.number = number, .isOver = true});
  return EventRuns(kind, begun).Current([](const ScheduledRun& next) {
    return GameEntry::GetModule<GameEventManager>().MayBegin(next);
  });
}

// The result tells whether the event has appeared, changed, begun or gone. While a wheel popup is
// open it is false and all stays as it was.
bool FortuneWheelModule::CheckGenerateEvent() {
  const UIManager& panels = GameEntry::GetModule<UIManager>();
  if (panels.GetUIByType<FortuneWheelPopup_Normal>() || panels.GetUIByType<FortuneWheelPopup_Gold>())
    return false;
  // This is noted before EndEvent can clear event_, or the going of a wheel would not be told.
  const bool wasThere = event_ != nullptr;
  const ScheduledRun* run = FindRun();
  if (Read()._eventBean && (!run || run->config->id != Read()._eventBean->id)) {
    // The search is repeated because EndEvent has dropped the record and may have added its number
    // to endedRuns, so another run can be the current one now.
    EndEvent();
    run = FindRun();
  }
  const bool isSound = FortuneWheelTables::IsSound(FortuneWheelTables::Find(FortuneWheelTables::NORMAL)) &&
                       FortuneWheelTables::IsSound(FortuneWheelTables::Find(FortuneWheelTables::GOLDEN));
  const bool isOpen = Features::IsOpen(FeatureID::FortuneWheel) &&
                      GameEntry::GetModule<GameEventManager>().IsEnoughLevelForActivity2Open();
  // The level counts only for a wheel that has not begun: one with a record stays. Unsound tables
  // hide even that one, but its record is kept, so it returns once they are sound.
  if (!run || !isSound || !(isOpen || Read()._eventBean)) {
    event_ = nullptr;
    return wasThere;
  }
  // Runs are told apart by address, and the event holds only a reference, so the schedule's runs
  // have to stay where they are while event_ lives.
  const bool isNew = !event_ || &event_->Run() != run;
  if (isNew) event_ = std::make_unique<FortuneWheelEvent>(*run);
  // Before its start the event exists without a record, so it can be announced while IsRunning is
  // still false.
  if (Read()._eventBean || GameGlobalUtil::Now() < run->start) return isNew;
  Edit()._eventBean = FortuneWheelItemEventBean{.id = run->config->id};
  return true;
}

// What still waits from the last wheel is not lost. One that goes because the clock went back comes again on its date.
void FortuneWheelModule::EndEvent() {
  // A record must exist here, as its id is read below. Only a run whose end has passed is noted as
  // ended.
  FortuneWheelSaveData& data = Edit();
  for (const ScheduledRun& run : EventSchedule::Runs(NameOf(GameEventType::FortuneWheel)))
    if (run.config->id == data._eventBean->id && run.End() <= GameGlobalUtil::Now())
      data.endedRuns.push_back(run.config->ActivityIndex);
  data._eventBean.reset();
  ++data.lastIndex;
  data.isPlayedBtnAni = false;
  // The count is added to what still waits, so 4 old tokens and 3 left over make 7. It must be
  // read before the inventory is set to 0.
  data.exchangeCount += GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::FortuneWheelCoin);
  data.inExchanged = data.exchangeCount > 0;
  data.endExchanged = !data.inExchanged;
  // The record is already gone, so IsRunning is false and the token handler of LaterInit does
  // nothing for this change.
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::FortuneWheelCoin, 0, 1);
  event_ = nullptr;
}

bool FortuneWheelModule::IsCanSpin() const {
  return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::FortuneWheelCoin) >= WheelTurn::Cost();
}

int FortuneWheelModule::GetMissionReward(const Win& win) const {
  std::vector<const FortuneWheelConfig*> rows;
  for (const auto& [id, each] :
       StaticDataService<FortuneWheelConfigJson>::Instance().GameData.fortuneWheelConfig)
    rows.push_back(&each);
  if (!IsRunning() || rows.empty()) return 0;
  // Each ended wheel moves on by one row and the rows repeat: with 3 rows and lastIndex 4 it is
  // row 1. The check for empty rows above keeps the divisor from being 0.
  const FortuneWheelConfig& row = *rows[std::size_t(Read().lastIndex) % rows.size()];
  if (win.kind == WinKind::Battle) return row.OOTDReward;
  if (win.kind != WinKind::Mission || win.stars == 0) return 0;
  // A mission that ends with 2 stars after an earlier 2 pays the repeat amount; one that goes from
  // 1 to 3 is paid by its new stars.
  if (win.stars <= win.starsBefore) return row.MissionRepeat;
  return win.OfNewStars(row.MissionStar1, row.MissionStar2, row.MissionStar3);
}

static const bool paysForWins = Registry<ExtraReward>::Add(
    {"FortuneWheel", [](const Win& win) {
       const int count = GameEntry::GetModule<FortuneWheelModule>().GetMissionReward(win);
       if (count < 1) return std::vector<RewardConfig>();
       return std::vector<RewardConfig>{{std::string(PropID::FortuneWheelCoin), count}};
     }});

// Who wants no guides knows it from the start.
static bool KnowsTheWheel() {
  // The name must match the one given to EVENT_GUIDE, or a guide marked as done in the save would
  // not be recognised.
  return FortuneWheelModule::Read().tutorialComplete ||
         GameEntry::GetModule<StorageManager>().StorageData().NewFtueSaveData->IsDone("FortuneWheelGuide");
}

void FortuneWheelModule::OpenWheelPopup(bool autoSpin) {
  if (!IsRunning()) return;
  if (!event_->IsAssetReady())
    return NormalTipsControl::Instance().EnqueueMessage(
        GameTipInfoData::FromTextKey("txt_Addressable_Tooltip_002"));
  // Who does not know the wheel yet gets the normal one even with no tokens, because the guide
  // gives them there and points at its button. It does not turn by itself for her, as that would
  // run ahead of the guide.
  if (IsCanSpin() || !KnowsTheWheel())
    FortuneWheelPopup_Normal::Create(autoSpin && KnowsTheWheel()).Forget();
  else
    FortuneWheelPopup_Gold::Create().Forget();
}

void FortuneWheelModule::SetStateActive() {
  // Only Ready becomes Active, so later turns change nothing and do not ask for the save to be
  // edited.
  if (Read()._eventBean && Read()._eventBean->state == FortuneWheelEventState::Ready)
    Edit()._eventBean->state = FortuneWheelEventState::Active;
}

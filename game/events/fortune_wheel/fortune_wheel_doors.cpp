// The ways that lead to the fortune wheel: its popups, its button at home, its card, and videos for its tokens.
#include "game/common/home_doors.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/ac_notification.h"
#include "game/events/debug_rows.h"
#include "game/events/event_card.h"
#include "game/events/fortune_wheel/fortune_wheel_info_popups.h"
#include "game/events/fortune_wheel/fortune_wheel_module.h"
#include "game/events/fortune_wheel/fortune_wheel_popup.h"
#include "game/events/fortune_wheel/wheel_turn.h"
#include "game/events/game_event_manager.h"
#include "game/events/special_currency_exchange_popup.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/panels/ui_manager.h"

static FortuneWheelModule& Wheel() { return GameEntry::GetModule<FortuneWheelModule>(); }
// Takes no arguments, so it can be handed over by its address to the door and the announcement;
// OpenWheelPopup keeps its default here, unlike in TurnAtOnce.
static void OpenWheel() { Wheel().OpenWheelPopup(); }

static void TurnAtOnce() {
  // A golden wheel that is still open is closed before the token wheel comes up in its place.
  if (auto* golden = GameEntry::GetModule<UIManager>().GetUIByType<FortuneWheelPopup_Gold>())
    golden->ClosePanel();
  Wheel().OpenWheelPopup(true);
}

Task<PopupShowResult> FortuneWheelDoors::ShowHowFar() {
  // The caller has to know that the event is running, as Remind does through IsReady, because
  // BaseEvent() is handed to the popup. If she can spin, the button leads on to the wheel.
  if (Wheel().IsCanSpin())
    co_return co_await SpecialCurrencyPreviewPopop::Show("ui/FortuneWheel/FortuneWheelEventActivePopup",
                                                         Wheel().BaseEvent(), "Spin button", &TurnAtOnce);
  // Without enough for a spin there is nowhere to lead her, so this button's action is empty.
  co_return co_await SpecialCurrencyPreviewPopop::Show("ui/FortuneWheel/FortuneWheelProgressPopup",
                                                       Wheel().BaseEvent(), "Close button", [] {});
}

// One key for two uses: Remind is registered under it, and Announce marks it as shown. If the two
// differed, the announcement would no longer keep the reminder quiet.
static constexpr const char* progress = "FortuneWheel_Progress";

// The order counts: BaseEvent() can be null, which endTime below allows for, so IsRunning is asked
// before anything is called on it.
static bool IsReady() { return Wheel().IsRunning() && Wheel().BaseEvent()->IsAssetReady(); }

static Task<PopupShowResult> Announce() {
  // Announce is registered twice, as a popup at home and as the door's announcement. firstOpen
  // lets just one of them through for each event.
  if (!IsReady() || !Wheel().Read()._eventBean->firstOpen) co_return PopupShowResult::NotShow;
  // Keeps Remind from following in the same run of the game with a popup about her progress.
  HomePopups::SetShown(progress);  // there is none yet
  // Cleared before the wait, not after it, so a second call while the popup is still up finds it
  // false and answers NotShow.
  Wheel().Edit()._eventBean->firstOpen = false;
  co_return co_await SpecialCurrencyPreviewPopop::Show("ui/FortuneWheel/FortuneWheelEventOpenPopup",
                                                       Wheel().BaseEvent(), "spin and get", &OpenWheel);
}
HOME_POPUP("FortuneWheel_NotificationPopup", Announce)

static Task<PopupShowResult> Remind() {  // once since the start of the game
  if (!IsReady() || HomePopups::WasShown(progress)) co_return PopupShowResult::NotShow;
  co_return co_await FortuneWheelDoors::ShowHowFar();
}
HOME_POPUP(progress, Remind)

class FortuneWheelBanner : public AcNotificationBase {  // she has enough tokens
  static std::string Text(const char* key) { return GameMultilingualModule::GetLocalizationText(key); }
  // Tokens alone aren't enough: without a running event the banner stays away even if she could
  // pay for a spin.
  bool IsCanShow() const override { return Wheel().IsRunning() && Wheel().IsCanSpin(); }
  std::string GetTitle() const override { return Text("txt_FortuneWheel_Title"); }
  std::string GetDes() const override { return Text("txt_FTUE_FortuneWheel_activepop_content"); }
  std::string GetButtonText() const override { return Text("txt_GameNotification_Button_Spin"); }
  const IPropItemConfig* GetIconConfig() const override {
    return GameEntry::GetModule<GamePropManager>().GetItemConfig(PropID::FortuneWheelCoin);
  }
  void JumpGo() override { OpenWheel(); }
};
AC_NOTIFICATION(AcNotificationType::FortuneWheel, FortuneWheelBanner)

static void Settle() {
  // Handed to the exchange popup as its last step. The three belong together: no tokens are left
  // to count, and either flag by itself now makes Exchange decline, so the same tokens aren't
  // offered twice.
  FortuneWheelSaveData& data = FortuneWheelModule::Edit();
  data.exchangeCount = 0;
  data.inExchanged = false;
  data.endExchanged = true;
}

static Task<PopupShowResult> Exchange() {
  const FortuneWheelSaveData& data = FortuneWheelModule::Read();
  // Shown only for an exchange that has been opened and not yet settled, and only when a video is
  // ready. If none is, the flags stay as they are, so a later try can still make the offer.
  if (!data.inExchanged || data.endExchanged || !GameEntry::GetModule<RvStrategyModule>().RvIsReady())
    co_return PopupShowResult::NotShow;
  co_return co_await SpecialCurrencyExchangePopup::Show(
      "ui/FortuneWheel/FortuneWheelExchangePopup",
      {.popName = "wheel_conversion",
       .rvVariant = "fortune_wheel",
       .currency = std::string(PropID::FortuneWheelCoin),
       .count = data.exchangeCount,
       .rate = GeneralDataMgr::GetFloat("FortuneWheel_exchange_rate"),
       .scene = {"pictures/wheel_stage", "pictures/wheel_ends",
                 GameMultilingualModule::GetLocalizationText("txt_FortuneWheel_Title"),
                 GameMultilingualModule::GetLocalizationText("txt_FortuneWheel_ExchangePopup_Content")},
       .settle = &Settle});
}
HOME_POPUP("FortuneWheel_Exchange", Exchange)

static const bool areRegistered =
    Registry<EventCard>::Add({.type = GameEventType::FortuneWheel,
                              .card = "ui/FortuneWheel/FortuneWheelItemView",
                              .open = [](IEvent&) { OpenWheel(); }}) &&
    HomeDoors::Register(
        {.name = "FortuneWheel",
         .isOn = [] { return Wheel().IsRunning(); },
         .go = &OpenWheel,
         .isKnown = [] { return &Wheel().Read().isPlayedBtnAni; },
         .announce = &Announce,
         .hasDot = [] { return Wheel().IsCanSpin(); },
         .endTime = [] { return Wheel().BaseEvent() ? Wheel().BaseEvent()->endTime() : DateTime(); },
         .report = "icon_fortunewheel"}) &&
    Registry<EventCurrency>::Add(
        {.id = PropID::FortuneWheelCoin, .isOpen = [] { return Wheel().IsRunning(); }}) &&
    Registry<EventVideo>::Add(
        {.mapButton = "FortuneWheel",
         .reportName = "wheel",
         .currency = [] { return Wheel().IsRunning() ? PropID::FortuneWheelCoin : std::string_view(); },
         .title = "txt_FortuneWheel_Title",
         .picture = [] { return std::string("pictures/wheel_stage"); }});

static void SetTokens(int count) {
  // Two debug rows come here: the first with the number typed in, the second with 0 before it
  // starts a wheel afresh.
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::FortuneWheelCoin, count, 1);
}
static const bool hasDebugRows = Registry<EventDebugRows>::Add(
    {"FortuneWheel", [](DebugRows& rows) {
       rows.AddNumber(
           "Wheel tokens",
           [] { return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::FortuneWheelCoin); },
           &SetTokens);
       rows.AddNumber(
           "Wheels that she has seen", [] { return FortuneWheelModule::Read().lastIndex; },
           [](int index) {
             SetTokens(0);
             // Replaces the whole save, not just these two fields: the exchange flags and the rest
             // go back to their defaults. An index of 0 leaves the tutorial still to come, while 2
             // counts it as complete.
             FortuneWheelModule::Edit() = {.lastIndex = index, .tutorialComplete = index > 0};
             // Comes last, so that the manager looks for an event with the new save in place and
             // not with the old one.
             GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
           });
       // This number lives in WheelTurn and not in the save, so the row above, which replaces the
       // save, leaves it alone.
       rows.AddNumber(
           "Wheel stops at field", [] { return WheelTurn::fieldForDebugging; },
           [](int field) { WheelTurn::fieldForDebugging = field; });
     }});

// The ways to the piggy: her button at home, and what comes by itself: gems that fall into her, and her last chance.
#include "engine/base/task_wait.h"
#include "game/common/home.h"
#include "game/common/home_doors.h"
#include "game/core/start/game_entry.h"
#include "game/events/piggy_bank/piggy_bank_collect_popup.h"
#include "game/events/piggy_bank/piggy_bank_map_btn_view.h"
#include "game/events/piggy_bank/piggy_bank_module.h"
#include "game/events/piggy_bank/piggy_bank_popup.h"

static constexpr const char *button = "PiggyBank", *popup = "Piggy_Bank_Preview",
                            *lastChance = "Piggy_Bank_Last_Chance";

static Ref<PiggyBankEvent> Piggy() { return GameEntry::GetModule<PiggyBankModule>().Current(); }
static bool IsKnown() { return PiggyBankSaveData::Read().isButtonFlyPlayed; }

// Ends when she is back home, and the button tells the truth. After one that she has opened the next one presents herself.
static Task<PopupShowResult> Show(std::string source) {
  bool isAuto = source == "auto";
  const Ref<PiggyBankEvent> first = Piggy();
  if (!first) co_return PopupShowResult::NotShow;
  for (Ref<PiggyBankEvent> piggy = first; piggy; piggy = Piggy()) {
    piggy->hasNews = false;
    if (co_await PiggyBankPopup::Show(piggy, isAuto)) co_return PopupShowResult::Interrupted;
    if (piggy) break;
    isAuto = true;
  }
  if (!first) co_await MapButtons::Replace(button);
  co_return PopupShowResult::Ended;
}

// Gems fall into her: on her button, or in the middle of the room when that makes her ready or full.
static Task<> ShowGain(Ref<PiggyBankEvent> piggy) {
  const PiggyBankEvent::Gain gain = piggy->TakeGain();
  if (gain.added <= 0) co_return;
  const bool isReady = piggy->IsOpening(), wasEmpty = gain.before == PiggyBankStatus::Empty;
  piggy->hasNews = isReady;
  {
    const TouchLock lock("PiggyBankFills");
    if (gain.before == gain.after) {
      MapButtons::Update(button);
      if (const Ref<PiggyBankMapBtnView> view = PiggyBankMapBtnView::Current())
        co_await view->PlayGem(gain.added);
      co_return;
    }
    co_await PiggyBankCollectPopup::Show(piggy, gain, !wasEmpty);
  }
  if (!wasEmpty) {
    PiggyBankSaveData::Edit().showAutoPopup = true;
    HomePopups::Renew(popup);  // she lives no longer than an offer rests
  }
  co_await MapButtons::Refresh(button);
  if (const Ref<PiggyBankMapBtnView> view = PiggyBankMapBtnView::Current()) {
    view->ShowStatus();
    if (isReady) co_await view->Shake();
  }
}

static Task<PopupShowResult> ShowFilling() {
  if (Piggy() && IsKnown()) co_await ShowGain(Piggy());
  co_return PopupShowResult::NotShow;
}
HOME_POPUP("Piggy_Bank_Animation_Fill_In", ShowFilling)

// She presents herself, and comes again when she is ready or full.
static Task<PopupShowResult> ShowHer() {
  if (!Piggy() || (IsKnown() && !PiggyBankSaveData::Read().showAutoPopup)) co_return PopupShowResult::NotShow;
  PiggyBankSaveData::Edit().showAutoPopup = false;
  Piggy()->TakeGain();  // her popup shows it
  co_return co_await HomeDoors::Open(button);
}

static const bool hasDoor =
    HomeDoors::Register({.name = button,
                         .isOn = [] { return bool(Piggy()); },
                         .open = &Show,
                         .isKnown = [] { return &PiggyBankSaveData::Read().isButtonFlyPlayed; },
                         .popup = popup,
                         .introduce = &ShowHer,
                         .hasDot = [] { return Piggy() && Piggy()->hasNews; },
                         .endTime = [] { return Piggy() ? Piggy()->endTime() : DateTime(); },
                         .report = "piggy_bank"});

static Task<PopupShowResult> ShowLastChance() {
  const bool isLast = Piggy() && Piggy()->state() == EventState::EndOfSale;
  if (!isLast || HomePopups::WasShown(lastChance)) co_return PopupShowResult::NotShow;
  co_return co_await HomeDoors::Open(button);
}
HOME_POPUP(lastChance, ShowLastChance)

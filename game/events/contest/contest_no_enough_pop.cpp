/*
 * Asks her what to do when she lacks energy or the contest currency, and returns her answer as a
 * bool. Show fills the panel by the prop and waits for Answer, which the buttons and the back key
 * call. For the contest currency, LeadToRubies is registered as the way to get more: it shows this
 * popup and, on a yes, opens the contests if they can be reached.
 */
#include "game/events/contest/contest_no_enough_pop.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/common/activities.h"
#include "game/common/no_enough.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/contest/contest_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ContestNoEnoughPop)

// Nobody leaves a look that she is just making.
static bool CanLeadToContests() {
  // Both must hold: she is at home or in the main menu, and the contests are open.
  return GameStateTool::IsHomeOrMainMenu(GameStateMgr::Instance().CurState) &&
         GameEntry::GetModule<ContestModule>().IsOpen();
}

static Task<> LeadToRubies() {
  const bool goes = co_await ContestNoEnoughPop::Show(std::string(PropID::ContestCurrency));
  // Asked again after the wait, and needed even on a yes: the OK button answers true also when its
  // label promised no way to the contests.
  if (!goes || !CanLeadToContests()) co_return;
  GameEntry::GetModule<UIManager>().CloseAllUIByLayer("PopupLayer");  // with what she wanted to buy
  Activities::Open(ActivityType::Contest);
}
// The registration happens while this constant is initialised, so nothing has to call it.
static const bool isWayKnown =
    Registry<CurrencyWay>::Add({.currency = PropID::ContestCurrency, .lead = &LeadToRubies});

Task<bool> ContestNoEnoughPop::Show(std::string propId) {
  const Ref<ContestNoEnoughPop> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ContestNoEnoughPop>("ui/ContestNoEnoughPop");
  if (!popup) co_return false;
  const bool isEnergy = propId == PropID::Energy;
  LoadIcon(*popup->m_Icon, GameEntry::GetModule<GamePropManager>().GetItemConfig(propId));
  popup->_title->SetText(GameMultilingualModule::GetLocalizationText(
      isEnergy ? "txt_Contest_NoEnough_Title_Energy" : "txt_Contest_NoEnough_Title_Ruby"));
  // Energy has its own label; for other props it depends on whether the contests can be reached at
  // this moment.
  popup->m_BtnOK->Owner()->GetInChildren<Text>(true)->SetText(
      GameMultilingualModule::GetLocalizationText(isEnergy              ? "txt_Contest_UI_Btn_Vote"
                                                  : CanLeadToContests() ? "txt_Contest_UI_Btn_Go"
                                                                        : "txt_General_ButtonContent_005"));
  const bool goesOn = co_await popup->answer_.Task();
  co_return goesOn;
}

void ContestNoEnoughPop::OnCreated() {
  _closeBtn->onClick.Add(this, [this] { Answer(false); });
  m_BtnOK->onClick.Add(this, [this] { Answer(true); });
}

// Counts as a no, like the close button, so that the wait in Show ends.
bool ContestNoEnoughPop::OnBackButtonPress() {
  Answer(false);
  return true;
}

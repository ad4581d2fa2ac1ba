/*
 * Opens the popup through the UIManager, gives it localized texts and leads its buttons and the
 * back button to one closing function. The caller's callback hangs on the panel's close action,
 * not on a button.
 */
#include "game/ui/panels/no_internet_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(NoInternetPopup)

void NoInternetPopup::Create(std::function<void()> callBack, std::function<void(NoInternetPopup*)> created) {
  const Ref<NoInternetPopup> popup =
      GameEntry::GetModule<UIManager>().OpenUI<NoInternetPopup>(UIPath).Result();
  // When it can't be opened, neither function is called.
  if (!popup) return;
  if (callBack) popup->OnCloseAction.Add([callBack](UIPanel*) { callBack(); });
  popup->SetTitle(GameMultilingualModule::GetLocalizationText("txt_Purchase_Failed_NoInternet_002"),
                  GameMultilingualModule::GetLocalizationText("txt_Purchase_Failed_NoInternet_001"));
  // Runs after the texts are set, so the caller can replace them with SetTitle.
  if (created) created(popup.Get());
}

void NoInternetPopup::SetTitle(const std::string& title, const std::string& info) {
  if (!title.empty()) m_Title->SetText(title);
  if (!info.empty()) m_Info->SetText(info);
}

void NoInternetPopup::OnCloseUI() { GameEntry::GetModule<UIManager>().CloseUI(this); }

void NoInternetPopup::OnShow(const Arguments& args) {
  TopOrderPopup::OnShow(args);
  // Set after the base has run, so that this value stands; AnalyticsPopup sends it as
  // popup_open_type.
  popupOpenType = "requiredClick";
}

void NoInternetPopup::AddUIEventListener() {
  TopOrderPopup::AddUIEventListener();
  // The mask closes it just like the two buttons. The same three must be removed in
  // RemoveUIEventListener.
  for (const Ref<Button>& button : {closeBtn, okBtn, maskBtn})
    button->onClick.Add<&NoInternetPopup::OnCloseUI>(this);
}
void NoInternetPopup::RemoveUIEventListener() {
  TopOrderPopup::RemoveUIEventListener();
  for (const Ref<Button>& button : {closeBtn, okBtn, maskBtn})
    button->onClick.Remove<&NoInternetPopup::OnCloseUI>(this);
}

bool NoInternetPopup::HandleBackButtonPress() {
  // The base decides first: when it returns false, the popup stays open and the caller gets that
  // false.
  if (!TopOrderPopup::HandleBackButtonPress()) return false;
  OnCloseUI();
  return true;
}

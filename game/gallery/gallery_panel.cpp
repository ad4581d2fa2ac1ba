/*
 * Runs a page of samples for developers. AddUIEventListener ties each control to a method or to
 * the panel it opens, and OnShow fills in the values on show. A change of language runs OnShow
 * once more, so it has to bear being repeated. The player's name is the one thing written to the
 * save data, when its field loses the focus. The small classes at the end serve the panels that
 * are opened from here.
 */
#include "game/gallery/gallery_panel.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/player_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/missions/states/common_state_view.h"
#include "game/ui/panels/confirm_popup.h"
#include "game/ui/panels/dialog_ui_view1.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/panels/no_internet_popup.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/panels/ui_inspector.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/compact_number.h"
#include "game/ui/widgets/game_time_text.h"

REGISTER_TYPE(GalleryPanel)
REGISTER_TYPE(GallerySample)
REGISTER_TYPE(GalleryLayerSample)

void GalleryPanel::AddUIEventListener() {
  UIPanel::AddUIEventListener();
  language->onChanged.Add<&GalleryPanel::ChangeLanguage>(this);
  playerName->onFocusLost.Add<&GalleryPanel::SaveName>(this);
  // The slider's value is a fraction: 0.25 is shown as 25 %.
  slider->onChanged.Add(this, [this](float value) { sliderText->SetText(Format("{0:0} %", value * 100)); });
  ask->onClick.Add(this, [this] { AskQuestion().Forget(); });
  offline->onClick.Add(this, [] { NoInternetPopup::Create({}); });
  tips->onClick.Add<&GalleryPanel::QueueTips>(this);
  // The handler takes its own copy of the Ref, as the loop's variable is gone by the time of a
  // tap.
  for (const Ref<Button>& button : {bubble, daily})
    button->onClick.Add(this, [button] { ShowBubble(*button); });
  layers->onClick.Add<&GalleryPanel::OpenLayers>(this);
  talk->onClick.Add<&GalleryPanel::Talk>(this);
  // Only the pointer to the name is kept, so the name has to be a literal or something else that
  // lasts as long as the button.
  const auto opens = [this](const Ref<Button>& button, const char* panel) {
    button->onClick.Add(this, [panel] { GameEntry::GetModule<UIManager>().OpenUI(panel).Forget(); });
  };
  opens(reward, "ui/gallery/Reward");
  opens(flights, "ui/gallery/Flights");
  opens(scrolling, "ui/gallery/Scrolling");
  opens(catalogue, "ui/gallery/Catalogue");
  opens(longList, "ui/gallery/LongList");
  opens(carousel, "ui/gallery/Carousel");
  opens(trials, "ui/gallery/Trials");
  opens(presents, "ui/gallery/Presents");
  opens(figure, "ui/Gallery3D");
  opens(rivals, "ui/gallery/Bots");
}

void GalleryPanel::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  // The languages count from 1 and the dropdown from 0; ChangeLanguage adds the 1 again. A notice
  // from here would call ChangeLanguage, which calls OnShow, and so on without end.
  language->SetChosenWithoutNotice(static_cast<int>(GameMultilingualModule::CurrentLanguage()) - 1);
  playerName->SetValueWithoutNotice(
      GameEntry::GetModule<StorageManager>().StorageData().playerData->roleName);
  const DateTime now = GameGlobalUtil::Now();
  // One time of days and one of minutes: 2 days, 14 hours and 5 seconds are 223205 seconds, and
  // 599 is a second short of ten minutes.
  days->GetInChildren<GameTimeText>()->SetCountDown(now.AddSeconds(2 * 86400 + 14 * 3600 + 5));
  minutes->GetInChildren<GameTimeText>()->SetCountDown(now.AddSeconds(599));
  fortune->GetInChildren<CurrencyText>()->SetNumber(12'345'678);
  ready->Get<CommonStateView>()->ShowState(CommonUIState::Ready);
  active->Get<CommonStateView>()->ShowState(CommonUIState::Active);
  incomplete->Get<CommonStateView>()->ShowState(CommonUIState::Incomplete);
  complete->Get<CommonStateView>()->ShowState(CommonUIState::Complete);
}

bool GalleryPanel::OnBackButtonPress() {
  ClosePanel();
  return true;
}

void GalleryPanel::SaveName() {
  // A name of two characters or fewer shows the hint and isn't saved, so the last good one stays
  // in the save data.
  const bool isTooShort = playerName->Length() < 3;
  playerName->Owner()->Find("problem")->SetActive(isTooShort);
  if (isTooShort) return;
  GameEntry::GetModule<StorageManager>().Edit().playerData->roleName = playerName->Value();
}

// Texts take their language when they are enabled.
void GalleryPanel::ChangeLanguage(int index) {
  GameMultilingualModule::SetCurrentLanguage(static_cast<GameLanguage>(index + 1));
  // Off and on again, so that the texts are enabled anew and take the new language. OnShow then
  // writes the values that come from code.
  Owner()->SetActive(false);
  Owner()->SetActive(true);
  OnShow({});
}

Task<> GalleryPanel::AskQuestion() {
  const Ref<ConfirmPopup> popup = co_await ConfirmPopup::OpenAsync();
  // No popup, no question. After the waits nothing of this panel is used, so it may close while
  // the question is open.
  if (!popup) co_return;
  const ConfirmPopupResult result = co_await popup->GetResultAsync();
  NormalTipsControl::Instance().EnqueueMessage({.info = NameOf(result)});
}

void GalleryPanel::QueueTips() {
  // Queued all at once, to try how the tips follow each other.
  for (const char* key : {"txt_Gallery_Tip1", "txt_Gallery_Tip2", "txt_Gallery_Tip3"})
    NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::FromTextKey(key));
}

void GalleryPanel::ShowBubble(const Button& above) {
  // The bubble of an earlier tap is used again, so that they don't pile up under the button.
  Ref<GameTipView> tip = above.Owner()->GetInChildren<GameTipView>(true);
  if (!tip) tip = GameTipView::Create(above.Owner());
  if (!tip) return;
  tip->SetTipData(GameTipInfoData::FromTextKey("txt_Gallery_Tip2"));
  tip->Show();
}

void GalleryPanel::OpenLayers() {
  Vector3 place(-60, 440);
  // Puts one sample on each layer, in the order of the list. If one can't be made, the rest are
  // left out.
  for (const Ref<RectTransform>& layer : GameEntry::GetModule<UIManager>().UIRoot()->_layers) {
    const auto sample = Instantiate<GalleryLayerSample>("ui/gallery/LayerSample", layer->Owner());
    if (!sample) return;
    // Has to be set before OpenUI, because the sample's OnShow copies it into the text.
    sample->_layerName = layer->Owner()->name;
    sample->Owner()->name = "Sample_" + sample->_layerName;
    sample->layerName->Owner()->Parent()->Rect()->anchoredPosition = place;
    GameEntry::GetModule<UIManager>().OpenUI(sample.Get());
    // Each sample moves on from the last: the third lies at (-60 + 30, 440 - 220) = (-30, 220).
    place += Vector3(15, -110);  // the names of those below stay in sight
  }
}

void GalleryPanel::Talk() {
  const auto panel = GameEntry::GetModule<UIManager>().OpenUI<DialogUIView1>("ui/DialogUIView1").Result();
  if (!panel) return;
  const auto text = [](const char* key) { return GameMultilingualModule::GetDialogLocalizationText(key); };
  panel->InitDialogData({{.isNPC = true, .dialog = text("txt_Dialog_FTUE_001"), .isShowTwoBtn = true}});
  // Closed by its name, so the callback doesn't have to hold the panel.
  panel->ShowDialogView([] { GameEntry::GetModule<UIManager>().CloseUI("ui/DialogUIView1"); });
}

void GalleryLayerSample::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  layerName->SetText(_layerName);
}

// Samples that derive from this class and don't override it close on Back as well.
bool GallerySample::OnBackButtonPress() {
  ClosePanel();
  return true;
}

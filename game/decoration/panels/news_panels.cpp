#include "game/decoration/panels/news_panels.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/panels/key_rows.h"
#include "game/decoration/room/placement_icon.h"
#include "game/decoration/room_deco_module.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoGiftPanel)
REGISTER_TYPE(DecoExpansionPanel)
REGISTER_TYPE(DecoRewardPanel)

template <class... Values>
static std::string Translated(const char* key, const Values&... values) {
  return GameMultilingualModule::GetLocalizationText(key, values...);
}

void DecoGiftPanel::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  collectButton->onClick.Add<&DecoGiftPanel::Collect>(this);
}

void DecoGiftPanel::Collect() {
  if (InHide() || GameEntry::RoomDecoModule().IsIntroduced()) return;
  RoomDecoModule::GiveFirst(GeneralDataMgr::GetString("RoomDeco_FTUE_Reward_ItemId"), 1);
  RoomDecoSaveData::SetPlayed(DecoGuideName::Opening);
  ClosePanel();
}

void DecoExpansionPanel::OnShow(const Arguments& opensStudioAndPlaces) {
  UIPanel::OnShow(opensStudioAndPlaces);
  const bool opensStudio = opensStudioAndPlaces.Get<bool>(0), isOne = opensStudioAndPlaces.Get<int>(1) == 1;
  _imageIcon->LoadSprite(opensStudio ? "room_deco/icon/icon_gift_02" : "room_deco/icon/icon_gift_01");
  _rewardName->SetText(Translated(opensStudio ? "txt_RoomDeco_Expansion_RewardName_Studio"
                                  : isOne     ? "txt_RoomDeco_Expansion_RewardName_Placement"
                                              : "txt_RoomDeco_Expansion_RewardName_Placements"));
  _rewardDes->SetText(Translated(opensStudio ? "txt_RoomDeco_Expansion_RewardDes_Studio"
                                             : "txt_RoomDeco_Expansion_RewardDes_Placement"));
  _claimButton->onClick.Add<&DecoExpansionPanel::ClosePanel>(this);
}

bool DecoExpansionPanel::OnBackButtonPress() {
  if (isShowEnd()) ClosePanel();
  return true;
}

void DecoRewardPanel::OnShow(const Arguments& studioAndPlaces) {
  UIPanel::OnShow(studioAndPlaces);
  _niceButton->onClick.Add<&DecoRewardPanel::ClosePanel>(this);
  DecoStudio* studio = GameEntry::RoomDecoModule().elements.Studio(studioAndPlaces.Get<std::string>(0));
  const std::vector<std::string> places = SplitIds(studioAndPlaces.Get<std::string>(1));
  if (!studio) return ClosePanel();
  const bool isFinished = places.empty();
  _studioPanel->SetActive(isFinished);
  _multiPlacement->SetActive(!isFinished);
  SceneObject& shown = isFinished ? *_studioPanel : *_multiPlacement;
  DecoKeysPanel_StudioItem& house = *shown.GetInChildren<DecoKeysPanel_StudioItem>();
  house.Show(studio, 0);
  house.ring->SetActive(false);
  house._studioNameBg->SetActive(isFinished);
  if (isFinished)
    ShowIncome();
  else
    ShowPlaces(*studio, places);
}

// What all finished studios earn together, with this one.
void DecoRewardPanel::ShowIncome() {
  int count = 0, hourly = 0, limit = 0;
  const auto& rows = StaticDataService<DecoConfigJson>::Instance().GameData.decoPassiveIncomeConfig;
  for (const DecoStudio* studio : GameEntry::RoomDecoModule().elements.Studios()) {
    const DecoPassiveIncomeConfig* row = rows.Find(studio->row->id);
    if (!row || !studio->IsFilled()) continue;
    ++count;
    hourly += row->rewardPerHour.count;
    limit += row->maxStorage;
  }
  _studiosCount->SetText(Translated(
      count == 1 ? "txt_RoomDeco_Studio_Income_Studio" : "txt_RoomDeco_Studio_Income_Studios", count));
  _incomePerHour->SetText(std::to_string(hourly));
  _incomeMax->SetText(Translated("txt_RoomDeco_UpTo", limit));
}

// Each sign drops onto its place, one after the other.
void DecoRewardPanel::ShowPlaces(const DecoStudio& studio, const std::vector<std::string>& places) {
  _placesTips->SetText(Translated("txt_RoomDeco_RewardPanel_Title_s", studio.GetName()));
  constexpr float apart = 0.15f;
  constexpr float width = 132;
  const std::size_t count = std::min<std::size_t>(places.size(), 4);  // so many stand side by side
  float after = 0.3f;
  for (std::size_t i = 0; i < count; ++i) {
    const DecoPlacement* place = studio.Placement(places[i]);
    if (!place) continue;
    const Ref<SceneObject> label = Instantiate(chip.Get(), chip->Parent());
    label->SetActive(true);
    label->Find("icon")->Get<Image>()->sprite = Sprites::Find(place->GetIcon());
    label->GetInChildren<Text>()->SetText(place->GetName());
    const auto sign = Instantiate<DecoScenePlacementIcon>("ui/room_deco/DecoScenePlacementIcon", signs.Get());
    sign->iconImage->LoadSprite(place->GetIcon());
    Color::Parse(studio.row->baseColor, sign->iconBgImage->color);
    const float across = (float(i) - float(count - 1) / 2) * width;
    sign->Owner()->Rect()->anchoredPosition = {across, i % 2 ? 10.f : -10.f};
    sign->root->SetActive(true);
    sign->root->SetLocalScale({0, 0, 1});
    Tween::Scale(sign->root.Get(), 1, 0.3f).Delay(after += apart).Easing(Ease::BackOut);
  }
}

bool DecoRewardPanel::OnBackButtonPress() {
  if (isShowEnd()) ClosePanel();
  return true;
}

/*
 * Shows one of two cards: a finished studio with its income, when the studio is the only argument,
 * or the places that have opened. OnShow picks the card and calls ShowIncome or ShowPlaces.
 * ShowPlaces sorts the places, words the title and hands the same list on: DropSigns puts signs on
 * the picture of the one studio, while NamePlaces labels places of whichever studio.
 */
#include "game/decoration/panels/reward_panel.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/panels/key_rows.h"
#include "game/decoration/room/placement_icon.h"
#include "game/decoration/room/studio_picture.h"
#include "game/decoration/room_deco_module.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoRewardPanel)

template <class... Values>
static std::string Translated(const char* key, const Values&... values) {
  return GameMultilingualModule::GetLocalizationText(key, values...);
}

void DecoRewardPanel::OnShow(const Arguments& news) {
  UIPanel::OnShow(news);
  _niceButton->onClick.Add<&DecoRewardPanel::ClosePanel>(this);
  DecoStudio* studio = GameEntry::GetModule<RoomDecoModule>().elements.Studio(news.Get<std::string>(0));
  const auto places = news.Get<std::vector<DecoPlacement*>>(1);
  // An id that leads to no studio closes the panel before anything is filled in.
  if (!studio) return ClosePanel();
  const bool isFinished = news.Count() == 1;
  _studioPanel->SetActive(isFinished);
  _multiPlacement->SetActive(!isFinished);
  // Each card has its own house inside, so the search starts from the card that is shown.
  SceneObject& shown = isFinished ? *_studioPanel : *_multiPlacement;
  DecoKeysPanel_StudioItem& house = *shown.GetInChildren<DecoKeysPanel_StudioItem>();
  house.Show(studio, 0);
  house.ring->SetActive(false);
  house._studioNameBg->SetActive(isFinished);
  if (isFinished)
    ShowIncome(*studio);
  else
    ShowPlaces(*studio, places, news.Get<bool>(2));
}

// What all finished studios earn together, with this one.
void DecoRewardPanel::ShowIncome(const DecoStudio& finished) {
  popupName = "studio_" + finished.row->id + "_completed";
  popupResult = "nice";
  // The finished studio is counted even if it doesn't report itself as done yet; joined by "or",
  // it still counts once.
  const DecoEarnings sum = GameEntry::GetModule<RoomDecoModule>().income.Promised(
      [&](const DecoStudio& studio) { return studio.IsDone() || &studio == &finished; });
  _studiosCount->SetText(Translated(
      sum.studios == 1 ? "txt_RoomDeco_Studio_Income_Studio" : "txt_RoomDeco_Studio_Income_Studios",
      sum.studios));
  _incomePerHour->SetText(std::to_string(sum.hourly));
  _incomeMax->SetText(Translated("txt_RoomDeco_UpTo", sum.limit));
}

// Keys may have reached the last places of one studio and the first of the next; the newest one shows.
void DecoRewardPanel::ShowPlaces(const DecoStudio& studio, std::vector<DecoPlacement*> places, bool isLast) {
  // Brings the shown studio's places to the front and keeps the order within both groups. The list
  // is a copy, so the caller's stays as it was.
  std::ranges::stable_partition(places, [&](const DecoPlacement* place) { return place->studio == &studio; });
  std::string studios = studio.GetName();
  const DecoStudio* named = &studio;
  // A name is added whenever the studio differs from that of the place before. For a shown studio
  // A and places A, A, B, B the text becomes "A, B", and named ends at B. Places of one studio
  // must therefore lie together.
  for (const DecoPlacement* place : places)
    if (place->studio != std::exchange(named, place->studio)) studios += ", " + place->studio->GetName();
  if (places.empty()) return _placesTips->SetText(studio.GetName());
  // The final title needs named to be still the shown studio, so it is used only when no other
  // studio has places in the list. It then goes before the choice of singular or plural.
  _placesTips->SetText(Translated(isLast && named == &studio ? "txt_RoomDeco_RewardPanel_Final_Title"
                                  : places.size() == 1       ? "txt_RoomDeco_RewardPanel_Title"
                                                             : "txt_RoomDeco_RewardPanel_Title_s",
                                  studios));
  DropSigns(studio, places);
  NamePlaces(places);
}

// Each sign drops onto its place, one after the other.
void DecoRewardPanel::DropSigns(const DecoStudio& studio, const std::vector<DecoPlacement*>& places) {
  constexpr float apart = 0.15f, size = 0.62f;
  const Vector2 half(signs->Rect()->Width() / 2, signs->Rect()->Height() / 2);
  int i = 0;
  for (const DecoPlacement* place : places) {
    // The picture is of one studio, so places of others get no sign, nor do those without a point.
    if (place->studio != &studio || !place->point) continue;
    const auto sign = Instantiate<DecoScenePlacementIcon>("ui/room_deco/DecoScenePlacementIcon", signs.Get());
    sign->iconImage->LoadSprite(place->GetIcon());
    Color::Parse(studio.row->baseColor, sign->iconBgImage->color);
    const Vector2 at = PlaceInPicture(place->point->position + place->point->iconOffset * 0.5f);
    // Both anchors in the middle make the position below an offset from the centre of the picture.
    sign->Owner()->Rect()->anchorMin = sign->Owner()->Rect()->anchorMax = {0.5f, 0.5f};
    // Keeps signs inside the card: with a half width of 300, an x of 0.95 is cut to 0.86 and lands
    // at 258. Upwards the limit is tighter, 0.4 of the half height against 0.9 downwards.
    sign->Owner()->Rect()->anchoredPosition = {std::clamp(at.x, -0.86f, 0.86f) * half.x,
                                               std::clamp(at.y, -0.9f, 0.4f) * half.y};
    sign->root->SetActive(true);
    sign->root->SetLocalScale({0, 0, 1});
    // Counts only signs that were made, so skipped places leave no gap: the first starts after
    // 0.45 seconds, the second after 0.6.
    Tween::Scale(sign->root.Get(), size, 0.3f).Delay(0.3f + apart * float(++i)).Easing(Ease::BackOut);
  }
}

// Three side by side, and below them three more; the last one counts those that find no room.
void DecoRewardPanel::NamePlaces(const std::vector<DecoPlacement*>& places) {
  constexpr std::size_t columns = 3, most = 2 * columns;
  constexpr float lineHeight = 86;
  SceneObject* line = chip->Parent();
  Ref<SceneObject> below;
  if (places.size() > columns) {
    // The line is copied before any label is added; later, the copy would begin with the labels of
    // the first.
    below = Instantiate(line, line->Parent());
    below->Rect()->anchoredPosition.y -= lineHeight;
    _placesTips->Owner()->Rect()->anchoredPosition.y -= lineHeight;
    RectTransform& card = *line->Parent()->Rect();
    card.sizeDelta.y += lineHeight;
    // The card grows by 86 and moves down by 43, so with its pivot in the middle the upper edge
    // stays where it was.
    card.anchoredPosition.y -= lineHeight / 2;
  }
  for (std::size_t i = 0; i < std::min(places.size(), most); ++i) {
    const Ref<SceneObject> label = Instantiate(chip.Get(), i < columns ? line : below.Get());
    label->SetActive(true);
    // Six places all get their names. With eight, the first five do and the sixth label reads 8 -
    // 5 = +3, counting the place whose spot it takes.
    const bool isCount = i + 1 == most && places.size() > most;
    label->Find("icon")->SetActive(!isCount);
    label->Find("icon")->Get<Image>()->sprite = Sprites::Find(places[i]->GetIcon());
    label->GetInChildren<Text>()->SetText(isCount ? Format("+{0}", places.size() - i) : places[i]->GetName());
  }
}

bool DecoRewardPanel::OnBackButtonPress() {
  if (isShowEnd()) ClosePanel();
  return true;
}

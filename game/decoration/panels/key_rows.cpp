/*
 * Draws the two kinds of rows on the track of keys, houses and cards. In both, Show fills in what
 * stays the same and Reach recolours the row as the key climbs, as often as needed. Show has to
 * come first, because it stores the studio or the colour that Reach works with.
 */
#include "game/decoration/panels/key_rows.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/room/studio_window.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(DecoKeysPanel_StudioItem)
REGISTER_TYPE(DecoKeysPanel_PlacementItem)

static Color Hex(const std::string& text) {
  Color color;
  Color::Parse(text, color);
  return color;
}
static const Color lockedRing = Hex("#6B5470"), lockedSign = Hex("#CDBFC6");

void DecoKeysPanel_StudioItem::Show(DecoStudio* studio, int keys) {
  studio_ = studio;
  window->Show(studio, studio ? studio->row->previewImage : "room_deco/bg/bg_coming_soon");
  _studioNameText->SetText(
      studio ? studio->GetName()
             : GameMultilingualModule::GetLocalizationText("txt_RoomDeco_MainView_CommingSoon"));
  roof->color = Hex(studio ? studio->row->baseColor : "#B9AEB8");
  ring->SetActive(studio != nullptr);
  _keyCountText->SetText(std::to_string(keys));
}

void DecoKeysPanel_StudioItem::Reach(bool isReached) {
  // A house without a studio is neither shaded nor recoloured, however far the key has climbed.
  shade->SetActive(studio_ && !isReached);
  if (studio_) _circle->color = isReached ? Hex(studio_->row->baseColor) : lockedRing;
}

void DecoKeysPanel_PlacementItem::Show(const DecoKeyStep& step, bool isLeft) {
  own_ = Hex(step.studio->row->baseColor);
  // Left and right mirror each other: a left card sits at -250 with its link at -96, a right one
  // at 250 and 96.
  const float side = isLeft ? -1 : 1;
  card->Rect()->anchoredPosition.x = side * 250;
  link->Rect()->anchoredPosition.x = side * 96;
  _icon->Owner()->SetActive(!step.placements.empty());
  if (step.placements.empty()) {
    _studioName->SetText(step.studio->GetName());
  } else {
    _icon->LoadSprite(step.placements[0]->GetIcon());
    std::string names = step.placements[0]->GetName();
    // The first piece uses the large icon, and each further one gets a copied sign: A, B and C
    // give one icon, two signs and the name "A, B, C". The signs are added and not replaced, so
    // Show is meant to run once per card.
    for (std::size_t i = 1; i < step.placements.size(); ++i) {
      const Ref<SceneObject> sign = Instantiate(other.Get(), others.Get());
      sign->SetActive(true);
      sign->GetInChildren<LoadableImage>()->LoadSprite(step.placements[i]->GetIcon());
      grounds_.push_back(sign->Get<Image>());
      names += ", " + step.placements[i]->GetName();
    }
    _studioName->SetText(names);
  }
  _progress->SetText(Format("{0}/{1}", step.index, step.last));
  _keyCount->SetText(std::to_string(step.keys));
}

void DecoKeysPanel_PlacementItem::Reach(State state) {
  const bool isLocked = state == State::Locked;
  _blackBg->SetActive(isLocked);
  _lockItemGo->SetActive(isLocked);
  // Just one of the black, normal and grey grounds is on for each state; the check mark goes with
  // the grey one.
  _normalBg->SetActive(state == State::Reached);
  _greyBg->SetActive(state == State::Known);
  _check->SetActive(state == State::Known);
  _circle->color = isLocked ? lockedRing : own_;
  _iconBg02->color = isLocked ? lockedSign : own_;
  for (const Ref<Image>& ground : grounds_) ground->color = _iconBg02->color;
}

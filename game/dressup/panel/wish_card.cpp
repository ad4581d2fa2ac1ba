/*
 * Builds one row for each wish of an order and one for each bonus style, then keeps them in step
 * with the clothes worn. Show creates the rows and ends with Follow on an empty outfit, so counts
 * start at zero; later calls to Follow update them, and FirstOpen reads the result. Everything is
 * matched by index: views_ follows order.requirements, and the children of bonuses follow
 * bonusTags_, so bonuses must hold no other children.
 */
#include "game/dressup/panel/wish_card.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/dressup/panel/wish_view.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(WishCard)

static void Pulse(SceneObject& row) {
  // A pulse that is cut short would leave the row partly enlarged, and the next one would start
  // from there; hence the cancel and the reset to 1.
  Tween::CancelAll(&row);
  row.SetLocalScale({1, 1, 1});
  Tween::Scale(&row, 1.07f, 0.16f).BackAndForth(2);
}

void WishCard::OnCreated() { expand->onClick.Add<&WishCard::Expand>(this); }

// Meant for one call per card, as rows and views_ are added to and not cleared here. Until the
// bonus stage is open bonusTags_ stays empty, which hides the title and the styles and leaves the
// loops over them nothing to do.
void WishCard::Show(const DressupOrder& order) {
  if (NewFTUESaveData::IsOpen(EFtueStageType::DressUp_BonusDisplay)) bonusTags_ = order.bonusTags;
  Owner()->SetActive(!order.requirements.empty() || !bonusTags_.empty());
  for (const RequirementConfig& wish : order.requirements) {
    views_.push_back(Instantiate<WishView>("parts/ClientWish", wishes.Get()));
    views_.back()->Show(wish);
    // The wish is captured by value, so a tap still works after the order is gone.
    views_.back()->Owner()->Get<QzButton>()->onClick.Add(this, [this, wish] { onExplain(wish.Tip()); });
  }
  expand->Owner()->SetActive(std::ranges::any_of(
      order.requirements, [](const RequirementConfig& wish) { return wish.ConditionCount() > 1; }));
  bonusTitle->SetActive(!bonusTags_.empty());
  bonuses->SetActive(!bonusTags_.empty());
  for (const DressTag1 tag : bonusTags_) {
    const Ref<SceneObject> row = Instantiate("parts/BonusRow", bonuses.Get());
    row->Find("icon")->Get<Image>()->sprite = DressupUIAsset::GetBonusSprite(tag, false);
    row->Find("label")->Get<Text>()->SetText(GameEnumTool::GetShowName(tag));
    row->Get<QzButton>()->onClick.Add(this, [this, tag] { onExplain(GameEnumTool::GetTip(tag)); });
  }
  Follow({});
  // What follows is for pulsing orders only; setup that each order needs belongs above this line.
  if (!order.pulsesWishes) return;
  constexpr float seconds = 0.7f;  // until she has come to rest
  Tween::After(Owner(), seconds, [this] {
    for (const SceneObject* place : {wishes.Get(), bonuses.Get()})
      for (const Ref<SceneObject>& row : place->Children()) ::Pulse(*row);
  });
}

void WishCard::Expand() {
  isExpanded_ = !isExpanded_;
  expand->icon->Owner()->SetLocalScale({1, isExpanded_ ? -1.f : 1.f, 1});
  for (const Ref<WishView>& view : views_) view->Expand(isExpanded_);
}

void WishCard::Follow(const std::vector<const PropItemConfig_Dress*>& worn) {
  for (const Ref<WishView>& view : views_) view->Follow(worn);
  for (std::size_t i = 0; i < bonusTags_.size(); ++i) {
    // Counts pieces for one style at a time, with no upper limit: two fitting dresses show "2",
    // and anything above 0 lights the row.
    const auto has =
        std::ranges::count_if(worn, [&](auto* dress) { return dress->IsFitBonus({bonusTags_[i]}); });
    SceneObject* row = bonuses->Children()[i].Get();
    row->Get<Image>()->sprite = Sprites::Find(has > 0 ? "ui/chip_honey" : "ui/chip_plain");
    row->Find("amount")->Get<Image>()->sprite = Sprites::Find(has > 0 ? "ui/level_badge" : "ui/bar_small");
    row->Find("value")->Get<Text>()->SetText(std::to_string(has));
  }
}

void WishCard::Pulse(const DressupLists::Sections& pieces) {
  // One fitting piece in any of the three sections is enough. The index into fits is that of the
  // wish in views_. The leading :: is needed because the member Pulse hides the function of that
  // name.
  const auto hasOne = [&](auto&& fits) {
    return std::ranges::any_of(pieces.recommended, fits) || std::ranges::any_of(pieces.owned, fits) ||
           std::ranges::any_of(pieces.forSale, fits);
  };
  for (std::size_t i = 0; i < views_.size(); ++i)
    if (hasOne([i](const DressupPiece* piece) { return piece->fits[i]; })) ::Pulse(*views_[i]->Owner());
  for (std::size_t i = 0; i < bonusTags_.size(); ++i)
    if (hasOne([&](const DressupPiece* piece) { return piece->dress->IsFitBonus({bonusTags_[i]}); }))
      ::Pulse(*bonuses->Children()[i]);
}

void WishCard::SetLights(bool isOn) {
  for (const Ref<WishView>& view : views_) view->SetLight(isOn);
}

void WishCard::Flash() {
  constexpr float seconds = 1.5f;
  SetLights(true);
  Tween::After(Owner(), seconds, [this] { SetLights(false); });
  // Takes its state from the text that Follow wrote, so a change to that number's format must be
  // made here as well. Six swings of 0.25 s fill the same 1.5 s as the lights.
  for (const Ref<SceneObject>& style : bonuses->Children())
    if (style->Find("value")->Get<Text>()->text == "0")
      Tween::Scale(style.Get(), 1.07f, seconds / 6).BackAndForth(6);
}

// Gives the index of the first unmet wish. Without wishes it gives nullopt, so AreAllMet is then
// true; bonus styles have no say.
std::optional<std::size_t> WishCard::FirstOpen() const {
  for (std::size_t i = 0; i < views_.size(); ++i)
    if (!views_[i]->IsMet()) return i;
  return std::nullopt;
}

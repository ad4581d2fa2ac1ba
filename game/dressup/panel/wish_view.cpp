/*
 * Shows a single wish and whether the outfit meets it. Show copies the wish and builds its
 * conditions twice, as compact signs and as named lines, and Expand switches between the two.
 * Follow counts the fitting clothes and stores the outcome in isMet_, which IsMet and SetLight
 * rely on, so it has to run after Show and after each change of clothes.
 */
#include "game/dressup/panel/wish_view.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/views/dressup_ui_asset.h"

REGISTER_TYPE(WishView)

void WishView::Show(const RequirementConfig& wish) {
  wish_ = wish;
  std::vector<std::pair<const Sprite*, std::string>> conditions;
  if (wish.category != DressCategory::None)
    conditions.emplace_back(DressupUIAsset::GetCategorySprite(wish.category),
                            GameEnumTool::GetShowName(wish.category));
  if (wish.color != DressColor::None)
    conditions.emplace_back(DressupUIAsset::GetColorSprite(wish.color),
                            GameEnumTool::GetShowName(wish.color));
  for (const DressTag2 tag : {wish.tag, wish.tag2})
    if (tag != DressTag2::None)
      conditions.emplace_back(DressupUIAsset::GetTag2Sprite(tag), GameEnumTool::GetShowName(tag));
  // Keeps the list from being empty: a wish without conditions still gets one sign, with its own
  // name.
  if (conditions.empty()) conditions.emplace_back(Sprites::Find("category/any"), wish.Name());
  for (const auto& [sprite, name] : conditions) {
    for (SceneObject* place : {signs.Get(), lines.Get()}) {
      const Ref<SceneObject> sign = Instantiate("parts/WishSign", place);
      sign->Find("icon")->Get<Image>()->sprite = sprite;
      sign->Find("label")->Get<Text>()->SetText(name);
      // A category plus a colour gives two narrow signs without names and two named lines. A lone
      // condition carries its name on the sign, which is why Expand leaves it as it is.
      const bool hasName = place == lines.Get() || conditions.size() == 1;
      sign->Find("label")->SetActive(hasName);
      if (!hasName) sign->Get<LayoutElement>()->preferredWidth = 52;
    }
  }
}

void WishView::Expand(bool isExpanded) {
  const bool hasLines = isExpanded && lines->Children().size() > 1;
  signs->SetActive(!hasLines);
  lines->SetActive(hasLines);
}

void WishView::Follow(const std::vector<const PropItemConfig_Dress*>& worn) {
  const int need = wish_.NeedCount();
  // Capped at need, since the test below is for equality: 3 fitting pieces for a need of 2 count
  // as 2, show "2/2" and meet the wish. Uncapped, 3 would leave it open.
  const int has =
      std::min(need, int(std::ranges::count_if(worn, [&](auto* dress) { return wish_.IsFit(*dress); })));
  const bool wasMet = std::exchange(isMet_, has == need);
  open->SetActive(!isMet_ && need == 1);
  tick->SetActive(isMet_ && need == 1);
  counter->SetActive(need > 1);
  counter->Get<Image>()->sprite = Sprites::Find(isMet_ ? "ui/switch_on" : "ui/chip_plain");
  count->SetText(Format("{0}/{1}", has, need));
  count->color = isMet_ ? metColor : openColor;
  // SetLight only refuses to light a met wish, so a light that is already on must be put out here.
  if (isMet_) light->SetActive(false);
  // The mark pops only on the change from open to met, not on each later call while the wish stays
  // met.
  if (wasMet || !isMet_) return;
  SceneObject* mark = need > 1 ? counter.Get() : tick.Get();
  mark->SetLocalScale({0.5f, 0.5f, 1});
  Tween::Scale(mark, 1, 0.25f).Easing(Ease::BackOut);
}

void WishView::SetLight(bool isOn) { light->SetActive(isOn && !isMet_); }

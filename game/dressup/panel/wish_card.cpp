#include "game/dressup/panel/wish_card.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/views/dressup_ui_asset.h"

REGISTER_TYPE(WishCard)

static const Sprite* SignOf(const RequirementConfig& wish) {
  if (wish.category != DressCategory::None) return DressupUIAsset::GetCategorySprite(wish.category);
  if (wish.tag != DressTag2::None) return DressupUIAsset::GetTag2Sprite(wish.tag);
  if (wish.color != DressColor::None) return DressupUIAsset::GetColorSprite(wish.color);
  return Sprites::Find("category/any");
}

static SceneObject* RowOf(const Ref<SceneObject>& rows, const char* part, std::size_t index) {
  while (rows->Children().size() <= index) Instantiate(part, rows.Get());
  rows->Children()[index]->SetActive(true);
  return rows->Children()[index].Get();
}

void WishCard::Show(const DressupOrder& order) {
  requirements_ = order.requirements;
  bonusTags_ = order.bonusTags;
  for (std::size_t i = 0; i < requirements_.size(); ++i) {
    SceneObject* row = RowOf(wishes, "parts/WishRow", i);
    row->Find("icon")->Get<Image>()->sprite = SignOf(requirements_[i]);
    row->Find("label")->Get<Text>()->SetText(requirements_[i].Name());
  }
  bonusTitle->SetActive(!bonusTags_.empty());
  bonuses->SetActive(!bonusTags_.empty());
  for (std::size_t i = 0; i < bonusTags_.size(); ++i) {
    SceneObject* row = RowOf(bonuses, "parts/BonusRow", i);
    row->Find("icon")->Get<Image>()->sprite = DressupUIAsset::GetBonusSprite(bonusTags_[i], false);
    row->Find("label")->Get<Text>()->SetText(GameEnumTool::GetShowName(bonusTags_[i]));
  }
  Follow({});
}

void WishCard::Follow(const std::vector<const PropItemConfig_Dress*>& worn) {
  areAllMet_ = true;
  for (std::size_t i = 0; i < requirements_.size(); ++i) {
    const RequirementConfig& wish = requirements_[i];
    const int has = int(std::ranges::count_if(worn, [&](auto* dress) { return wish.IsFit(*dress); }));
    const bool isMet = has >= wish.NeedCount();
    areAllMet_ &= isMet;
    SceneObject* row = wishes->Children()[i].Get();
    SceneObject* tick = row->Find("tick");
    if (isMet && !tick->IsActiveSelf()) {
      tick->SetLocalScale({0.5f, 0.5f, 1});
      Tween::Scale(tick, 1, 0.25f).Easing(Ease::BackOut);
    }
    tick->SetActive(isMet);
    row->Find("open")->SetActive(!isMet);
    row->Find("count")->SetActive(!isMet && wish.NeedCount() > 1);
    row->Find("count")->Get<Text>()->SetText(Format("{0}/{1}", has, wish.NeedCount()));
  }
  for (std::size_t i = 0; i < bonusTags_.size(); ++i) {
    const auto has =
        std::ranges::count_if(worn, [&](auto* dress) { return dress->IsFitBonus({bonusTags_[i]}); });
    SceneObject* row = bonuses->Children()[i].Get();
    row->Get<Image>()->sprite = Sprites::Find(has > 0 ? "ui/chip_honey" : "ui/chip_plain");
    row->Find("value")->Get<Text>()->SetText(std::to_string(has));
  }
}

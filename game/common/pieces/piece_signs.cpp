/*
 * Pairs the sprite and name of a piece's five tags and writes them into the chips by position, so
 * the list needs at least five, in the order of the table below.
 */
#include "game/common/pieces/piece_signs.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/views/dressup_ui_asset.h"

void ShowSigns(const std::vector<Ref<SceneObject>>& chips, const PropItemConfig_Dress& dress) {
  // Value 0 means no such tag; its empty name is what hides the chip further down.
  const auto name = [](auto value) { return int(value) == 0 ? "" : GameEnumTool::GetShowName(value); };
  const std::pair<const Sprite*, std::string> shown[] = {
      {DressupUIAsset::GetColorSprite(dress.color), name(dress.color)},
      {DressupUIAsset::GetTag2Sprite(dress.tagB1), name(dress.tagB1)},
      {DressupUIAsset::GetTag2Sprite(dress.tagB2), name(dress.tagB2)},
      {DressupUIAsset::GetBonusSprite(dress.tagA1, false), name(dress.tagA1)},
      {DressupUIAsset::GetBonusSprite(dress.tagA2, false), name(dress.tagA2)}};
  for (std::size_t i = 0; i < std::size(shown); ++i) {
    // Set both ways, so that a chip hidden for one piece comes back for the next.
    chips[i]->SetActive(!shown[i].second.empty());
    chips[i]->Find("icon")->Get<Image>()->sprite = shown[i].first;
    chips[i]->Find("label")->Get<Text>()->SetText(shown[i].second);
  }
}

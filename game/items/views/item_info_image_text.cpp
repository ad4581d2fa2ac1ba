/*
 * Shows a trait as a picture and a word. Each setter for a trait takes the sprite from
 * DressupUIAsset and the name from GameEnumTool, then goes through SetSprite and SetText, which do
 * nothing when the card lacks that part.
 */
#include "game/items/views/item_info_image_text.h"

#include "engine/base/type_info.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/views/dressup_ui_asset.h"

REGISTER_TYPE(ItemInfoImageText)

Image* ItemInfoImageText::image() const {
  // The card's own image goes first; the loadable one serves only when that is not set. Null when
  // there is neither.
  if (_mImage) return _mImage.Get();
  return loadableImage ? loadableImage->image() : nullptr;
}

void ItemInfoImageText::SetText(std::string info) {
  if (text) text->SetText(std::move(info));
}

void ItemInfoImageText::SetSprite(const Sprite* sprite) {
  Image* shown = image();
  if (!shown) return;
  shown->sprite = sprite;
  // Follows the assignment, as the size is taken from the new sprite.
  shown->SetNativeSize();
}

void ItemInfoImageText::SetReqColor(DressColor color) {
  SetSprite(DressupUIAsset::GetColorSprite(color));
  SetText(GameEnumTool::GetShowName(color));
}

void ItemInfoImageText::SetReqTag(DressTag2 tag) {
  SetSprite(DressupUIAsset::GetTag2Sprite(tag));
  SetText(GameEnumTool::GetShowName(tag));
}

void ItemInfoImageText::SetReqCategory(DressCategory category) {
  SetSprite(DressupUIAsset::GetCategorySprite(category));
  // None stands for any kind here, so it gets a text of its own instead of the enum's name.
  SetText(category == DressCategory::None
              ? GameMultilingualModule::GetLocalizationText("txt_AvatarCustomization_GeneralContent_001")
              : GameEnumTool::GetShowName(category));
}

void ItemInfoImageText::SetBonus(DressTag1 tag) {
  SetSprite(DressupUIAsset::GetBonusSprite(tag, false));
  SetText(GameEnumTool::GetShowName(tag));
}

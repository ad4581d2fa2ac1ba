/*
 * Chooses the icon, colour and kind sign for an item and passes them to the image to load.
 */
#include "game/items/views/item_icon.h"

#include "engine/base/text.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/views/dressup_ui_asset.h"

void LoadIcon(LoadableImage& image, const IPropItemConfig* item, std::string colorId,
              LoadableImage::LoadAction onLoaded, LoadableImage::ResultAction onResult) {
  const std::string icon = item ? item->GetIcon() : "";
  // Without an icon there is nothing to wait for, so onLoaded runs at once, within this call;
  // onResult is not called.
  if (icon.empty()) {
    image.RemoveSprite();
    if (onLoaded) onLoaded();
    return;
  }
  const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(item);
  if (colorId.empty() && dress) colorId = dress->defaultColor;
  // Comes after the default colour is filled in, since a hairstyle's material is named by both its
  // id and its colour: id "h1" in "red" becomes hairiconmaterials/h1_red.
  if (!colorId.empty() && dress && dress->clothesType == DressCategory::HairStyle)
    colorId = Format("hairiconmaterials/{0}_{1}", item->ConfigId(), colorId);
  image.LoadSpriteMaterial(icon, colorId, std::move(onLoaded), std::move(onResult),
                           dress ? DressupUIAsset::GetCategorySprite(dress->clothesType) : nullptr);
}

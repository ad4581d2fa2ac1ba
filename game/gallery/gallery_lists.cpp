/*
 * Fills the cells of two long lists. The catalogue gathers its items before InitUI; the rows need
 * nothing but their index. InitItemView may get a cell that was used before, so it has to set
 * everything that differs between items.
 */
#include "game/gallery/gallery_lists.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(GalleryCatalogue)
REGISTER_TYPE(GalleryRows)

void GalleryCatalogue::OnCreated() {
  for (const auto& [id, item] : StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress)
    items_.emplace_back(item);
  InitUI();
}

void GalleryCatalogue::InitItemView(SceneObject& itemView, const CatalogueItem& itemData, int) {
  ShowRarity(itemView, itemData.config.rarity);
  LoadIcon(*itemView.Find("icon")->Get<LoadableImage>(), &itemData.config);
  QzButton* button = itemView.Get<QzButton>();
  // Without this a cell used again would keep its old handler, and one tap would queue two names.
  button->onClick.Clear();
  // The handler keeps the name alone and needs neither the cell nor the item later.
  button->onClick.Add(this, [name = itemData.config.GetName()] {
    NormalTipsControl::Instance().EnqueueMessage({.info = name});
  });
}

void GalleryRows::InitItemView(SceneObject& itemView, const GalleryRow&, int index) {
  static constexpr const char* icons[] = {"map/gifts", "map/selfie", "map/wheel", "map/today", "map/quests"};
  // The five icons repeat: index 7 takes icons[2], "map/wheel", and its title says 8.
  itemView.Find("icon")->Get<Image>()->sprite = Sprites::Find(icons[index % 5]);
  itemView.Find("title")->Get<Text>()->SetText(
      Format(GameMultilingualModule::GetLocalizationText("txt_Gallery_RowNumber"), index + 1));
}

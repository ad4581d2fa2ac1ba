/*
 * Fills the cells of two lists, a catalogue of every dress in the config and a set of numbered
 * rows. The catalogue collects its items before InitUI, which builds on them; InitItemView then
 * dresses one cell for one entry.
 */
#include "game/debug/gallery_lists.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/multilingual_module.h"
#include "game/ui/loadable_image.h"
#include "game/ui/normal_tips.h"
#include "game/ui/qz_button.h"

REGISTER_TYPE(GalleryCatalogue)
REGISTER_TYPE(GalleryRows)

void GalleryCatalogue::OnStart() {
  for (const auto& [id, item] : StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress)
    items_.emplace_back(item);
  InitUI();
}

void GalleryCatalogue::InitItemView(SceneObject& itemView, const CatalogueItem& itemData, int) {
  // A rarity below 1 counts as 1, the plain cell without jewels. Rarity 3 takes ui/cell_3 and
  // shows ui/jewels_3.
  const int rarity = std::max(1, GetLevelNumber(itemData.config.rarity));
  itemView.Find("cell")->Get<Image>()->sprite = Sprites::Find(Format("ui/cell_{0}", rarity));
  itemView.Find("jewels")->SetActive(rarity > 1);
  itemView.Find("jewels")->Get<Image>()->sprite = Sprites::Find(Format("ui/jewels_{0}", rarity));
  itemView.Find("icon")->Get<LoadableImage>()->LoadIcon(&itemData.config);
  QzButton* button = itemView.Get<QzButton>();
  // Cleared first, so a cell filled again does not keep the action of its former item.
  button->onClick.Clear();
  button->onClick.Add(this, [&config = itemData.config] {
    NormalTipsControl::Instance().EnqueueMessage({.info = config.GetName()});
  });
}

void GalleryRows::InitItemView(SceneObject& itemView, const GalleryRow&, int index) {
  static constexpr const char* icons[] = {"map/gifts", "map/selfie", "map/wheel", "map/today", "map/quests"};
  // The five icons repeat: index 7 takes the one at 2, "map/wheel", under the number 8.
  itemView.Find("icon")->Get<Image>()->sprite = Sprites::Find(icons[index % 5]);
  itemView.Find("title")->Get<Text>()->SetText(
      Format(GameMultilingualModule::GetLocalizationText("txt_Gallery_RowNumber"), index + 1));
}

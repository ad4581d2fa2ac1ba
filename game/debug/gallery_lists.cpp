#include "game/debug/gallery_lists.h"

#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/draw/sprites.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/multilingual_module.h"
#include "game/ui/loadable_image.h"
#include "game/ui/normal_tips.h"
#include "game/ui/qz_button.h"

REGISTER_TYPE(CatalogueItem)
REGISTER_TYPE(GalleryCatalogue)
REGISTER_TYPE(GalleryRows)

void GalleryCatalogue::OnStart() {
  std::string text;
  Dict<std::string, CatalogueItem> table;
  if (Files::Read(GameFolders().readOnly + "/_GameData/propConfigDress.json", text))
    ReadJson(text, &table, InfoOf<Dict<std::string, CatalogueItem>>());
  for (const auto& [id, item] : table) items_.push_back(item);
  InitUI();
}

void GalleryCatalogue::InitItemView(SceneObject& itemView, const CatalogueItem& itemData, int) {
  const int rarity = std::max(1, itemData.rarity.empty() ? 1 : itemData.rarity.back() - '0');
  itemView.Find("cell")->Get<Image>()->sprite = Sprites::Find(Format("ui/cell_{0}", rarity));
  itemView.Find("jewels")->SetActive(rarity > 1);
  itemView.Find("jewels")->Get<Image>()->sprite = Sprites::Find(Format("ui/jewels_{0}", rarity));
  itemView.Find("icon")->GetOrAdd<LoadableImage>()->_setNativeSize = false;
  itemView.Find("icon")->Get<LoadableImage>()->LoadSprite(itemData.icon);
  QzButton* button = itemView.Get<QzButton>();
  button->onClick.Clear();
  button->onClick.Add(this, [name = itemData.name] {
    NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::CreatByMultKey(name));
  });
}

void GalleryRows::InitItemView(SceneObject& itemView, const GalleryRow&, int index) {
  static constexpr const char* icons[] = {"map/gifts", "map/selfie", "map/wheel", "map/today", "map/quests"};
  itemView.Find("icon")->Get<Image>()->sprite = Sprites::Find(icons[index % 5]);
  itemView.Find("title")->Get<Text>()->SetText(
      Format(GameMultilingualModule::GetLocalizationText("txt_Gallery_RowNumber"), index + 1));
}

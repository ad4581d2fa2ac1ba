/*
 * Fills a cell from an item's config and the number she owns, and opens the booster's popup on a
 * tap. The click handler is added once and reads id_ when the tap comes, so Show may be called
 * again with another id.
 */
#include "game/wardrobe/booster_cell.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/compact_number.h"
#include "game/ui/widgets/qz_button.h"
#include "game/wardrobe/booster_popup.h"

REGISTER_TYPE(BoosterCell)

void BoosterCell::OnCreated() {
  Owner()->Get<QzButton>()->onClick.Add(this, [this] { WardrobeBoosterPopup::Open(id_).Forget(); });
}

void BoosterCell::Show(const std::string& id) {
  id_ = id;
  const IPropItemConfig* config = GameEntry::GetModule<GamePropManager>().GetItemConfig(id);
  const int owned = GameEntry::GetModule<GamePropManager>().GetItemCount(id);
  // Without a config the name is emptied, so that an earlier item's name doesn't stay.
  name->SetText(config ? config->GetName() : "");
  LoadIcon(*boosterIcon, config);
  boosterIcon->Owner()->Get<CanvasGroup>()->alpha = owned > 0 ? 1 : 0.45f;
  count->SetText(QzNumber::GetText1(owned));
  count->color = owned > 0 ? color : noneColor;
  // The count's parent is its chip and must have an Image.
  count->Owner()->Parent()->Get<Image>()->sprite =
      Sprites::Find(owned > 0 ? "ui/chip_honey" : "ui/bar_small");
}

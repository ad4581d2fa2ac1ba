/*
 * Presents one piece of a collection together with how much of that collection the player owns.
 * SetReward fills the texts and the flat icon at once and starts Turn, which swaps in the 3D
 * preview if it can be shown. TakeRewardGameObject goes back to the icon for whatever comes next.
 */
#include "game/common/rewards/game_single_cloth_reward_item_view.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/common/pieces/piece_preview.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/game_reward.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"

REGISTER_TYPE(GameSingleClothRewardItemView)

bool GameSingleClothRewardItemView::SetReward(const GameReward& reward) {
  const GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(reward.propConfig());
  const WardrobeCollectionConfig* collection =
      dress ? props.GetCollectionConfigById(dress->collectionId) : nullptr;
  // Refused before any part is touched, so the view still holds what it showed before.
  if (!collection) return false;
  // Loaded even if the preview succeeds, as TakeRewardGameObject hands out this icon.
  LoadIcon(*clothIcon, dress);
  Turn(dress->id).Forget();
  ShowRarity(*piece, dress->rarity);
  clothType->SetText(GameEnumTool::GetCapitalName(dress->clothesType));
  const std::vector<std::string>& items = collection->items;
  // Counts different pieces, not copies: two of the same dress are one. With 3 of 8 the label
  // reads 3/8 and the bar stands at 0.375.
  const auto owned =
      std::ranges::count_if(items, [&](const std::string& id) { return props.GetItemCount(id) > 0; });
  collectionIcon->LoadSprite(collection->collectionIcon);
  collectionName->SetText(collection->GetName());
  collectionAmount->SetText(Format("{0}/{1}", owned, items.size()));
  collectionProgressBar->SetValue(items.empty() ? 0 : float(owned) / float(items.size()));
  return true;
}

Task<> GameSingleClothRewardItemView::Turn(std::string id) {
  const Ref<GameSingleClothRewardItemView> self = this;
  turning->Owner()->SetActive(true);
  const bool isShown = co_await turning->Show(std::move(id));
  // The view may have been destroyed while the model loaded.
  if (!self) co_return;
  turning->Owner()->SetActive(isShown);
  clothIcon->Owner()->SetActive(!isShown);
  if (isShown) co_return;
  // Applies only where the icon stands in for the preview; it becomes a square, set back onto its
  // anchor.
  constexpr float flat = 560;  // a jewel needs less room than a dress
  RectTransform& icon = *clothIcon->Owner()->Rect();
  icon.SetSize({flat, flat});
  icon.anchoredPosition = {};
}

SceneObject* GameSingleClothRewardItemView::TakeRewardGameObject() {
  turning->Owner()->SetActive(false);
  clothIcon->Owner()->SetActive(true);
  return clothIcon->Owner();
}

/*
 * Lists the shop items with a store price in one popup and registers a home door that opens it for
 * players in group Z. Packs() picks the items, and OnCreated builds one row for each of them. A
 * row adds an icon, a title and a line of contents to what ShopSellView shows.
 */
#include "game/shop/all_packs/group_z_popup.h"

#include <algorithm>
#include <set>

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/home_doors.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/services/experiments/s43_ab_test.h"
#include "game/shop/shop_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(GroupZItem)
REGISTER_TYPE(GroupZPopup)

static const bool hasDoor = HomeDoors::Register({.name = "GroupZ",
                                                 .isOn = [] { return ABTestValue::IsGroupZ; },
                                                 .go = [] { GroupZPopup::Open().Forget(); }});

static std::string NameOf(const GameReward& reward) {
  // A count of 1 is left out: three give "3 Name", one gives "Name".
  return reward.Count() > 1 ? NumberText(reward.Count()) + " " + reward.Name() : reward.Name();
}

// Some offers have a large picture in place of an icon.
static std::string IconOf(const ShopItem& item) {
  // Needs an item with at least one reward, which Packs() sees to. Clothes and items with a path
  // under "pictures/" use the icon of their first reward.
  const GameReward& first = *item.Rewards().front();
  const bool hasIcon = !IsDressAsset(first.GetCategory()) && !item.GetIcon().starts_with("pictures/");
  return hasIcon ? item.GetIcon() : first.IconName();
}

void GroupZItem::Show(ShopItem& item) {
  ShopSellView::Show(item);
  icon->LoadSprite(IconOf(item));
  std::vector<std::string> names;  // clothes of one collection share theirs
  // Names are compared with their counts, so "2 Gems" and "3 Gems" would both stay.
  for (const Ref<GameReward>& reward : item.RewardsForHer())
    if (const std::string name = NameOf(*reward); std::ranges::find(names, name) == names.end())
      names.push_back(name);
  const std::string& key = item.Config().title;
  // Without a title key the first name becomes the title and leaves the contents, so there must be
  // at least one. "500 Gems" and "Hat" give the title "500 Gems" and the contents "Hat"; a single
  // name leaves the contents empty, and their object is hidden.
  title->SetText(key.empty() ? names.front() : GameMultilingualModule::GetLocalizationText(key));
  if (key.empty()) names.erase(names.begin());
  contents->SetText(Join(names, " + "));
  contents->Owner()->SetActive(!names.empty());
}

// An event's currency is gone when the event begins anew: nobody pays for it before.
static bool CanBeUsed(const ShopItem& item) {
  // One currency of a closed event rules out the whole item, whatever else is in it.
  return std::ranges::none_of(item.Rewards(), [](const Ref<GameReward>& reward) {
    return Registry<EventCurrency>::Find(reward->ID(), &EventCurrency::id) &&
           !EventCurrencies::IsOpen(reward->ID());
  });
}

std::vector<ShopItem*> GroupZPopup::Packs() {
  std::vector<ShopItem*> packs;
  std::set<std::string> products;
  for (const auto& [id, row] : ShopTables::Get().shopItemConfigs) {
    ShopItem* item = GameEntry::GetModule<ShopModule>().GetShopItemById(id);
    if (!item || item->PurchaseType() != EPurchaseType::IAP || item->Rewards().empty()) continue;
    if (!CanBeUsed(*item)) continue;
    // insert reports true just for the first item of a product. Rows A, B and C, where A and C
    // share a product, keep A and B, and the reversal below returns B, A.
    if (products.insert(item->IapId()).second) packs.push_back(item);
  }
  std::ranges::reverse(packs);
  return packs;
}

Task<> GroupZPopup::Open() {
  co_await GameEntry::GetModule<UIManager>().OpenUI<GroupZPopup>("ui/GroupZPopup");
}

void GroupZPopup::OnCreated() {
  closeButton->onClick.Add<&GroupZPopup::ClosePanel>(this);
  for (ShopItem* pack : Packs()) Instantiate<GroupZItem>("parts/GroupZItem", rows.Get())->Show(*pack);
}

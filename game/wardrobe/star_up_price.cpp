/*
 * Shows the price of new stars and the amounts owned, in two components that work apart from each
 * other. Each stores what its Show was given and redraws from the inventory, then again whenever
 * any item changes, so a purchase made elsewhere appears without another Show.
 */
#include "game/wardrobe/star_up_price.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/compact_number.h"

REGISTER_TYPE(StarUpPrice)
REGISTER_TYPE(StarUpCounters)

void StarUpPrice::OnCreated() {
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory, const std::string&, int) { Refresh(); });
}

void StarUpPrice::Show(const StarUpCost& cost) {
  // Stored because later inventory changes call Refresh without a cost.
  cost_ = cost;
  LoadIcon(*boosterIcon, GameEntry::GetModule<GamePropManager>().GetItemConfig(cost.booster));
  boosters->SetText(NumberText(cost.boosters));
  coins->SetText(NumberText(cost.coins));
  Refresh();
}

void StarUpPrice::Refresh() {
  const GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  const bool isOpen = StarUp::IsOpen();  // before that nothing is missing
  // Owning exactly the price is enough: with a cost of 8 boosters, 7 turn the number to
  // missingColor and 8 leave it in color.
  boosters->color = isOpen && props.GetItemCount(cost_.booster) < cost_.boosters ? missingColor : color;
  coins->color = isOpen && props.SoftCurrencyCount() < cost_.coins ? missingColor : color;
}

void StarUpCounters::OnCreated() {
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory, const std::string&, int) { Refresh(); });
}

void StarUpCounters::Show(const std::string& booster) {
  booster_ = booster;
  LoadIcon(*ownedIcon, GameEntry::GetModule<GamePropManager>().GetItemConfig(booster));
  Refresh();
}

void StarUpCounters::Refresh() {
  // Inventory changes can arrive before the first Show, when there is no booster to count yet.
  if (booster_.empty()) return;
  ownedCoins->SetNumber(GameEntry::GetModule<GamePropManager>().SoftCurrencyCount());
  ownedBoosters->SetNumber(GameEntry::GetModule<GamePropManager>().GetItemCount(booster_));
}

// The ways into the shop.
#include "game/common/home.h"
#include "game/common/shop.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/shop/panel/shop_main_view.h"
#include "game/shop/shop_module.h"
#include "game/ui/panels/ui_manager.h"

// A player who is still shown around buys only what she has been told of.
static bool IsIntroduced(const std::string& group) {
  // Boosters wait for a stage of their own; any other group opens together with the shop's icon.
  return NewFTUESaveData::IsOpen(group == "Boosters" ? EFtueStageType::Wardrobe_BoostersDisplay
                                                     : EFtueStageType::Home_ShopIconDisplay);
}

bool Shop::Exists(const std::string& group) {
  // The group must have been introduced, the panel must be found and the group must have items;
  // the first no ends the search.
  return IsIntroduced(group) && UIManager::LoadObjByName("ui/ShopMainView") &&
         GameEntry::GetModule<ShopModule>().GetShopItemByPackId(group);
}

bool Shop::HasFreeGift() {
  const ShopItemGiftCard* gift = GameEntry::GetModule<ShopModule>().FreeGiftCard();
  return gift && gift->IsReady();
}

void Shop::Open(const std::string& group) {
  if (ShopMainView* open = GameEntry::GetModule<UIManager>().GetUIByType<ShopMainView>())
    return open->ScrollTo(group, false);
  // Stored before the change of state, because ShopMainView asks for it when it is shown. A shop
  // that is already open was scrolled above and needs no request.
  GameEntry::GetModule<ShopModule>().requestedSection = group;
  Home::Open(GameStateType::Store);
}

std::string Shop::TakeRequestedSection() {
  // Empties the request while reading it, so that a later visit isn't scrolled to an old section.
  return std::exchange(GameEntry::GetModule<ShopModule>().requestedSection, {});
}

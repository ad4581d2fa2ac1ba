/*
 * Offers gem packs in a popup to a player who is short of gems. ShowOnce checks the conditions,
 * gathers the packs that exist and opens the popup, which makes one item view for each pack. A
 * sale in any of them closes the popup with the result "buy".
 */
#include "game/events/top_stylist/top_stylist_special_offer.h"

#include <cmath>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/home.h"
#include "game/common/home_popups.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_panel.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/panel/shop_counter.h"
#include "game/shop/panel/shop_sell_view.h"
#include "game/shop/shop_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"

class TopStylistSpecialShopItemView : public ShopSellView {
 public:
  Ref<LoadableImage> itemIcon;
  Ref<Text> gemsAmount, gemsBonus;
  COMPONENT(ShopSellView, itemIcon, gemsAmount, gemsBonus)

  // The discount says how many gems are a present: at 0.5 it is half as many again.
  void Show(ShopItem& item) override {
    ShopSellView::Show(item);
    // Needs at least one reward; ShowOnce lets no pack without rewards through.
    const int amount = item.Rewards().front()->Count();
    // Takes the amount without the present away from the whole: 600 gems at a discount of 0.5 are
    // 600 / 1.5 = 400, so 200 are shown as the bonus.
    const int bonus = amount - int(float(amount) / (item.Config().extraBadge.discount + 1));
    itemIcon->LoadSprite(item.GetIcon());
    gemsAmount->SetText(std::to_string(amount));
    gemsBonus->SetText("+" + std::to_string(bonus));
  }
};
REGISTER_TYPE(TopStylistSpecialShopItemView)

class TopStylistSpecialOfferPopup : public EventPanel {
 public:
  Ref<SceneObject> _shopItemRoot;
  COMPONENT(EventPanel, _shopItemRoot)

  void Show(const std::vector<Ref<ShopItem>>& packs) {
    for (const Ref<ShopItem>& pack : packs) {
      const Ref<TopStylistSpecialShopItemView> view = Instantiate<TopStylistSpecialShopItemView>(
          "ui/top_stylist/TopStylistSpecialShopItem", _shopItemRoot.Get());
      view->Owner()->GetOrAdd<ShopCounter>()->visit = {
          .shop = pack->PackID(), .source = popupName, .reason = popupName};
      view->Show(*pack);
      view->onSold = [this] {
        popupResult = "buy";
        ClosePanel();
      };
    }
  }

 protected:
  // While one of the packs is being sold, Back is swallowed, so the popup can't be closed in the
  // middle of a purchase.
  bool OnBackButtonPress() override {
    for (const TopStylistSpecialShopItemView* view :
         _shopItemRoot->GetAllInChildren<TopStylistSpecialShopItemView>())
      if (view->IsSelling()) return true;
    return EventPanel::OnBackButtonPress();
  }
};
REGISTER_TYPE(TopStylistSpecialOfferPopup)

Task<> TopStylistSpecialOffer::ShowOnce() {
  constexpr int enoughGems = 550;
  constexpr float untilHome = 0.5f;
  static bool wasShown = false;
  // Exactly 550 gems already count as enough.
  if (wasShown || !HomePopups::MaySell() ||
      GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::HardCurrency) >= enoughGems)
    co_return;
  std::vector<Ref<ShopItem>> packs;
  for (const char* id : {"hardCurrencyPack_TopStylist_001", "hardCurrencyPack_TopStylist_002"})
    if (ShopItem* pack = GameEntry::GetModule<ShopModule>().GetShopItemById(id);
        pack && !pack->Rewards().empty())
      packs.push_back(pack);
  // Returns before the mark is set, so a later call can still try.
  if (packs.empty()) co_return;
  // Set before the first wait: a second call during the half second returns at once. It stays set
  // even if the popup doesn't open.
  wasShown = true;
  HomePopups::CountSale();
  {
    // Holds touches only within these braces, so they are free again before the popup opens.
    const TouchLock lock("TopStylist special popup");
    co_await Seconds(untilHome);
  }
  const Ref<TopStylistSpecialOfferPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<TopStylistSpecialOfferPopup>(
          "ui/top_stylist/TopStylistSpecialOfferPopup");
  if (popup) popup->Show(packs);
}

/*
 * Asks her to confirm a purchase and hands the answer to the caller, who does the buying. Ask
 * opens the panel, fills it from the item and waits for the inherited answer_. The buy button
 * answers true through Agree; the close button and the back button both go through Leave, which a
 * derived panel can override.
 */
#include "game/shop/panel/shop_confirm_purchase_pop.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/shop/items/shop_item.h"
#include "game/shop/panel/purchase_button_view.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ShopConfirmPurchasePop)

Task<bool> ShopConfirmPurchasePop::Ask(Ref<ShopItem> item, std::string panel) {
  const Ref<ShopConfirmPurchasePop> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ShopConfirmPurchasePop>(std::move(panel));
  // A panel that doesn't open counts as a no.
  if (!popup) co_return false;
  popup->Show(*item);
  const bool isSure = co_await popup->answer_.Task();
  co_return isSure;
}

void ShopConfirmPurchasePop::OnCreated() {
  closeButton->onClick.Add<&ShopConfirmPurchasePop::Leave>(this);
  buy->Button().onClick.Add<&ShopConfirmPurchasePop::Agree>(this);
}

void ShopConfirmPurchasePop::Agree() {
  popupResult = "Buy_button";
  Answer(true);
}

bool ShopConfirmPurchasePop::OnBackButtonPress() {
  Leave();
  return true;
}

void ShopConfirmPurchasePop::Show(ShopItem& item) {
  // The item must have at least one reward; the first gives the name and the count.
  const GameReward& goods = *item.Rewards().front();
  picture->LoadSprite(item.GetIcon());
  title->SetText(goods.Name());
  count->SetText(NumberText(goods.Count()));
  buy->SetPurchase(item);
}

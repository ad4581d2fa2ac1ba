/*
 * Shows one gift and switches between its button and a countdown. Follow looks at the gift once a
 * second while the card is enabled, so the button returns by itself when the time is up. A tap
 * runs Take, which sells the gift through ShopSale.
 */
#include "game/shop/panel/shop_gift_card.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/common/rewarded_video/rv_strategy_ui_helper.h"
#include "game/core/start/game_entry.h"
#include "game/shop/panel/shop_counter.h"
#include "game/shop/panel/shop_sale.h"
#include "game/shop/shop_module.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ShopGiftCard)

void ShopGiftCard::OnCreated() {
  // Null if the item is of another kind; the card then hides and Follow ends at once.
  gift_ = dynamic_cast<ShopItemGiftCard*>(GameEntry::GetModule<ShopModule>().GetShopItemById(gift));
  Owner()->SetActive(bool(gift_));
  take->onClick.Add(this, [this] { Take().Forget(); });
}

Routine ShopGiftCard::Follow() {
  while (gift_) {
    Refresh();
    co_await Seconds(1);
  }
}

void ShopGiftCard::Refresh() {
  const bool isReady = gift_->IsReady();
  take->Owner()->SetActive(isReady);
  clock->SetActive(!isReady);
  if (!isReady) clock->GetInChildren<GameTimeText>()->SetCountDown(gift_->NextTime());
}

Task<> ShopGiftCard::Take() {
  if (!gift_->CanPay())
    co_return take->Owner()->Get<RvStrategyUIHelper>()->TryToShowRv("", {});  // it says why not
  // A second tap during a sale finds true here and leaves.
  if (std::exchange(isTaking_, true)) co_return;
  ShopSale::Present openBox;  // the free one jumps out of its card; that for a video flies
  if (gift_->PurchaseType() == EPurchaseType::Free)
    openBox = [box = icon](RewardList gift) { return ShopSale::OpenGift(std::move(gift), box); };
  const Task<bool> sale = ShopSale::Sell(gift_, ShopCounter::VisitAt(*this), openBox);
  // Refreshed before the wait as well, so the card needn't stay as it was until the sale is over.
  Refresh();
  co_await sale;
  isTaking_ = false;
}

#include "game/shop/panel/shop_gift_card.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/shop/panel/shop_sale.h"
#include "game/shop/shop_module.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ShopGiftCard)

void ShopGiftCard::OnCreated() {
  free->onClick.Add(this, [this] { Take().Forget(); });
}

Routine ShopGiftCard::Follow() {
  for (;;) {
    Refresh();
    co_await Seconds(1);
  }
}

void ShopGiftCard::Refresh() {
  const ShopItemGiftCard& gift = *GameEntry::ShopModule().FreeGiftCard();
  const bool isReady = gift.IsReady();
  free->Owner()->SetActive(isReady);
  clock->SetActive(!isReady);
  if (!isReady) clock->GetInChildren<GameTimeText>()->SetCountDown(gift.NextTime());
}

Task<> ShopGiftCard::Take() {
  if (std::exchange(isTaking_, true)) co_return;
  const Task<bool> sale = ShopSale::Sell(GameEntry::ShopModule().FreeGiftCard());
  Refresh();
  co_await sale;
  isTaking_ = false;
}

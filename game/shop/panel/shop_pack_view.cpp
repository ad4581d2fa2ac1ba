/*
 * Shows a pack as a full page with its scenery, goods, discount and, where possible, a preview to
 * try on. Show sets the page up for an item and puts clock and lock away; after it the caller may
 * use ShowTime or ShowLock, as OfferCarousel does. Several parts are tested before use, so layouts
 * may do without them.
 */
#include "game/shop/panel/shop_pack_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/dress_shops.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/services/store_prices.h"
#include "game/shop/items/shop_item.h"
#include "game/shop/panel/purchase_button_view.h"
#include "game/shop/preview/shop_pack_preview.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/progress_loading.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/ui_grey.h"

REGISTER_TYPE(ShopPackView)

static std::string CollectionNameOf(const ShopItem& item) {
  const std::vector<std::string> collections = DressShops::CollectionsOf(item.Rewards());
  // If the goods belong to several collections, the first one gives the name.
  return collections.empty()
             ? ""
             : GameEntry::GetModule<GamePropManager>().GetItemConfig(collections.front())->GetName();
}

void ShopPackView::OnCreated() {
  ShopSellView::OnCreated();
  if (!tryOn) return;
  tryOn->onClick.Add(this, [this] {
    if (IsSelling()) return;
    // Show starts fetching the preview, but she may tap before it has arrived; then she gets a tip
    // instead.
    if (!ShopPackPreview::IsHere(item_->PackID()))
      return NormalTipsControl::Instance().EnqueueMessage(
          GameTipInfoData::FromTextKey("txt_Addressable_Tooltip_002"));
    isTried_ = true;
    if (onTry) onTry();
    ShopPackPreview::Show(item_->Rewards()).Forget();
  });
}

void ShopPackView::Show(ShopItem& item) {
  ShopSellView::Show(item);
  const ShopItemConfig& config = item.Config();
  place->Show(config.bgRes);
  person->Show(config.icon);
  if (collection) collection->SetText(CollectionNameOf(item));
  if (title) title->SetText(GameMultilingualModule::GetLocalizationText(config.title));
  if (story) story->SetText(config.extraBadge.RibbonText());
  const RewardList& goods = item.Rewards();
  while (plates->Children().size() < goods.size()) Instantiate(plate, plates.Get());
  // Plates are added when they run short and otherwise hidden: a page that had five goods and now
  // has three keeps five plates and hides two.
  for (std::size_t i = 0; i < plates->Children().size(); ++i) {
    SceneObject& cell = *plates->Children()[i];
    cell.SetActive(i < goods.size());
    if (i < goods.size()) cell.Get<GameRewardItemView>()->InitUI(goods[i]);
  }
  // Follows the loop above so that new plates are greyed too. It also runs for packs she can buy,
  // since the page may still be grey from the one before.
  for (Graphic* part : plates->GetAllInChildren<Graphic>()) UIGrey::SetUIGrey(part, !item.CanBuy());

  const float share = config.extraBadge.discount;
  if (seal) seal->SetActive(share > 0);
  if (discount) discount->SetText(config.extraBadge.DiscountText());
  // The old price is today's times 1 / (1 - share): a share of 0.5 gives a factor of 2, and 0.75
  // gives 4. The share must stay below 1, where the divisor would be zero.
  if (oldPrice) oldPrice->SetText(share > 0 ? StorePrices::Text(item.IapId(), 1 / (1 - share)) : "");
  if (lock) lock->SetActive(false);
  if (tryOn) tryOn->Owner()->SetActive(ShopPackPreview::CanShow(goods));
  // Reads what the line above has just set, so nothing is fetched for goods that can't be
  // previewed.
  if (tryOn && tryOn->Owner()->IsActiveSelf())
    ProgressUtil::InitProgressLoading(tryOn->Owner()->Find("icon"),
                                      ShopPackPreview::Fetch(item.PackID(), goods));
  clock->SetActive(false);
}

void ShopPackView::ShowTime(DateTime end, std::function<void()> onEnd) {
  clock->SetActive(true);
  GameTimeText& time = *clock->GetInChildren<GameTimeText>(true);
  // Assigned, not added: on a page that is used again, the handler of the former offer is dropped.
  time.OnTimeEndAction = std::move(onEnd);
  time.SetCountDown(end);
}

// To be called after Show, which would hide the lock again.
void ShopPackView::ShowLock(int level) {
  lock->SetActive(true);
  lockText->SetText(GameMultilingualModule::GetLocalizationText("txt_Shop_OpensAt", level));
  buy->Owner()->SetActive(false);
  clock->SetActive(false);
}

/*
 * Sells one row of an offer in a popup of its own and reports whether she bought it. Show opens
 * and fills the panel, then waits on answer_. Closing, the back button, the end of the sale and a
 * finished purchase all come to Leave, which answers with isBought_.
 */
#include "game/events/collection_offers/page_offer_single_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/collection_offers/offer_page_view.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(PageOfferSinglePopup)

Task<bool> PageOfferSinglePopup::Show(PageOfferModule& offer, const PageOfferConfig& row,
                                      std::string source) {
  const auto popup = co_await GameEntry::GetModule<UIManager>().OpenUI<PageOfferSinglePopup>(
      std::string(offer.PageForm().singlePopup));
  if (!popup) co_return false;
  popup->offer_ = &offer;
  popup->popupOpenType = AnalyticsKey::GetOpenType(source == "auto");
  popup->saleView->Show(offer, row, true);
  if (popup->titleText) popup->titleText->SetText(GameMultilingualModule::GetLocalizationText(row.TitleKey));
  popup->girlImage->Show(row.GirlSprite);
  co_return co_await popup->answer_.Task();
}

void PageOfferSinglePopup::OnCreated() {
  closeButton->onClick.Add<&PageOfferSinglePopup::Leave>(this);
  if (maskCloseButton) maskCloseButton->onClick.Add<&PageOfferSinglePopup::Leave>(this);
  saleView->onBuy = [this] { Buy().Forget(); };
  saleView->onTry = [this] { popupResult = "try it"; };
  // When the time runs out during a purchase, isOver_ remembers it, and Buy closes the popup
  // afterwards.
  saleView->onEnd = [this] {
    isOver_ = true;
    if (!isSelling_) Leave();
  };
}

Task<> PageOfferSinglePopup::Buy() {
  ShopItem* const pack = offer_->PackOf(saleView->Row());
  // The exchange comes last: a tap refused for another reason must not leave isSelling_ set, or
  // onEnd would no longer close the popup.
  if (!pack || isBought_ || std::exchange(isSelling_, true)) co_return;
  const Ref<PageOfferSinglePopup> self = this;
  const RewardList goods =
      offer_->Buy(*pack, {&saleView->Row()}, {.source = popupOpenType, .isTried = saleView->IsTried()});
  isBought_ = !goods.empty();
  if (isBought_) {
    SetResult("buy");
    co_await saleView->LetFly(goods).Ended();
    // The popup may have gone during the flight, so no member is touched before this check.
    if (!self || IsDying()) co_return;
  }
  isSelling_ = false;
  if (isBought_ || isOver_) Leave();
}

bool PageOfferSinglePopup::OnBackButtonPress() {
  Leave();
  return true;
}

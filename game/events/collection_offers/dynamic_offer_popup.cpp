// DynamicOfferPopup: somebody stands in the middle of the occasion. What it needs hangs from a golden rail below her.
#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/collection_offers/dynamic_offer.h"
#include "game/events/collection_offers/pick_offer_popup.h"
#include "game/items/catalogue/prop_tables.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/services/analytics/shop_events.h"
#include "game/shop/items/shop_item.h"
#include "game/shop/preview/try_on_button.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

// The base drives the choosing; this class supplies the look, the price and the sale. The price
// comes from the store pack that fits the number of pieces.
class DynamicOfferPopup : public PickOfferPopup {
 public:
  Ref<QzButton> m_IAPButton;
  Ref<Text> m_CollectionName;
  Ref<LoadablePicture> person;
  COMPONENT(PickOfferPopup, m_IAPButton, m_CollectionName, person)

 protected:
  QzButton& BuyButton() const override { return *m_IAPButton; }
  void ShowOffer(const PickOffer& offer) override {
    // A visit from a tapped piece is reported as a button click; other sources pass unchanged.
    AnalyticsShop::SendShopEnter(popupName, source_ == "Dress_click" ? "button_click" : source_);
    m_LoadableImage->Show(offer.Row().BgImage);
    // Her picture is found by name: a background "ball" needs a second picture "ball_her".
    person->Show(offer.Row().BgImage + "_her");
    m_CollectionName->SetText(
        GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(offer.Row().CollectionID)->GetName());
  }
  bool ShowPriceOf(const Ids& packIds) override {
    // Only the number of chosen pieces matters. When no pack sells that many, the old label stays
    // and false goes back to the base.
    const ShopItem* pack = GameEntry::GetModule<DynamicOfferModule>().PackFor(packIds.size());
    if (pack) m_IAPButton->Owner()->Find("label")->Get<Text>()->SetText(pack->GetPriceDisplay());
    return pack;
  }
  std::string TextFor(bool hasPrice) const override {
    return hasPrice ? "txt_DynamicOffer_SelectItem" : "txt_DynamicOffer_Info_002";
  }
  // Buy returns with the pieces already given, or with an empty list, so there is nothing to
  // await. The source and the try-on state travel with the visit into the report.
  Task<RewardList> Sell(Ids packIds) override {
    co_return GameEntry::GetModule<DynamicOfferModule>().Buy(
        packIds, {.source = source_, .isTried = m_ButtonDressTry->IsTried()});
  }
};
REGISTER_TYPE(DynamicOfferPopup)

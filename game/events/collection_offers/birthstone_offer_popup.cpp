// BirthstoneOfferPopup: she sits in the stone of the month and wears what is made of it.
#include "engine/base/type_info.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/no_enough.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/events/collection_offers/birthstone_offer.h"
#include "game/events/collection_offers/pick_offer_popup.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/preview/try_on_button.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

class BirthstoneOfferPopup : public PickOfferPopup {
 public:
  Ref<QzButton> purchaseButton;
  Ref<Text> m_TextPrice, m_TextTitle, m_BirthstoneName, m_TestPriceFormula;
  Ref<Image> cut, velvet;
  Color color, tooDearColor;  // of the price
  COMPONENT(PickOfferPopup, purchaseButton, m_TextPrice, m_TextTitle, m_BirthstoneName, m_TestPriceFormula,
            cut, velvet, color, tooDearColor)

 protected:
  // The base sets itself up first; then the popup listens for changes of her gems.
  void OnCreated() override;
  QzButton& BuyButton() const override { return *purchaseButton; }
  void ShowOffer(const PickOffer& offer) override;
  bool ShowPriceOf(const Ids& packIds) override;
  std::string TextFor(bool hasPrice) const override {
    return hasPrice ? "txt_BirthstoneOffer_SelectItem" : "txt_BirthstoneOffer_Info_002";
  }
  Task<RewardList> Sell(Ids packIds) override;
};
REGISTER_TYPE(BirthstoneOfferPopup)

static BirthstoneOfferModule& Offer() { return GameEntry::GetModule<BirthstoneOfferModule>(); }

void BirthstoneOfferPopup::OnCreated() {
  PickOfferPopup::OnCreated();
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory category, const std::string&, int) {
        // Gems can come or go while the popup is open, and the colour of the price depends on
        // them. With the button hidden there is no price to renew.
        if (category == PropCategory::HardCurrency && purchaseButton->Owner()->IsActiveSelf()) ShowPrice();
      });
}

// Each channel p becomes p * (0.48 + 0.39p): 1 gives 0.87, 0.5 gives about 0.34, and 0 stays 0.
// Weak channels lose a larger share than strong ones, so the hue grows richer as it darkens.
static Color VelvetOf(Color stone) {  // deeper than the stone that lies in it
  const auto deepen = [](float part) { return part * (0.48f + 0.39f * part); };
  return {deepen(stone.r), deepen(stone.g), deepen(stone.b)};
}

void BirthstoneOfferPopup::ShowOffer(const PickOffer& offer) {
  // The cast holds because the module's AllRows fills the offer's table with BirthstoneOfferConfig
  // rows alone.
  const auto& row = static_cast<const BirthstoneOfferConfig&>(offer.Row());
  m_LoadableImage->Show(row.BgImage);
  m_TextTitle->SetText(GameMultilingualModule::GetLocalizationText("txt_BirthstoneOffer_Info_001"));
  m_BirthstoneName->SetText(GameMultilingualModule::GetLocalizationText(row.BirthstoneName));
  // A colour that can't be parsed leaves the cut and the velvet as they were.
  if (Color stone; Color::Parse(row.BgColor, stone)) {
    cut->color = stone;
    velvet->color = VelvetOf(stone);
  }
}

static std::string FormulaOf(const std::vector<std::string>& packIds) {  // "100 + 0 + 250"
  std::string formula;
  // Each id is priced alone by CostOf, so a bought jewel shows as 0 and the parts add up to the
  // price above them.
  for (const std::string& packId : packIds)
    formula += (formula.empty() ? "" : " + ") + std::to_string(Offer().CostOf({packId}).count);
  return formula;
}

// True even for a cost of 0: a gem price can be worked out for whatever she picks, unlike a store
// pack.
bool BirthstoneOfferPopup::ShowPriceOf(const Ids& packIds) {
  const Price cost = Offer().CostOf(packIds);
  m_TextPrice->SetText(NumberText(cost.count));
  m_TextPrice->color = cost.CanPay() ? color : tooDearColor;
  m_TestPriceFormula->Owner()->SetActive(BirthstoneOfferModule::isPriceShown);
  m_TestPriceFormula->SetText(FormulaOf(packIds));
  return true;
}

Task<RewardList> BirthstoneOfferPopup::Sell(Ids packIds) {
  const Ref<BirthstoneOfferPopup> self = this;
  const bool hasEnough = co_await NoEnough::Cover({Offer().CostOf(packIds)});
  // The popup may have gone while she was getting gems, so self is tested before IsDying() touches
  // the object. Buy works out the cost again and takes the payment itself.
  if (!hasEnough || !self || IsDying()) co_return {};
  co_return Offer().Buy(packIds, m_ButtonDressTry->IsTried());
}

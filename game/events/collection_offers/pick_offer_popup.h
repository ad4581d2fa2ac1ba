// PickOfferPopup: what an offer has, and the price of what she has chosen of it. She may try it all on: what she keeps on is chosen
// when she comes back.
#pragma once
#include <string>
#include <vector>

#include "game/events/collection_offers/pick_offer.h"
#include "game/ui/panels/ui_panel.h"

class LoadablePicture;
class OfferPieceView;
class QzButton;
class Text;
class TryOnButton;

class PickOfferPopup : public AnsweredPanel<bool> {
 public:
  using Ids = std::vector<std::string>;

  Ref<SceneObject> m_TextTime, items, m_IAPDisable;
  Ref<LoadablePicture> m_LoadableImage;
  Ref<Text> m_TextTip;
  Ref<QzButton> closeBtn, maskBtn;
  Ref<TryOnButton> m_ButtonDressTry;

  static Task<> Show(PickOfferModule& offer, std::string source);  // ends when it is closed
  COMPONENT(UIPanel, m_TextTime, items, m_IAPDisable, m_LoadableImage, m_TextTip, closeBtn, maskBtn,
            m_ButtonDressTry)

 protected:
  // ---- what each offer answers
  virtual QzButton& BuyButton() const = 0;
  virtual void ShowOffer(const PickOffer& offer) = 0;  // its name, its place, its colours
  virtual bool ShowPriceOf(const Ids& packIds) = 0;    // false: they have none
  virtual std::string TextFor(
      bool hasPrice) const = 0;                    // its key; with a price it tells how many pieces are left
  virtual Task<RewardList> Sell(Ids packIds) = 0;  // they are hers then; empty: she hasn't bought them

  void OnCreated() override;
  bool OnBackButtonPress() override;
  void ShowPrice();  // of what she has chosen

  std::string source_;  // what led her here, in analytics

 private:
  void Fill(PickOfferModule& offer, const std::string& source);
  void Choose(const Ids& dressIds);
  Ids Chosen() const;
  Task<> Buy();
  void Leave();

  PickOfferModule* offer_ = nullptr;
  std::vector<Ref<OfferPieceView>> pieces_;
  bool isSelling_ = false, isOver_ = false;
};

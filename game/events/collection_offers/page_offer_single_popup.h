// PageOfferSinglePopup: one page of an offer by itself, also when she taps its goods while she dresses somebody.
#pragma once
#include <string>

#include "game/events/collection_offers/page_offer.h"
#include "game/ui/panels/ui_panel.h"

class LoadablePicture;
class OfferPageView;
class QzButton;
class Text;

class PageOfferSinglePopup : public AnsweredPanel<bool> {
 public:
  Ref<OfferPageView> saleView;
  Ref<LoadablePicture> girlImage;
  Ref<Text> titleText;                         // may be missing
  Ref<QzButton> closeButton, maskCloseButton;  // the second may be missing

  // Ends when it is closed. True: she has bought it.
  static Task<bool> Show(PageOfferModule& offer, const PageOfferConfig& row, std::string source);
  COMPONENT(UIPanel, saleView, girlImage, titleText, closeButton, maskCloseButton)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Buy();
  void Leave() { Answer(isBought_); }

  PageOfferModule* offer_ = nullptr;
  bool isSelling_ = false, isBought_ = false, isOver_ = false;
};

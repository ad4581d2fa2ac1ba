// PageOfferPopup: all pages of an offer. She turns them; who stands in them fades from one to the next. Each can be bought by itself, or
// all together for less.
#pragma once
#include <string>
#include <vector>

#include "game/events/collection_offers/page_offer.h"
#include "game/ui/panels/ui_panel.h"

class DotNavigationView;
class LoadablePicture;
class OfferPageView;
class QzButton;
class ScrollView;
class Text;
class UIPaginationScrollView;

class PageOfferPopup : public AnsweredPanel<PageOfferModule::Rows> {
 public:
  std::string page;  // template of one
  Ref<ScrollView> scrollRect;
  Ref<SceneObject> pages, all, _discountGO;
  Ref<LoadablePicture> girlImage, backImage;
  Ref<DotNavigationView> dotNavigationView;
  Ref<QzButton> closeButton, purchaseAllButton;
  Ref<Text> label, _originPrice, _discountPrice;  // label: the price of all

  // Ends when it is closed, with what is still to be offered: a single page gets a popup of its own.
  static Task<PageOfferModule::Rows> Show(PageOfferModule& offer, PageOfferModule::Rows rows,
                                          std::string source);
  COMPONENT(UIPanel, page, scrollRect, pages, all, _discountGO, girlImage, backImage, dotNavigationView,
            closeButton, purchaseAllButton, label, _originPrice, _discountPrice)

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  bool OnBackButtonPress() override;

 private:
  void AddPage(const PageOfferConfig& row);
  Task<> GlideBy();  // from the last page to the first
  void ShowPerson(int page);
  void ShowPriceOfAll();
  Task<> Buy(Ref<OfferPageView> view);
  Task<> BuyAll();
  Task<> Leave(Ref<OfferPageView> view, RewardList goods);  // a page that is hers now
  Task<> CloseGap(Ref<SceneObject> page);
  void EndSale();
  PageOfferModule::Rows Rows() const;
  void Close();
  UIPaginationScrollView& Turning() const;

  PageOfferModule* offer_ = nullptr;
  std::vector<Ref<OfferPageView>> views_;
  int shownPage_ = -1, pagesGone_ = 0;  // the second one while all leave
  bool isSelling_ = false, isOver_ = false, isClosingGap_ = false;
};

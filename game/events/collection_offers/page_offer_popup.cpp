/*
 * Shows several pages side by side, sells them singly or all together, and answers with the rows
 * that are to be shown next. Show builds the pages and waits for that answer, which comes from
 * Buy, BuyAll or Close. isSelling_ is held from the tap until the bought page has left, and
 * meanwhile closing and the end of the sale have to wait. Many steps are coroutines, so after each
 * wait they check that the popup still lives.
 */
#include "game/events/collection_offers/page_offer_popup.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/core/analytics/analytics_key.h"
#include "game/events/collection_offers/offer_page_view.h"
#include "game/services/store_prices.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/scrolling/dot_navigation_view.h"
#include "game/ui/scrolling/ui_pagination_scroll_view.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(PageOfferPopup)

Task<PageOfferModule::Rows> PageOfferPopup::Show(PageOfferModule& offer, PageOfferModule::Rows rows,
                                                 std::string source) {
  const auto popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<PageOfferPopup>(std::string(offer.PageForm().popup));
  if (!popup) co_return {};
  if (!offer.IsActive()) {  // it has ended while this was loading
    popup->ClosePanel();
    co_return {};
  }
  // AddPage and ShowPriceOfAll use offer_, so it is set before them.
  popup->offer_ = &offer;
  popup->popupOpenType = AnalyticsKey::GetOpenType(source == "auto");
  popup->popupName = Format("{0}_{1:00}", offer.PageForm().purchaseReport, rows.size());
  for (const PageOfferConfig* row : rows) popup->AddPage(*row);
  popup->dotNavigationView->SetCount(int(rows.size()));
  popup->ShowPriceOfAll();
  popup->GlideBy().Forget();
  co_return co_await popup->answer_.Task();
}

void PageOfferPopup::OnCreated() {
  closeButton->onClick.Add<&PageOfferPopup::Close>(this);
  purchaseAllButton->onClick.Add(this, [this] { BuyAll().Forget(); });
}

UIPaginationScrollView& PageOfferPopup::Turning() const {
  return *scrollRect->Owner()->Get<UIPaginationScrollView>();
}

void PageOfferPopup::AddPage(const PageOfferConfig& row) {
  const Ref<OfferPageView> view = Instantiate(page, pages.Get())->Get<OfferPageView>();
  // The callbacks are set before Show, which starts the countdown that calls onEnd.
  view->onBuy = [this, own = view.Get()] { Buy(own).Forget(); };
  view->onTry = [this] { popupResult = "try it"; };
  view->onEnd = [this] { EndSale(); };
  view->Show(*offer_, row);
  views_.push_back(view);
}

// Made from the pages still there, so a page that has left is neither paid for again nor returned.
PageOfferModule::Rows PageOfferPopup::Rows() const {
  PageOfferModule::Rows rows;
  for (const Ref<OfferPageView>& view : views_) rows.push_back(&view->Row());
  return rows;
}

// ---- pages

Task<> PageOfferPopup::GlideBy() {
  const Ref<PageOfferPopup> self = this;
  const int last = int(views_.size()) - 1;
  // Begins at the far end and glides back to the first page, 0.4 seconds for each page: three
  // pages take 1.2 seconds. The wait below has the same length, so turning by hand comes back when
  // the glide is over.
  Turning().SetEnabled(false);  // it would pull back
  ShowPerson(last);
  co_await Frames(1);
  if (!self || IsDying()) co_return;
  scrollRect->SetHorizontalPosition(1);
  co_await Seconds(0.8f);
  if (!self || IsDying()) co_return;
  Tween::Value(Owner(), 1, 0, 0.4f * float(views_.size()), [this](float place) {
    scrollRect->SetHorizontalPosition(place);
  }).Easing(Ease::CubicInOut);
  co_await Seconds(0.4f * float(views_.size()));
  if (!self || IsDying()) co_return;
  Turning().ScrollTo(0);
  Turning().SetEnabled(true);
}

void PageOfferPopup::OnUpdate() {
  UIPanel::OnUpdate();
  // Without this, size() - 1 would wrap around to a huge number once the last page is gone.
  if (views_.empty()) return;
  const float place = Clamp01(scrollRect->Position().x) * float(views_.size() - 1);
  // Three pages scrolled halfway give 0.5 * 2 = 1, the middle one. BuyAll leaves the number of
  // dots as it was, so pagesGone_ moves the mark on by the pages that have left.
  dotNavigationView->SetSelected(std::round(place) + float(pagesGone_));
  if (!scrollRect->IsDragging() && !isClosingGap_) ShowPerson(int(std::round(place)));
}

// Who was there fades, who comes takes her place.
void PageOfferPopup::ShowPerson(int page) {
  page = std::clamp(page, 0, int(views_.size()) - 1);
  if (std::exchange(shownPage_, page) == page) return;
  // After the swap girlImage is the picture that was behind, ready for the new sprite, and
  // backImage holds whoever is fading. Older fades of both are cancelled, or they would go on
  // changing the same alpha.
  std::swap(girlImage, backImage);
  girlImage->Owner()->SetActive(true);
  girlImage->Show(views_[std::size_t(page)]->Row().GirlSprite);
  for (const Ref<LoadablePicture>& image : {girlImage, backImage}) Tween::CancelAll(image->Owner());
  girlImage->Owner()->GetOrAdd<CanvasGroup>()->alpha = 0;
  Tween::Fade(girlImage->Owner(), 1, 0.15f);
  Tween::Fade(backImage->Owner(), 0, 0.3f);
}

// ---- what she buys

void PageOfferPopup::ShowPriceOfAll() {
  const ShopItem* pack = offer_->PackOfAll(views_.size());
  all->SetActive(pack);
  if (!pack) return;
  double single = 0;
  for (const PageOfferConfig* row : Rows())
    if (const ShopItem* one = offer_->PackOf(*row)) single += StorePrices::Amount(one->IapId());
  const double together = StorePrices::Amount(pack->IapId());
  // Asking for more than 0 also keeps the divisions below from dividing by zero. Pages worth 10
  // together and a bundle at 7.5 give a factor of 1.33 for the old price and "25%" off; int drops
  // any fraction of a percent.
  const bool isCheaper = together > 0 && single > together;
  label->SetText(pack->GetPriceDisplay());
  _originPrice->Owner()->SetActive(isCheaper);
  _discountGO->SetActive(isCheaper);
  if (!isCheaper) return;
  _originPrice->SetText(StorePrices::Text(pack->IapId(), single / together));
  _discountPrice->SetText(Format("{0}%", int((1 - together / single) * 100)));
}

Task<> PageOfferPopup::Buy(Ref<OfferPageView> view) {
  ShopItem* const pack = offer_->PackOf(view->Row());
  // The pack is checked first, so a missing one doesn't leave isSelling_ set. A second tap during
  // a purchase ends here.
  if (!pack || std::exchange(isSelling_, true)) co_return;
  const Ref<PageOfferPopup> self = this;
  const RewardList goods =
      offer_->Buy(*pack, {&view->Row()}, {.source = popupOpenType, .isTried = view->IsTried()}, true);
  if (!goods.empty()) {
    SetResult("buy");
    co_await Leave(view, goods);
    if (!self || IsDying()) co_return;
    // With one page left the popup answers with it, and Open shows it alone; if the sale ended
    // meanwhile, it answers with none. isSelling_ stays set, so Close can't answer a second time.
    if (views_.size() < 2) co_return Answer(isOver_ ? PageOfferModule::Rows() : Rows());
    dotNavigationView->SetCount(int(views_.size()));
    ShowPriceOfAll();
  }
  isSelling_ = false;
  // EndSale only made a note while the purchase ran; the closing is made up for here.
  if (isOver_) Close();
}

Task<> PageOfferPopup::BuyAll() {
  ShopItem* const pack = offer_->PackOfAll(views_.size());
  if (!pack || std::exchange(isSelling_, true)) co_return;
  const Ref<PageOfferPopup> self = this;
  const bool isTried = std::ranges::any_of(views_, &OfferPageView::IsTried);
  const RewardList goods = offer_->Buy(*pack, Rows(), {.source = popupOpenType, .isTried = isTried});
  // The purchase failed: the pages stay and can be bought again, unless the sale has ended in the
  // meantime.
  if (goods.empty()) {
    isSelling_ = false;
    if (isOver_) Close();
    co_return;
  }
  popupResult = "buy all";
  Turning().ScrollTo(0);
  Tween::Fade(all.Get(), 0, 0.25f);
  // Leave takes its page out of views_, so the next one is at the front each time.
  while (!views_.empty()) {
    co_await Leave(views_.front(), goods);
    if (!self || IsDying()) co_return;
    ++pagesGone_;
  }
  Answer({});
}

Task<> PageOfferPopup::Leave(Ref<OfferPageView> view, RewardList goods) {
  const Ref<PageOfferPopup> self = this;
  co_await view->LetFly(goods).Ended();
  if (!self || IsDying() || !view) co_return;
  const Ref<SceneObject> page = view->Owner();
  page->Get<Animator>()->Play("ShopOfferPopup01close");
  Tween::Fade(girlImage->Owner(), 0, 0.3f);
  co_await Seconds(0.45f);
  if (!self || IsDying()) co_return;
  co_await CloseGap(page);
  if (!self || IsDying()) co_return;
  // The page stays in views_ until its gap has closed, since OnUpdate reckons with their number.
  std::erase(views_, view);
  // Another page may now have the number that was shown last. Without the reset ShowPerson would
  // take it for the same one and leave the picture faded out.
  shownPage_ = -1;
  Turning().ScrollTo(std::min(Turning().Index(), int(views_.size()) - 1));
}

// Its neighbours come together where it was. Of the two spaces beside it one goes as well: until it is gone, the row begins earlier.
Task<> PageOfferPopup::CloseGap(Ref<SceneObject> page) {
  const Ref<PageOfferPopup> self = this;
  const Ref<LayoutElement> place = page->Get<LayoutElement>();
  const Ref<HorizontalLayout> row = pages->Get<HorizontalLayout>();
  const float width = place->preferredWidth, edge = row->padding.left;
  constexpr float seconds = 0.2f;
  isClosingGap_ = true;
  Turning().SetEnabled(false);  // it would turn to another page
  // With a padding of 20 and a spacing of 40 the padding ends at -20. The next page then stands at
  // -20 + 0 + 40 = 20, just where it will be once the empty page is destroyed and the padding is
  // 20 again, so nothing jumps.
  Tween::Value(page.Get(), 1, 0, seconds, [=](float rest) {
    place->preferredWidth = width * rest;
    row->padding.left = edge - row->spacing * (1 - rest);
  }).Easing(Ease::QuadInOut);
  co_await Seconds(seconds);
  if (!self || IsDying()) co_return;
  if (page) page->Destroy();
  row->padding.left = edge;
  Turning().SetEnabled(true);
  isClosingGap_ = false;
}

// ---- its end

void PageOfferPopup::EndSale() {
  // Comes from a page's countdown. During a purchase it is only noted, so that the bought goods
  // can still fly home.
  isOver_ = true;
  if (!isSelling_) Close();
}

void PageOfferPopup::Close() {
  if (!isSelling_) Answer({});
}

bool PageOfferPopup::OnBackButtonPress() {
  Close();
  // True even if a purchase keeps the popup open and Close did nothing.
  return true;
}

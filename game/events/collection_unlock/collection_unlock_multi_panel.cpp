/*
 * Runs the popup that sells several collections side by side. Show builds a window for each, and
 * OnPage keeps the dots, the countdown and the wearer in step with the one in view. Buy sells one
 * window and closes it, BuyAll sells all that are left, and isSelling_ lets only one sale run at a
 * time. The popup's answer is the list of collections still to be offered: empty when she leaves
 * or buys everything, one id when a single window remains.
 */
#include "game/events/collection_unlock/collection_unlock_multi_panel.h"

#include <algorithm>
#include <cmath>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/no_enough.h"
#include "game/core/start/game_entry.h"
#include "game/events/collection_unlock/collection_sale.h"
#include "game/events/collection_unlock/collection_unlock.h"
#include "game/events/collection_unlock/collection_unlock_panel.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/scrolling/dot_navigation_view.h"
#include "game/ui/scrolling/scroll_rect_page.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(CollectionUnlockMultiPanel)

Task<std::vector<std::string>> CollectionUnlockMultiPanel::Show(std::string path,
                                                                std::vector<std::string> collections,
                                                                std::string openType) {
  const auto popup = co_await GameEntry::GetModule<UIManager>().OpenUI<CollectionUnlockMultiPanel>(path);
  if (!popup) co_return {};
  popup->popupOpenType = openType;
  if (popup->IsRest()) popup->popupName = Format("followup_collection_purchase_{0}", collections.size());
  // The windows must stand before the calls below, since page count, price and stroll are all
  // taken from them.
  for (const std::string& id : collections) popup->AddWindow(id);
  popup->_page->SetPageCount(int(collections.size()));
  popup->ShowPriceOfAll();
  popup->StrollIn().Forget();
  co_return co_await popup->answer_.Task();
}

void CollectionUnlockMultiPanel::OnCreated() {
  closeButton->onClick.Add<&CollectionUnlockMultiPanel::Leave>(this);
  _buyAllButton->onClick.Add(this, [this] { BuyAll().Forget(); });
  _page->OnMoveEndAction.Add<&CollectionUnlockMultiPanel::OnPage>(this);
  // The end of a drag and the end of a move can both report the same page. OnPage ignores the
  // repetition.
  _page->OnDragEndAction.Add(this, [this](int page, bool) { OnPage(page); });
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory category, const std::string&, int) {
        // The prices stay the same, but whether she can pay them may not, and that colours the
        // label.
        if (category == PropCategory::HardCurrency) ShowPriceOfAll();
      });
}

void CollectionUnlockMultiPanel::AddWindow(const std::string& collection) {
  const Ref<CollectionUnlockPanel> window =
      Instantiate<CollectionUnlockPanel>("ui/CollectionUnlock/CollectionItem", pages.Get());
  window->Show(collection);
  window->onBuy = [this, self = window.Get()] { Buy(self).Forget(); };
  window->onTry = [this] { popupResult = "try it"; };
  windows_.push_back(window);
}

// She sees at once that there is more than one.
Task<> CollectionUnlockMultiPanel::StrollIn() {
  // The popup can be destroyed during a wait. The Ref turns null then, so it is tested after each
  // co_await before any member is touched.
  const Ref<CollectionUnlockMultiPanel> self = this;
  const int last = int(windows_.size()) - 1;
  OnPage(last);
  co_await Frames(1);
  if (!self || IsDying()) co_return;
  _page->SetPage(last, false);
  co_await Seconds(0.8f);
  // The walk back to the first window is dropped if she has begun to buy, holds the street or has
  // moved to another page within the 0.8 seconds.
  if (!self || IsDying() || isSelling_ || _page->IsInHandle() || shownPage_ != last) co_return;
  _page->SetPage(0, true);
  OnPage(0);
}

void CollectionUnlockMultiPanel::OnPage(int page) {
  // Needs at least one window, otherwise the upper bound lies below the lower.
  page = std::clamp(page, 0, int(windows_.size()) - 1);
  // exchange stores the new page and returns the old one, so a page already shown isn't faded in
  // again.
  if (std::exchange(shownPage_, page) == page) return;
  ShowDots(page);
  const std::string& collection = windows_[std::size_t(page)]->Collection();
  if (!IsRest())
    _timeLimitGo->GetInChildren<GameTimeText>(true)->SetCountDown(
        GameEntry::GetModule<CollectionUnlockPopModule>().EndOf(collection));
  const std::string wearer = CollectionUnlockPopModule::ConfigOf(collection)->avatarPath;
  // A full change takes 0.3 seconds, and a quick swipe can ask for the next wearer sooner, so
  // running fades are stopped first.
  Tween::CancelAll(_avatar->Owner());
  // The picture is exchanged while it is invisible. The lambda keeps its own copy of the path, as
  // the local is gone by then.
  Tween::Fade(_avatar->Owner(), 0, 0.12f).OnDone([picture = _avatar, wearer] {
    picture->Show(wearer);
    Tween::Fade(picture->Owner(), 1, 0.18f);
  });
}

void CollectionUnlockMultiPanel::ShowDots(int page) {
  DotNavigationView& dots = *_dotRoot->GetOrAdd<DotNavigationView>();
  dots.SetCount(int(windows_.size()));
  dots.SetSelected(float(page));
}

std::vector<std::string> CollectionUnlockMultiPanel::Collections() const {
  std::vector<std::string> collections;
  for (const Ref<CollectionUnlockPanel>& window : windows_) collections.push_back(window->Collection());
  return collections;
}

void CollectionUnlockMultiPanel::ShowPriceOfAll() {
  const CollectionSale sale{.collections = Collections(), .isTogether = true};
  const Price price = sale.Cost();
  const int usual = sale.UsualCost();
  Text& label = *_buyAllButton->Owner()->Find("label")->Get<Text>();
  label.SetText(std::to_string(price.count));
  label.color = price.CanPay() ? color : tooDearColor;
  _originPriceText->SetText(std::to_string(usual));
  // Rounded to whole percents: 450 instead of 600 gems is 75, so 25% is saved. 299 instead of 300
  // rounds to 100, which leaves 0 and hides the badge. A usual cost of 0 is caught before the
  // division.
  const int saved = usual > 0 ? 100 - int(100 * float(price.count) / float(usual) + 0.5f) : 0;
  discountView->SetActive(saved > 0);
  _discountText->SetText(Format("{0}%", saved));
}

void CollectionUnlockMultiPanel::NoteResult(const char* result) {
  // Only the popup for a rest tells which button it was; the other gives the same result for both.
  SetResult(IsRest() ? result : "Buy_button");
}

Task<> CollectionUnlockMultiPanel::Buy(CollectionUnlockPanel* window) {
  // A second tap ends here while the first is still waiting.
  if (std::exchange(isSelling_, true)) co_return;
  const Ref<CollectionUnlockMultiPanel> self = this;
  // The sale copies the id, so it doesn't depend on the window during the wait.
  const CollectionSale sale{.collections = {window->Collection()},
                            .isRest = IsRest(),
                            .isAmongOthers = true,
                            .isTried = window->IsTried()};
  const bool hasEnough = co_await NoEnough::Cover({sale.Cost()});
  if (!self || IsDying()) co_return;
  RewardList pieces = hasEnough ? sale.Buy() : RewardList();
  if (!pieces.empty()) {
    // The pieces fly from their places in the window, so it can be closed only afterwards.
    co_await window->LetFly(std::move(pieces));
    if (!self || IsDying()) co_return;
    CloseWindow(window);
  }
  // Reached without a purchase too, so that she can try again or leave.
  isSelling_ = false;
}

void CollectionUnlockMultiPanel::CloseWindow(CollectionUnlockPanel* window) {
  std::erase(windows_, window);
  window->Owner()->Destroy();
  // What was bought may have left another one with nothing to complete.
  for (const Ref<CollectionUnlockPanel>& other : std::vector(windows_)) {
    if (!CollectionUnlockPopModule::MissingOf(other->Collection()).empty()) continue;
    std::erase(windows_, other);
    other->Owner()->Destroy();
  }
  // Of three windows one is sold and two go on as a street. Of two, the one left over is handed
  // back as the answer.
  if (windows_.size() < 2) {
    NoteResult("buy");
    return Answer(Collections());
  }
  // After the last of three is sold, page 2 no longer exists and page 1 is shown.
  const int page = std::clamp(shownPage_, 0, int(windows_.size()) - 1);
  // Forces OnPage to refresh: after the first window is sold the page is still 0, but another
  // collection stands there.
  shownPage_ = -1;
  _page->SetPageCount(int(windows_.size()));
  _page->SetPage(page, false);
  OnPage(page);
  ShowPriceOfAll();
}

Task<> CollectionUnlockMultiPanel::BuyAll() {
  if (std::exchange(isSelling_, true)) co_return;
  const Ref<CollectionUnlockMultiPanel> self = this;
  const CollectionSale sale{.collections = Collections(),
                            .isTogether = true,
                            .isRest = IsRest(),
                            .isTried = std::ranges::any_of(windows_, &CollectionUnlockPanel::IsTried)};
  const bool hasEnough = co_await NoEnough::Cover({sale.Cost()});
  if (!self || IsDying()) co_return;
  const RewardList pieces = hasEnough ? sale.Buy() : RewardList();
  // Stays true after a purchase, so that Leave does nothing while the pieces fly. It is cleared
  // only when nothing was bought.
  isSelling_ = !pieces.empty();
  if (!isSelling_) co_return;
  NoteResult("buy all");
  _timeLimitGo->SetActive(false);  // what is hers doesn't end
  for (std::size_t i = 0; i < windows_.size(); ++i) {
    _page->SetPage(int(i), true);
    OnPage(int(i));
    co_await Seconds(0.4f);
    if (!self || IsDying()) co_return;
    // Each window gets the whole list and lets fly only the pieces that it shows.
    co_await windows_[i]->LetFly(pieces);
    if (!self || IsDying()) co_return;
  }
  Answer({});
}

void CollectionUnlockMultiPanel::Leave() {
  if (!isSelling_) Answer({});
}

bool CollectionUnlockMultiPanel::OnBackButtonPress() {
  Leave();
  // True even while a sale runs and Leave has done nothing.
  return true;
}

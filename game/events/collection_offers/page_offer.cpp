/*
 * Runs an offer of pages from the calendar to the payment, while a subclass decides what is on
 * sale. CheckGenerateEvent drops an ended event and begins the next; Refresh then lists the pieces
 * for sale, on which IsActive and IsSelling rest. A purchase goes from Buy to the shop and comes
 * back through OnBought, which gives the goods, has the rows marked as paid and refreshes that
 * list. LaterInit has to come first, since it gathers the rows and listens to the packs.
 */
#include "game/events/collection_offers/page_offer.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/common/features.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/events/collection_offers/page_offer_popup.h"
#include "game/events/collection_offers/page_offer_single_popup.h"
#include "game/shop/shop_module.h"
#include "game/shop/shop_transaction.h"

REGISTER_TYPE(PageOfferConfig)

void PageOfferModule::LaterInit() {
  rows_ = AllRows();
  // Rows whose pack is missing or empty are dropped here. GoodsOf relies on that and uses the pack
  // without a check, so hand it sound rows only.
  std::erase_if(rows_, [](const PageOfferConfig* row) {
    const ShopItem* pack = GameEntry::GetModule<ShopModule>().GetShopItemById(row->RewardGroupId);
    const bool isSound = pack && !pack->Rewards().empty();
    if (!isSound) LogError("{0}: the shop has no pack {1}", row->id, row->RewardGroupId);
    return !isSound;
  });
  // Newest first, as OnSale promises; rows with the same Index keep the order in which AllRows
  // gave them.
  std::ranges::stable_sort(rows_, std::greater(), &PageOfferConfig::Index);
  if (const auto* packs = GameEntry::GetModule<ShopModule>().GetShopItemByPackId(form_.packs))
    for (const Ref<ShopItem>& pack : *packs)
      pack->OnPurchaseResultAction.Add<&PageOfferModule::OnBought>(this);
}

// ---- packs

ShopItem* PageOfferModule::PackOf(const PageOfferConfig& row) const {
  return GameEntry::GetModule<ShopModule>().GetShopItemById(row.RewardGroupId);
}

ShopItem* PageOfferModule::PackOfAll(std::size_t pages) const {
  return GameEntry::GetModule<ShopModule>().GetShopItemById(Format("{0}_{1:000}", form_.bundles, pages));
}

RewardList PageOfferModule::GoodsOf(const PageOfferConfig& row) const {
  // Goes by RewardGroupId and not by PackOf, which a subclass may override to sell a different
  // pack.
  return GameEntry::GetModule<ShopModule>().GetShopItemById(row.RewardGroupId)->Rewards();
}

RewardList PageOfferModule::Buy(ShopItem& pack, const Rows& pages, ShopVisit visit, bool isAmongOthers) {
  // OnBought fills this list during pack.Buy. Emptied beforehand, it stays empty if the purchase
  // fails, and that is how callers learn of it.
  bought_.clear();
  isAmongOthers_ = isAmongOthers;
  Remember(pack, pages);
  visit.isToldApart = true;  // below, with all that it brought
  pack.Buy(std::move(visit));
  return std::exchange(bought_, {});
}

static void Report(const ShopPurchaseResult& result, const RewardList& goods, std::size_t pages,
                   std::string_view purchase, bool isPage) {
  const ShopItem& pack = *result.shopItem;
  // Two hair pages give "hair_offer_purchase_02" with the button "buy all"; one page among others
  // gives "hair_offer_purchase_01" with "buy". Otherwise the pack's own id is told.
  const std::string shop = isPage ? Format("{0}_{1:00}", purchase, pages) : pack.PackID();
  SendShopTransaction(result, goods, shop,
                      {.button = result.visit.isTried ? "try it"
                                 : pages > 1          ? "buy all"
                                 : isPage             ? "buy"
                                                      : pack.PackID() + "_buy",
                       .shop = shop,
                       .reason = isPage ? shop : std::string(purchase)});
}

// A pack of one page has given its goods itself; one of several holds nothing.
void PageOfferModule::OnBought(const ShopPurchaseResult& result) {
  // Asked before a bundle's goods are given: a subclass may find the paid pages by what she still
  // lacks.
  const Rows pages = PaidBy(*result.shopItem);
  if (!result.success || pages.empty()) return;
  for (const PageOfferConfig* row : pages) {
    const RewardList goods = GoodsOf(*row);
    bought_.insert(bought_.end(), goods.begin(), goods.end());
  }
  if (result.shopItem->Rewards().empty()) GameEntry::GetModule<RewardModule>().DoReward(bought_);
  RewardList extra;
  for (const PageOfferConfig* row : pages) MarkPaid(*row, extra);
  GameEntry::GetModule<RewardModule>().DoReward(extra);
  // Added only after DoReward has handled both lists, so that the extras aren't given twice but
  // still reach the caller of Buy and the report.
  bought_.insert(bought_.end(), extra.begin(), extra.end());
  // Only now does OnSale see the new goods and marks. If nothing is left, the list is empty and
  // IsActive turns false.
  Refresh();
  GameEntry::GetModule<GameWardrobeModule>().UpdateEvents();
  const bool isPage = pages.size() > 1 || (form_.reportsPages && isAmongOthers_);
  if (result.visit.isToldApart)  // else the shop has told it
    Report(result, bought_, pages.size(), ReportOf(*result.shopItem), isPage);
}

// ---- what is on sale

void PageOfferModule::Refresh() {
  pieces_.clear();
  if (!event_) return;
  for (const PageOfferConfig* row : OnSale())
    for (const Ref<GameReward>& piece : GoodsOf(*row)) pieces_.push_back(piece->ID());
}

// Asked for thousands of pieces: the clock comes last.
bool PageOfferModule::IsSelling(std::string_view dressId) const {
  return std::ranges::find(pieces_, dressId) != pieces_.end() && IsActive();
}

Task<> PageOfferModule::Open(std::string source) {
  // If she buys two of three pages, the first popup returns the third, which then gets a popup to
  // itself. If she closes the first popup, it returns nothing and no second one opens.
  Rows pages = OnSale();
  if (pages.size() > 1) {
    pages = co_await PageOfferPopup::Show(*this, std::move(pages), source);
    source = "auto";  // what is left of them shows itself
  }
  if (!pages.empty() && IsActive()) co_await PageOfferSinglePopup::Show(*this, *pages.front(), source);
}

Task<> PageOfferModule::OpenFor(std::string dressId, std::string source) {
  // Looks through InDressup, which may hold more than OnSale. If no row has the piece, nothing
  // opens.
  const Rows rows = InDressup();
  const auto holds = [&](const PageOfferConfig* row) {
    return std::ranges::any_of(GoodsOf(*row), [&](const auto& piece) { return piece->ID() == dressId; });
  };
  if (const auto row = std::ranges::find_if(rows, holds); row != rows.end())
    co_await PageOfferSinglePopup::Show(*this, **row, source);
}

// ---- runs

bool PageOfferModule::CheckGenerateEvent() {
  // The result tells whether anything changed, so an event that ended counts even if no other
  // follows. A current event is left alone.
  const bool hasEnded = event_ && !event_->IsShow() && !event_->IsTeaser();
  if (hasEnded) DropEvent();
  if (event_) return false;
  bool isNew = false;
  // isNew stays false if Current returns a run without asking the lambda, and PresentAnew is then
  // left out.
  const ScheduledRun* run = EventRuns(NameOf(Form().type), Begun()).Current([&](const ScheduledRun& next) {
    return isNew =
               Features::IsOpen(Form().feature) && GameEntry::GetModule<GameEventManager>().MayBegin(next);
  });
  if (!run || !Begin(*run)) return hasEnded;
  event_ = std::make_unique<PageOfferEvent>(
      Form().type, Format("{0}_{1:00}", form_.eventReport, run->config->ActivityIndex), *run);
  // Must follow the making of the event, because Refresh lists nothing without one.
  Refresh();
  if (isNew) PresentAnew();
  return true;
}

void PageOfferModule::DropEvent() {
  event_ = nullptr;
  Refresh();
}

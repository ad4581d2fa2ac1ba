/*
 * Chooses the popup in which she can get a piece, and frames the purchase for analytics. Ask opens
 * a transaction intention, waits for Offer and commits the outcome. AskAll and ShowInfo go
 * straight to their popups and open no intention here.
 */
#include "game/common/pieces/piece_offer.h"

#include "engine/base/task_wait.h"
#include "game/characters/role/role_look.h"
#include "game/common/analytics/intention.h"
#include "game/common/dress_shops.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/shop/pieces/dressup_submit_buy_popup.h"
#include "game/shop/pieces/piece_buy_popup.h"
#include "game/ui/panels/ui_manager.h"

// What has no price of its own may be in a pack that is on offer now.
static Task<bool> Offer(std::string id, bool isJudged) {
  // The order matters, since ShowPopup opens the pack's popup as it answers: a piece with a price
  // never gets that far.
  if (PriceOf(*FindDress(id)) || !DressShops::ShowPopup(id))
    co_return co_await PieceBuyPopup::Ask(id, isJudged);
  // The pack's popup gives no result here. So this waits until no popup at all is open, and then
  // counts whether the piece is hers.
  co_await Until([] { return !GameEntry::GetModule<UIManager>().HasPopup(); });
  co_return GameEntry::GetModule<GamePropManager>().GetItemCount(id) > 0;
}

Task<bool> PieceOffer::Ask(std::string id, bool isJudged) {
  AnalyticsDressUp::StartTransactionIntention(id, AnalyticsDressUp::TRANSACTION_PURPOSE_BUY);
  const bool isBought = co_await Offer(std::move(id), isJudged);
  AnalyticsDressUp::CommitTransactionIntention(isBought ? AnalyticsDressUp::TRANSACTION_RESULT_SUCCESS
                                                        : AnalyticsDressUp::TRANSACTION_RESULT_CANCEL);
  co_return isBought;
}

Task<> PieceOffer::AskAll(std::vector<std::string> ids) {
  co_await DressupSubmitBuyPopup::Ask(std::move(ids));
}

Task<> PieceOffer::ShowInfo(std::string id) { co_await PieceBuyPopup::Ask(std::move(id), false); }

/*
 * Remembers one place and the last piece on it that was hers. Try puts in a piece and marks
 * whether it is hers, Buy and MoveHere can make it so, and End keeps it or goes back to saved_.
 * Begin or End may run while a coroutine waits, so each looks at placement_ again afterwards.
 */
#include "game/decoration/flows/fitting.h"

#include "game/core/start/game_entry.h"
#include "game/decoration/rules/deco_analytics.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"

void DecoFitting::Begin(StudioRoom& room, DecoPlacement& placement) {
  room_ = &room;
  placement_ = &placement;
  first_ = saved_ = placement.Item();
  bought_.clear();
  moved_.clear();
}

bool DecoFitting::IsHers() const {
  const DecoItem* item = placement_ ? placement_->Item() : nullptr;
  // Owned 2 and used 2 is enough, used 3 is not.
  return !item || item->Owned() >= item->Used();
}

// It counts as hers as long as a copy is free.
Task<bool> DecoFitting::Try(DecoItem* item) {
  DecoPlacement* const placement = placement_;
  if (!placement || !room_ || !co_await room_->Put(*placement, item, true)) co_return false;
  if (placement != placement_) co_return false;
  const bool isHers = item ? item->Owned() > item->Used(placement) : IsHers();
  placement->PutIn(item, isHers);
  if (isHers) saved_ = item;
  co_return true;
}

Task<bool> DecoFitting::MoveHere(DecoItem& item, DecoPlacement& from) {
  DecoPlacement* const placement = placement_;
  if (!placement || &from == placement || from.Item() != &item) co_return false;
  if (placement->Item() != &item && !co_await Try(&item)) co_return false;
  // All may have changed while Try was loading, so it is checked again before `from` loses its
  // piece.
  if (placement != placement_ || placement->Item() != &item || from.Item() != &item) co_return false;
  from.PutIn(nullptr, true);
  placement->PutIn(&item, true);
  saved_ = &item;
  moved_.insert(&item);
  if (room_ && from.studio == &room_->Studio()) room_->Put(from, nullptr, false).Forget();
  co_return true;
}

bool DecoFitting::Buy(DecoItem& item) {
  const std::optional<Price> price = item.Cost();
  // Paid first: if that fails, nothing has been added.
  if (!price || !Pay({*price})) return false;
  GameEntry::GetModule<GamePropManager>().AddItem(&item, 1, 1, PropSource::Store);
  bought_.insert(&item);
  // She may have bought another piece than the one that stands here, or still own too few.
  if (placement_ && placement_->Item() == &item && IsHers()) {
    placement_->PutIn(&item, true);
    saved_ = &item;
  }
  DecoAnalytics::SendPurchase(item, *price);
  return true;
}

// The rules change at once, so nobody finishes a studio with a piece that she only tried.
Task<> DecoFitting::End() {
  // Cleared first, so that a Try still loading gives up and a second End does nothing.
  DecoPlacement* const placement = std::exchange(placement_, nullptr);
  if (!placement) co_return;
  DecoItem *const item = placement->Item(), *const saved = saved_;
  // An empty place is kept only if the last state of hers was empty too.
  if (item ? item->Owned() >= item->Used() : !saved) {
    if (placement->IsOnTrial()) placement->PutIn(item, true);
    // A piece both bought and moved counts as "buy".
    const char* how = bought_.contains(item) ? "buy" : moved_.contains(item) ? "replace" : "use";
    if (item && item != first_) DecoAnalytics::SendUse(*item, *placement, how);
    co_return;
  }
  placement->PutIn(saved, true);
  if (room_) co_await room_->Put(*placement, saved, true).Ended();
}

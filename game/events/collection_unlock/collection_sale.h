// CollectionSale: what she lacks of one collection or of several, at one price in gems. Several at once cost less.
//
//   const CollectionSale sale{.collections = {"collection_7"}};
//   if (co_await NoEnough::Cover({sale.Cost()})) const RewardList pieces = sale.Buy();
#pragma once
#include <string>
#include <vector>

#include "game/items/inventory/price.h"
#include "game/items/rewards/reward_module.h"

struct CollectionSale {
  std::vector<std::string> collections;
  bool isTogether = false;
  // For analytics: she had bought a piece of them while she dressed somebody; others are on offer beside it.
  bool isRest = false, isAmongOthers = false;
  bool isTried = false;  // she has worn them while they were offered

  Price Cost() const;
  int UsualCost() const;  // of the same pieces in the shop; coins count as the gems that buy them
  RewardList Pieces() const;
  // Price and pieces change in one step. Empty, and nothing changes, when she can't pay or lacks nothing.
  RewardList Buy() const;

 private:
  void Report(const RewardList& pieces, const Price& cost) const;
};

// OfferTrail: presents of the shop that open one after the other: only the next one can be had, and none is skipped.
//
//   co_await OfferTrailPopup::Show("ui/popup_progress_shop", trail, "auto");
#pragma once
#include <vector>

#include "engine/base/date_time.h"
#include "game/shop/items/shop_item.h"

struct OfferTrail {
  std::vector<Ref<ShopItem>> steps;
  int (*taken)() = nullptr;  // how many of them she has
  DateTime end;              // none: it waits for her
  VideoOffer video;          // what analytics learn of the steps that cost one
  ShopVisit (*visit)(const ShopItem& step,
                     const ShopVisit& trail) = nullptr;  // or of each step; none: the same
  std::string report;  // and of each visit and step; none: of its purchases alone

  bool IsComplete() const { return taken() >= int(steps.size()); }

  // The shop's group in its order; a step that holds nothing is left out.
  static std::vector<Ref<ShopItem>> StepsOf(std::string_view group);
  // What a mystery present has turned out to be.
  static void Remember(const ShopItem& step);
  static RewardList Contents(const ShopItem& step, bool isTaken);
};

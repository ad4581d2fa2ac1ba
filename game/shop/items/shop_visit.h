// ShopVisit: how the player came to what she buys, and what analytics call her purchase. It goes with the purchase, whose
// transaction tells it. What is empty is told as usual: the button "<pack>_buy", the reason "gems_purchase".
#pragma once
#include <string>

#include "game/common/rewarded_video/rv_strategy_analytics.h"

struct VideoOffer {  // where a video is the price: what is told of it
  std::string place = "Free gift RV", origin = "Shop", type = "rvFreeGift", variant, timeLimited;
  std::string button = "FreeGift_rv", reason = "rvFreeGift";  // of the purchase; with a ticket they read so
  SkipTicketExtraInfo ticket{.buttonId = "freeGift_ticket", .reasonExtra = "ticketFreeGift"};
  RvEventParameter Report() const {
    return {.rv_origin = origin, .rv_type = type, .rv_variant = variant, .timeLimited = timeLimited};
  }
};

struct ShopVisit {
  std::string shop;            // "MainShop"
  std::string source;          // what led there: "home_shop"
  std::string button, reason;  // of the purchase itself
  std::string kind;            // of all that it changes; usually "Store Purchase", where the store is paid
  std::string sign;            // of a sale: the button of the next thing that she buys of it
  bool isTried = false;        // she has worn what it holds, while it was offered
  bool isToldApart = false;    // by whoever sells it, with what it brings besides
  VideoOffer video;
};

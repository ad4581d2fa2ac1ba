// ShopVisit: how the player came to what she buys. It goes with the purchase, whose transaction tells it.
#pragma once
#include <string>

struct VideoOffer {  // where a video is offered, and what for
  std::string place = "Free gift RV", origin = "Shop", type = "rvFreeGift";
};

struct ShopVisit {
  std::string shop;          // "MainShop"
  std::string source;        // what led there: "home_shop"
  std::string sign;          // of a sale: the button of the next thing that she buys of it
  bool isTried = false;      // she has worn what it holds, while it was offered
  bool isToldApart = false;  // by whoever sells it, with what it brings besides
  VideoOffer video;          // where that is the price
};

// ShopContext: how the player came to what she buys. The panels that open shops and offers say it; the purchase's
// transaction tells it on.
#pragma once
#include <string>
#include <vector>

struct VideoOffer {  // where a video is offered, and what for
  std::string place = "Free gift RV", origin = "Shop", type = "rvFreeGift";
};

struct ShopContext {
  static inline std::string buttonSource, shopName;
  static inline std::vector<std::string> triedPacks;  // she has worn what they hold, while they were offered
  static inline bool isMixed = false;                 // several packs are bought at once, and told together
  static inline std::string saleSource;               // for the next visit: which sign of a sale leads there
  // For the next purchase only.
  static inline std::string buttonId;                    // of a sale, or of Fashion Week's shop
  static inline std::string videoButtonId, videoReason;  // when it is paid by a video
  static inline VideoOffer video;

  static void Reset() {  // with each start of the game
    buttonSource = shopName = saleSource = buttonId = videoButtonId = videoReason = {};
    video = {};
    triedPacks.clear();
    isMixed = false;
  }
};

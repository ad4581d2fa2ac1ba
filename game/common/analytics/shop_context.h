// ShopContext: how the player came to what she buys. The panels that open shops and offers say it; the purchase's
// transaction tells it on.
#pragma once
#include <string>
#include <vector>

struct ShopContext {
  static inline std::string buttonSource, shopName;
  static inline std::vector<std::string> triedPacks;  // she has worn what they hold, while they were offered
  static inline bool isMixed = false;                 // several packs are bought at once, and told together
  // For the next purchase only.
  static inline std::string buttonId;                    // of a sale, or of Fashion Week's shop
  static inline std::string videoButtonId, videoReason;  // when it is paid by a video

  static void Reset() {  // with each start of the game
    buttonSource = shopName = buttonId = videoButtonId = videoReason = {};
    triedPacks.clear();
    isMixed = false;
  }
};

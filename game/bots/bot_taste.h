// How well the pieces of an outfit go together. Rivals try on several and wear the best one, so that they look like
// somebody who stood before her wardrobe and chose.
#pragma once
#include <optional>
#include <set>

#include "game/bots/bot_outfit.h"

// About 1.5 for a lovely outfit, below 0 for one that nobody would wear. Pieces that others wear today cost 1 each.
float Harmony(const BotDataModel& wardrobe, const BotOutfit& outfit, const std::set<std::string>& unwanted);

class BestOutfit {
 public:
  static constexpr int tries = 16;

  void TryOn(BotOutfit outfit, float harmony) {
    if (best_ && harmony <= harmony_) return;
    best_ = std::move(outfit);
    harmony_ = harmony;
  }
  const std::optional<BotOutfit>& Get() const { return best_; }

 private:
  std::optional<BotOutfit> best_;
  float harmony_ = 0;
};

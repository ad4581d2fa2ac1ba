// BotOutfit: the pieces that a rival wears, chosen for a score from one of her candidates.
#pragma once
#include "game/bots/bot_candidates.h"

struct BotOutfit {
  const SelectableCombination* combination = nullptr;
  std::vector<SelectedItem> items;
  int score = 0;
  bool isWhole = true;  // it has something of every kind that it must have

  void Add(const SelectedItem& item) {
    items.push_back(item);
    score += item.FinalScore();
  }
};

// Draws pieces and their stars so that the sum falls into the target. It may miss it, or not be whole.
BotOutfit DressForScore(const BotCandidates& from, const SelectableCombination& combination,
                        RangeValue target);
// With the least that it can score, or the most.
BotOutfit DressAtLimit(const BotCandidates& from, const SelectableCombination& combination, bool isHighest);

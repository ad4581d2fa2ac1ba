// DressShops: the offers and events that sell pieces to wear. Where a piece has no price of its own, one of them may have
// it in a pack.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/tables/place_config.h"
#include "game/items/rewards/reward_module.h"

class PropBagData;

struct DressShop {
  std::string name;
  std::function<bool(std::string_view id)> isActive;   // it sells that piece now
  std::function<bool(std::string_view id)> showPopup;  // false when it doesn't
  bool isHidingPieces = false;             // the dress-up leaves out what it sells
  bool isListedIfWished = false;           // but for what a wish asks for
  bool isListedFirst = false;              // or lists it before all else, whatever is wished for
  bool isGiving = false;                   // for playing, not for money

  // Where several sell the same piece, the first of these wins.
  auto Place() const { return PlaceConfig::Of(name, &PlaceConfig::pieces); }
};

struct DressShops {
  static bool IsActiveShopItem(std::string_view id);
  static bool IsWon(std::string_view id);                  // who plays gets it now
  static bool ShowPopup(std::string_view id);              // that of the first which sells it
  static bool HideInDressScene(const PropBagData& piece);  // a piece that she can only have from an offer
  static bool ListFirst(const PropBagData& piece);
  static bool IsInDressup(const PropBagData& piece);  // a shop sells it there
  // What comes with a whole collection, wherever she has it from; empty: nothing. The fairy tales define it.
  static inline std::string (*ExtraOf)(std::string_view collection) = nullptr;
  static std::vector<std::string> CollectionsOf(
      const RewardList& rewards);  // of the pieces among them, each once
};

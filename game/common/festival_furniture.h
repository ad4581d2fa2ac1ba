// Festivals sell furniture for their coins. What runs and what is paid with, the festivals say (game/events/festival); what the
// pieces are and where they stand, the studios (game/decoration).
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"

ENUM(FestivalType, int, None = 0, Halloween = 1, Christmas = 2, NewYear = 3, Valentine = 4, Easter = 5,
     Cherry = 6, Spring = 7, Wedding = 8, SugarFair = 9, Summer = 10)

struct FestivalSale {
  FestivalType festival = FestivalType::None;  // whose pieces stand in front; none: nothing is on sale
  std::string_view coin;                       // that pays for them; empty once the festival is over
  DateTime end;

  static FestivalSale Current();  // each piece in a list asks
  static bool HasBegun(
      FestivalType festival);  // from then on its pieces can be had, later at their ordinary price
  static void Offer();         // she has come to furnish her studio
};

struct FestivalPiece {
  std::string id, name, place;
  std::string kind;  // what such a place is called
  int price = 0;     // in the festival's coins

  static std::vector<FestivalPiece> Of(FestivalType festival);
  static bool AreWanted();                        // she furnishes studios, and knows how
  static int OpenPlaces();                        // of all her studios
  static void ShowInfo(const std::string& id);    // from near
  static void PutInPlace(const std::string& id);  // in the studio before her
};

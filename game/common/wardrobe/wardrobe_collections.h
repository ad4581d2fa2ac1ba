// WardrobeCollections: every collection with its pieces, and which of them the wardrobe lists.
#pragma once
#include <deque>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/dict.h"
#include "game/common/wardrobe/event_collection.h"
#include "game/items/catalogue/wardrobe_collection_config.h"

class PropBagData;

struct WardrobeCollection {
  const WardrobeCollectionConfig* config = nullptr;
  const PropBagData* bag = nullptr;        // a collection is owned like any other thing
  std::vector<const PropBagData*> pieces;  // in their order
  const WardrobeCollection *parent = nullptr, *child = nullptr;
  std::optional<EventCollection> event;  // the last one that showed it

  bool IsGained() const;
  int OwnedPieces() const;
  bool ShowsInDressup() const;  // its pieces can be tried on
};

struct WardrobeTotals {
  int collections = 0, allCollections = 0;
  int pieces = 0, allPieces = 0;
  int power = 0;  // of all pieces that she owns
};

class WardrobeCollections {
 public:
  void Build();  // from the tables
  void ShowEvents(std::vector<EventCollection> events);

  const WardrobeCollection* Find(std::string_view id) const;  // null for an id that names none
  // What a tab of the wardrobe lists, the player's own first.
  std::vector<const WardrobeCollection*> Of(WardrobeCollectionType tab) const;
  std::vector<const WardrobeCollection*> OfFeature(
      FeatureID feature) const;  // that she owns, the newest first
  WardrobeTotals Totals() const;

  static int OpeningLevel(std::string_view id);  // of the stylist, that brings this collection; 0: none does

 private:
  bool IsListed(const WardrobeCollection& collection) const;
  std::vector<const WardrobeCollection*> AllById() const;

  std::deque<WardrobeCollection> all_;  // in the order of the table
  Dict<std::string, WardrobeCollection*> byId_;
  std::vector<const WardrobeCollection*> events_;  // in the order in which their events list them
};

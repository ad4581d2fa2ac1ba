/*
 * Holds the collections in one deque and answers which of them a tab, a feature or the totals
 * include. Build comes first and links each collection to its pieces, parent and child; ShowEvents
 * then attaches events to collections already built. The index, the links and the event list are
 * pointers into the deque, so they last until the next Build. Ownership and event phase are asked
 * for at each query, so the lists follow the player's gains without a rebuild.
 */
#include "game/common/wardrobe/wardrobe_collections.h"

#include <algorithm>

#include "engine/base/text.h"
#include "game/common/dressup_switches.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"

bool WardrobeCollection::IsGained() const { return bag->IsGained(); }

int WardrobeCollection::OwnedPieces() const {
  return int(std::ranges::count_if(pieces, [](const PropBagData* piece) { return piece->IsGained(); }));
}

// An event collection goes by its event, not by ownership: it shows from the start date on, also
// after the end, and not at all if no event ever listed it.
bool WardrobeCollection::ShowsInDressup() const {
  if (!config->IsEvent()) return IsGained();
  return event && event->Status() != CollectionEventStatus::ComingSoon;
}

void WardrobeCollections::Build() {
  all_.clear();
  byId_.clear();
  events_.clear();
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  for (const WardrobeCollectionConfig* config : props.GetAllCollectionConfigList()) {
    // The deque keeps its elements in place as it grows, so the pointers stored in byId_ stay
    // valid; a vector could move them.
    WardrobeCollection& collection = all_.emplace_back();
    collection.config = config;
    collection.bag = props.GetItemBagData(config);
    for (const std::string& id : config->items)
      if (const PropBagData* piece = props.GetItemBagData(id); piece && piece->dress)
        collection.pieces.push_back(piece);
    // Stable, so pieces with the same index keep the order of the config.
    std::ranges::stable_sort(collection.pieces, {},
                             [](const PropBagData* piece) { return piece->dress->collectionIndex; });
    byId_[config->id] = &collection;
  }
  // A second pass, because a parent may stand later in the table than its child. If several name
  // the same parent, its child is the last of them.
  for (WardrobeCollection& collection : all_) {
    WardrobeCollection** parent = byId_.Find(collection.config->parentCollectionId);
    if (!parent) continue;
    collection.parent = *parent;
    (*parent)->child = &collection;
  }
}

void WardrobeCollections::ShowEvents(std::vector<EventCollection> events) {
  // Only the list is emptied. A collection that no event shows any longer keeps its last event,
  // which its prices and ShowsInDressup still need.
  events_.clear();
  for (EventCollection& event : events) {
    WardrobeCollection** collection = byId_.Find(event.collectionId);
    // Ids that the tables don't know and collections that are forcibly hidden are passed over.
    if (!collection || (*collection)->config->displayType == CollectionDisplayType::ForceHide) continue;
    (*collection)->event = std::move(event);
    events_.push_back(*collection);
  }
}

const WardrobeCollection* WardrobeCollections::Find(std::string_view id) const {
  WardrobeCollection* const* found = byId_.Find(id);
  return found ? *found : nullptr;
}

bool WardrobeCollections::IsListed(const WardrobeCollection& collection) const {
  const WardrobeCollectionConfig& config = *collection.config;
  // Event collections reach their tab through events_, and children aren't listed on their own.
  if (config.IsEvent() || config.groupType == CollectionGroupType::Child) return false;
  if (config.displayType == CollectionDisplayType::ForceHide) return false;
  return config.displayType != CollectionDisplayType::Gained || collection.IsGained();
}

static int NumberOf(const WardrobeCollection* collection) {
  const std::string& id = collection->config->id;
  std::int64_t number = 0;
  // Takes what follows the first underscore, "12" in an id such as "set_12". Without an
  // underscore, npos + 1 wraps to 0 and the whole id is parsed.
  ParseInt(id.substr(id.find('_') + 1), number);
  return static_cast<int>(number);
}

std::vector<const WardrobeCollection*> WardrobeCollections::AllById() const {
  std::vector<const WardrobeCollection*> all;
  for (const WardrobeCollection& collection : all_) all.push_back(&collection);
  std::ranges::stable_sort(all, {}, &NumberOf);
  if (GameDebugDressup::SortReverse) std::ranges::reverse(all);
  return all;
}

std::vector<const WardrobeCollection*> WardrobeCollections::Of(WardrobeCollectionType tab) const {
  // In this debug order everything stands on the Basic tab, hidden and child collections too. The
  // other tabs are empty, which keeps Totals from counting a collection twice.
  if (GameDebugDressup::SortByID)
    return tab == WardrobeCollectionType::Basic ? AllById() : std::vector<const WardrobeCollection*>();
  if (tab == WardrobeCollectionType::Events) return events_;
  std::vector<const WardrobeCollection*> listed;
  for (const WardrobeCollection& collection : all_)
    if (IsListed(collection) && collection.config->Tab() == tab) listed.push_back(&collection);
  // false sorts before true, so the negation puts owned collections first; within each half
  // sourceIndex decides.
  std::ranges::stable_sort(listed, {}, [](const WardrobeCollection* collection) {
    return std::pair(!collection->IsGained(), collection->config->sourceIndex);
  });
  return listed;
}

std::vector<const WardrobeCollection*> WardrobeCollections::OfFeature(FeatureID feature) const {
  std::vector<const WardrobeCollection*> owned;
  for (const WardrobeCollection& collection : all_)
    if (collection.config->featureId == feature && collection.IsGained()) owned.push_back(&collection);
  std::ranges::sort(owned, std::greater(), [](const WardrobeCollection* collection) {
    return GameEntry::GetModule<GamePropManager>().GetSaveIndex(collection->config->id);
  });
  return owned;
}

// Counts what the three tabs list, so hidden and child collections stay out. An event's collection
// counts as soon as it can be tried on, the others once they are owned.
WardrobeTotals WardrobeCollections::Totals() const {
  WardrobeTotals totals;
  for (const WardrobeCollectionType tab :
       {WardrobeCollectionType::Premium, WardrobeCollectionType::Basic, WardrobeCollectionType::Events}) {
    for (const WardrobeCollection* collection : Of(tab)) {
      ++totals.allCollections;
      totals.allPieces += int(collection->pieces.size());
      totals.collections +=
          collection->config->IsEvent() ? collection->ShowsInDressup() : collection->IsGained();
      // Pieces and power count only within an owned collection: 3 owned pieces of a collection
      // that isn't owned add to allPieces but not to pieces.
      if (!collection->IsGained()) continue;
      for (const PropBagData* piece : collection->pieces) {
        if (!piece->IsGained()) continue;
        ++totals.pieces;
        totals.power += GameEntry::GetModule<ScoreManager>().GetItemTotalPower(*piece);
      }
    }
  }
  return totals;
}

int WardrobeCollections::OpeningLevel(std::string_view id) {
  // Walks the whole table and takes the first row whose reward is this id.
  for (const auto& [key, row] : StaticDataService<StylistXpConfigJson>::Instance().GameData.stylistXpConfig)
    if (row.rewardConfig.rewardId == id) return row.level;
  return 0;
}

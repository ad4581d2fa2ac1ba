/*
 * Keeps two saved lists: collections on offer for a limited time, and collections of which she
 * bought a piece while dressing somebody. Changes of her props drive both: a new collection goes
 * through Offer, a new piece through DropBought and FollowPurchase. What is missing isn't stored
 * but worked out by MissingOf, which decides whether an entry comes, stays or goes. An offer's
 * time stands still until MarkSeen starts it, and EndOf is where that rule is applied, so ends
 * should be read there and not from the saved date.
 */
#include "game/events/collection_unlock/collection_unlock.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"

REGISTER_TYPE(CollectionUnlockPopConfig)
TABLE_HOLDER(CollectionUnlockPopConfigJson)
REGISTER_TYPE(CollectionUnlockDisplayData)
REGISTER_TYPE(CollectionUnlockSaveData)
GAME_MODULE(CollectionUnlockPopModule)

static constexpr std::size_t mostOffered = 5;
// The fifth new collection since the last time makes a popup due.
static constexpr int newOnesForAPopup = 5;
static constexpr int firstLevelOfRest = 8;  // of the stylist, for the rest of what she buys

using Pool = std::vector<CollectionUnlockDisplayData>;

static const CollectionUnlockSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().collectionUnlockSaveData;
}
static CollectionUnlockSaveData& Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().collectionUnlockSaveData;
}
static const auto& Rows() {
  return StaticDataService<CollectionUnlockPopConfigJson>::Instance().GameData.collectionUnlockPopConfig;
}
// The result points into the pool and is no longer valid once an entry is inserted or erased.
static const CollectionUnlockDisplayData* Find(const Pool& pool, std::string_view collection) {
  const auto found = std::ranges::find(pool, collection, &CollectionUnlockDisplayData::_collectionId);
  return found == pool.end() ? nullptr : &*found;
}
// Takes from the front, where the newest are. The ids are copies, so a caller can remove entries
// while it walks through them.
static CollectionUnlockPopModule::Ids IdsOf(const Pool& pool, std::size_t most) {
  CollectionUnlockPopModule::Ids ids;
  for (const CollectionUnlockDisplayData& entry : pool)
    if (ids.size() < most) ids.push_back(entry._collectionId);
  return ids;
}

const CollectionUnlockPopConfig* CollectionUnlockPopModule::ConfigOf(std::string_view collection) {
  return Rows().Find(collection);
}

// Passes the end of each saved offer to SavedMoments with the full duration from its row. Entries
// whose row is gone from the table are passed over. The second list is left out because its
// entries are made without a date.
static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  for (CollectionUnlockDisplayData& offer : document.collectionUnlockSaveData->_collectionDisplayPool)
    if (const auto* row = CollectionUnlockPopModule::ConfigOf(offer._collectionId))
      moments.Ends(offer._expiryDate, TimeSpan::FromSeconds(row->duration));
}});

std::vector<const PropItemConfig_Dress*> CollectionUnlockPopModule::MissingOf(std::string_view collection) {
  std::vector<const PropItemConfig_Dress*> missing;
  const GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  const WardrobeCollectionConfig* config = props.GetCollectionConfigById(collection);
  // A collection without a row counts as lacking nothing, which keeps it out of offers and sales
  // alike.
  if (!config || !ConfigOf(collection)) return missing;
  for (const std::string& id : config->items) {
    const PropItemConfig_Dress* piece = props.GetDressConfigById(id);
    // A piece needs both prices, so that the same list serves for a single sale and for several
    // together.
    if (piece && piece->priceFunc == PriceFunc::CollectionUnlock && props.GetItemCount(id) < 1 &&
        !piece->collectionUnlockSinglePrice.empty() && !piece->collectionUnlockMultiPrice.empty())
      missing.push_back(piece);
  }
  // Stable, so pieces with the same index stay in the order of the collection's items.
  std::ranges::stable_sort(missing, {}, &PropItemConfig_Dress::collectionIndex);
  return missing;
}

void CollectionUnlockPopModule::LaterInit() {
  CollectionUnlockSaveData& saved = Edit();
  saved._purchedDuDisplayPool.clear();
  saved._hasAddDefaultData = true;
  // Must come before the loop below: Offer passes over a collection that is still in the pool, so
  // an ended one has to leave before it can start again with its full time.
  DropExpired();  // and what she still lacks is offered anew
  for (const auto& [id, row] : Rows())
    if (GameEntry::GetModule<GamePropManager>().GetItemCount(id) > 0) Offer(id);
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory category, const std::string& id, int) { OnPropChanged(category, id); });
  // What she left behind when she last dressed somebody is forgotten once she leaves home again.
  GlobalEvent::AddEvent(GameStateEvent::CHANGE_STATE, this, [this](const Arguments& states) {
    // Going from home to the main menu or back clears nothing, as both count as home.
    if (GameStateTool::IsHomeOrMainMenu(states.Get<GameStateType>(1)) &&
        !GameStateTool::IsHomeOrMainMenu(states.Get<GameStateType>(0)))
      ClearBegun();
  });
}

// ---- what comes and goes

void CollectionUnlockPopModule::OnPropChanged(PropCategory category, const std::string& id) {
  if (category == PropCategory::WardrobeCollection) {
    // Only the first copy is a beginning. A further one brings the count to 2 and offers nothing.
    if (GameEntry::GetModule<GamePropManager>().GetItemCount(id) == 1) Offer(id);
  } else if (category == PropCategory::Clothes || category == PropCategory::Accessories) {
    DropBought();
    FollowPurchase(id);
  }
}

void CollectionUnlockPopModule::Offer(const std::string& collection) {
  const CollectionUnlockPopConfig* row = ConfigOf(collection);
  // The test against the pool keeps each collection in it once and leaves a running offer's time
  // alone.
  if (!row || Find(Read()._collectionDisplayPool, collection) || MissingOf(collection).empty()) return;
  CollectionUnlockSaveData& saved = Edit();
  saved._showRedDot = true;
  // The date is provisional: EndOf ignores it while _startCounting is false, and MarkSeen replaces
  // it.
  saved._collectionDisplayPool.insert(
      saved._collectionDisplayPool.begin(),
      {._collectionId = collection, ._expiryDate = GameGlobalUtil::Now().AddSeconds(row->duration).ticks});
  // With the counter at 3 it becomes 4 and nothing more happens; at 4 it becomes 5, goes back to 0
  // and a popup is due.
  if (++saved._autoPopCounting < newOnesForAPopup) return;
  saved._autoPopCounting = 0;
  isDue_ = true;
}

// A single piece is no collection: it is left to the shop.
void CollectionUnlockPopModule::DropBought() {
  // The loop runs over copied ids, since Remove changes the pool. With six pieces missing, the
  // offer stays until the fifth of them is hers.
  for (const std::string& id : IdsOf(Read()._collectionDisplayPool, Read()._collectionDisplayPool.size()))
    if (MissingOf(id).size() < 2) Remove(id);
  // A begun collection stays longer than an offer: it goes only when nothing at all is missing.
  for (const std::string& id : Begun())
    if (MissingOf(id).empty())
      std::erase_if(Edit()._purchedDuDisplayPool,
                    [&](const auto& entry) { return entry._collectionId == id; });
  const bool isAnyLeft = !Read()._collectionDisplayPool.empty();
  // This also lights the dot again after MarkSeen has put it out, as long as an offer is left.
  if (Read()._showRedDot != isAnyLeft) Edit()._showRedDot = isAnyLeft;
}

// After a photo of herself there is an offer already, and none comes between the looks of a day.
static bool IsDressingHerself() {
  const std::string& type = MissionAttempt::Current().type;
  return type == "bonus_selfie" || type == "bonus_wiw_today";
}

void CollectionUnlockPopModule::FollowPurchase(const std::string& id) {
  const GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  const PropItemConfig_Dress* piece = props.GetDressConfigById(id);
  const GamePropSaveItem* saved = props.GetItemSaveData(id);
  // Only a piece that came from the store and has a shop price counts, and only in the dressing
  // state, so gifts and purchases elsewhere start nothing. At least two more must be missing: from
  // a collection of three, the first piece can lead to an offer, the second can't.
  if (!piece || !saved || saved->source != PropSource::Store || saved->count < 1 || !PriceOf(piece->lockId) ||
      GameStateMgr::Instance().CurState != GameStateType::Dressup ||
      GameEntry::GetModule<StylistXpControl>().Level() < firstLevelOfRest || IsDressingHerself() ||
      Find(Read()._purchedDuDisplayPool, piece->collectionId) || MissingOf(piece->collectionId).size() < 2)
    return;
  Pool& pool = Edit()._purchedDuDisplayPool;
  // No date is set: this offer has no time limit, and EndOf looks only into the other list.
  pool.insert(pool.begin(), {._collectionId = piece->collectionId});
}

// Clears the collection from both lists, so that it isn't offered again as a rest after it was
// sold. An id that is in neither changes nothing.
void CollectionUnlockPopModule::Remove(const std::string& collection) {
  for (Pool* pool : {&Edit()._collectionDisplayPool, &Edit()._purchedDuDisplayPool})
    std::erase_if(*pool, [&](const auto& entry) { return entry._collectionId == collection; });
}

// ---- what is offered

CollectionUnlockPopModule::Ids CollectionUnlockPopModule::Offered() const {
  // Older ones stay in the pool and move up when a newer one goes.
  return IdsOf(Read()._collectionDisplayPool, mostOffered);
}

bool CollectionUnlockPopModule::HasOffer() const {
  return std::ranges::any_of(Offered(), [this](const auto& id) { return EndOf(id) > GameGlobalUtil::Now(); });
}

DateTime CollectionUnlockPopModule::EndOf(std::string_view collection) const {
  const CollectionUnlockDisplayData* entry = Find(Read()._collectionDisplayPool, collection);
  // The saved date holds only once she has seen the offer and the first one has come by itself.
  // Until then the end is always a full duration from now: with 86400 seconds she sees one whole
  // day, however long the offer has waited.
  if (entry && entry->_startCounting && Read()._isUnlock) return DateTime(entry->_expiryDate);
  const CollectionUnlockPopConfig* row = ConfigOf(collection);
  // Without a row the end is now, which DropExpired takes as ended.
  return GameGlobalUtil::Now().AddSeconds(row ? row->duration : 0);
}

void CollectionUnlockPopModule::DropExpired() {
  for (const std::string& id : IdsOf(Read()._collectionDisplayPool, Read()._collectionDisplayPool.size()))
    if (EndOf(id) <= GameGlobalUtil::Now()) Remove(id);
}

void CollectionUnlockPopModule::MarkSeen(const Ids& collections) {
  Edit()._showRedDot = false;
  for (CollectionUnlockDisplayData& entry : Edit()._collectionDisplayPool) {
    // An offer that is already counting is skipped, so looking again doesn't lengthen it.
    if (entry._startCounting || std::ranges::find(collections, entry._collectionId) == collections.end())
      continue;
    // The end is read before _startCounting is set. The other way round, EndOf could return the
    // provisional date from Offer, and the time spent unseen would be lost to her.
    entry._expiryDate = EndOf(entry._collectionId).ticks;
    entry._startCounting = true;
  }
}

CollectionUnlockPopModule::Ids CollectionUnlockPopModule::Begun() const {
  // Unlike Offered, this has no upper limit.
  return IdsOf(Read()._purchedDuDisplayPool, Read()._purchedDuDisplayPool.size());
}

void CollectionUnlockPopModule::ClearBegun() {
  if (!Read()._purchedDuDisplayPool.empty()) Edit()._purchedDuDisplayPool.clear();
}

// ---- at home

const bool& CollectionUnlockPopModule::HasButton() const { return Read()._isUnlock; }
bool CollectionUnlockPopModule::HasDot() const { return Read()._showRedDot; }

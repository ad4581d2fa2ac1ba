/*
 * Builds the graph of types, categories, pieces, studios and places from the tables, and answers
 * what is open, what fits and what stands where. The nodes hold plain pointers to each other, to
 * table rows and to the settings, so all of these must stay where they are once Build has run.
 * Progress isn't kept in the nodes: status is read from the save and the key count on each call.
 * What a place shows is kept here, and PutIn writes it to the save when it is hers.
 */
#include "game/decoration/rules/deco_elements.h"

#include <algorithm>

#include "engine/base/text.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/rules/deco_analytics.h"
#include "game/items/inventory/game_prop_manager.h"

static std::string Text(const std::string& key) { return GameMultilingualModule::GetLocalizationText(key); }

// What was announced or revealed is stored; all else follows from her keys.
static DecoUnlockStatus StatusBy(DecoUnlockStatus stored, int keys) {
  // A stored step from JustUnlocked on holds even if the key count falls. Below that the keys
  // decide: a place that takes 8 is Locked with 7 and ShouldUnlocked with 8. This leans on the
  // order of the enum.
  if (stored >= DecoUnlockStatus::JustUnlocked) return stored;
  return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::RoomDecoKey) >= keys
             ? DecoUnlockStatus::ShouldUnlocked
             : DecoUnlockStatus::Locked;
}

// New means reached but not yet fully opened, whether or not it has been announced.
static bool IsNew(DecoUnlockStatus status) {
  return status == DecoUnlockStatus::ShouldUnlocked || status == DecoUnlockStatus::JustUnlocked;
}

// ---- pieces

bool DecoCategory::HasPieces() const { return std::ranges::any_of(items, &DecoItem::IsUnlocked); }

int DecoItem::Owned() const { return GameEntry::GetModule<GamePropManager>().GetItemCount(row->id); }

bool DecoItem::IsUnlocked() const {
  // Three gates follow one another: the festival has begun, the named studio is fully unlocked,
  // and her level is high enough. An empty studio or no festival skips its gate.
  if (row->FestivalType != FestivalType::None && !FestivalSale::HasBegun(row->FestivalType)) return false;
  if (!row->unlockedWithStudio.empty()) {
    const DecoStorageStudioData* studio = RoomDecoSaveData::Read().FindStudio(row->unlockedWithStudio);
    if (!studio || studio->unlockedStatus != DecoUnlockStatus::FullyUnlocked) return false;
  }
  return GameEntry::GetModule<StylistXpControl>().Level() >= row->unlockedWithPlayerLevel;
}

bool DecoItem::IsOnSale() const {
  // The first test matters when no festival is on: without it, ordinary pieces could match a
  // current festival of None.
  return row->FestivalType != FestivalType::None && row->FestivalType == FestivalSale::Current().festival;
}

// During its festival a piece costs festival coins. If there is no coin, or no row for its
// festival lock, the ordinary store price is used.
std::optional<Price> DecoItem::Cost() const {
  const std::string_view coin = IsOnSale() ? FestivalSale::Current().coin : "";
  const StoreLockConfig* price =
      coin.empty() ? nullptr
                   : StaticDataService<StoreLockConfigJson>::Instance().GameData.storeLockConfig.Find(
                         row->festivalLockId);
  return price ? Price{std::string(coin), price->currencyCount} : PriceOf(row->storeLockId);
}

// An empty studio name means that it may stand in any of them.
bool DecoItem::MayStandIn(const DecoStudio& studio) const {
  return row->studioExclusivity.empty() || row->studioExclusivity == studio.row->id;
}

// The list names places where it must not stand; an empty one forbids nothing.
bool DecoItem::MayStandAt(const DecoPlacement& placement) const {
  if (row->excludedPlacementIds.empty()) return true;
  const std::vector<std::string> excluded = SplitIds(row->excludedPlacementIds);
  return std::ranges::find(excluded, placement.row->id) == excluded.end();
}

// Counts the places showing this piece, those on trial too. Passing a place as `except` leaves it
// out, so that it doesn't count against itself.
int DecoItem::Used(const DecoPlacement* except) const {
  return int(std::ranges::count_if(placements_, [&](DecoPlacement* place) { return place != except; }));
}

std::string DecoItem::GetName() const { return Text(row->name); }

// ---- places

DecoUnlockStatus DecoPlacement::Status() const {
  const DecoStoragePlacementData* saved = RoomDecoSaveData::Read().FindPlacement(studio->row->id, row->id);
  return StatusBy(saved ? saved->unlockedStatus : DecoUnlockStatus::Locked, keys);
}

void DecoPlacement::Mark(DecoUnlockStatus status) {
  // This is asked before the new status is saved, so a place that is open already isn't reported
  // again and gives no second present.
  if (status == DecoUnlockStatus::FullyUnlocked && !IsOpen()) {
    DecoAnalytics::SendUnlock(*this);
    // The default is cleared whatever comes next. If another piece stands here already, it stays
    // and no present is given.
    DecoItem* const present = std::exchange(defaultItem_, nullptr);
    if (present && !item_) {  // what has always stood here becomes hers
      PutIn(present, true);
      // PutIn makes it stand here, and this adds one to her stock, so that the piece in use is
      // also owned.
      GameEntry::GetModule<GamePropManager>().AddItem(present, 1, 1, PropSource::Default);
    }
  }
  RoomDecoSaveData::Edit().Placement(studio->row->id, row->id).unlockedStatus = status;
  // Listeners are told after the save is changed, so they read the new status.
  events->onPlacementUnlock();
}

void DecoPlacement::Show(DecoItem* item) {
  // Place and piece point at each other, and both sides change here. Leaving the old piece first
  // keeps this place from being listed twice when the same piece is shown again.
  if (item_) std::erase(item_->placements_, this);
  item_ = item;
  if (item_) item_->placements_.push_back(this);
}

// A piece on trial is shown and announced but not saved, so the save still names what stood here
// before.
void DecoPlacement::PutIn(DecoItem* item, bool isHers) {
  Show(item);
  isOnTrial_ = !isHers;
  if (isHers) {
    defaultItem_ = nullptr;
    // Clearing a place that has no record makes none. Where there is a record, an empty id is
    // stored, which Furnish passes over at the next start.
    if (item || RoomDecoSaveData::Read().FindPlacement(studio->row->id, row->id))
      RoomDecoSaveData::Edit().Placement(studio->row->id, row->id).placedItemId = item ? item->row->id : "";
  }
  events->onPlacementItemChange();
}

// Puts back what the save names, so it neither saves nor raises an event.
void DecoPlacement::Restore(DecoItem* item) {
  defaultItem_ = nullptr;
  Show(item);
}

std::string DecoPlacement::GetIcon() const { return categories.empty() ? "" : categories[0]->row->icon; }
std::string DecoPlacement::GetName() const { return Text(row->name); }

// ---- studios

DecoPlacement* DecoStudio::Placement(std::string_view id) const {
  for (DecoPlacement* place : placements)
    if (place->row->id == id) return place;
  return nullptr;
}

DecoUnlockStatus DecoStudio::Status() const {
  // Negative keys mean that no step of the track names this studio; it stays locked whatever the
  // save says.
  if (keys < 0) return DecoUnlockStatus::Locked;
  const DecoStorageStudioData* saved = RoomDecoSaveData::Read().FindStudio(row->id);
  return StatusBy(saved ? saved->unlockedStatus : DecoUnlockStatus::Locked, keys);
}

void DecoStudio::Mark(DecoUnlockStatus status) {
  // The old status is compared before it is overwritten, so the unlock is reported once.
  if (status == DecoUnlockStatus::FullyUnlocked && Status() != status) DecoAnalytics::SendUnlock(*this);
  RoomDecoSaveData::Edit().Studio(row->id).unlockedStatus = status;
  events->onStudioUnlock();
}

bool DecoStudio::IsDone() const {
  const DecoStorageStudioData* saved = RoomDecoSaveData::Read().FindStudio(row->id);
  return saved && saved->isDone;
}

void DecoStudio::MarkDone() { RoomDecoSaveData::Edit().Studio(row->id).isDone = true; }

// A studio without places isn't filled, though IsAllOpen is true for it.
bool DecoStudio::IsFilled() const {
  return !placements.empty() && std::ranges::all_of(placements, [](DecoPlacement* p) { return p->Item(); });
}
bool DecoStudio::IsAllOpen() const { return std::ranges::all_of(placements, &DecoPlacement::IsOpen); }
int DecoStudio::OpenCount() const { return int(std::ranges::count_if(placements, &DecoPlacement::IsOpen)); }
// Here a place must be open as well. With four places all holding pieces and three of them open,
// the studio is filled but the count is 3.
int DecoStudio::FilledCount() const {
  return int(std::ranges::count_if(placements, [](DecoPlacement* p) { return p->Item() && p->IsOpen(); }));
}

bool DecoStudio::IsMain() const { return RoomDecoSaveData::Read().MainStudio() == row->id; }

void DecoStudio::MakeMain() {
  // IsMain reads the save, so it is asked before the next line changes it. Choosing the same
  // studio again reports nothing.
  if (!IsMain()) DecoAnalytics::SendRoomChange(*this);
  RoomDecoSaveData::Edit().mainStudioId = row->id;
}

std::string DecoStudio::GetName() const { return Text(row->name); }

// ---- all of them

static std::string KeyOf(std::string_view studio, std::string_view place) {
  // The studio is part of the key because a place's id need not be unique: place "wall" of "a"
  // becomes "a|wall".
  return std::string(studio) + "|" + std::string(place);
}

DecoPlacement* DecoElements::Placement(std::string_view studio, std::string_view id) {
  return placements_.Find(KeyOf(studio, id));
}

// Rows that name what isn't there are left out; a content test tells of them.
void DecoElements::Build(const DecoConfigJson& tables, RoomDecoSettings settings) {
  // The settings are moved in first, since places will point into them. Then the order counts:
  // places look up types and categories, and furnishing looks up places and pieces.
  settings_ = std::move(settings);
  BuildItems(tables);
  BuildStudios(tables);
  Furnish(tables);
}

void DecoElements::BuildItems(const DecoConfigJson& tables) {
  for (const auto& [id, row] : tables.decoTypeConfig) types_[id].row = &row;
  for (const auto& [id, row] : tables.decoCategoryConfig) {
    DecoType* type = types_.Find(row.decoType);
    // A category of an unknown type is dropped, and its pieces then fall out below, as their
    // category isn't found.
    if (!type) continue;
    categories_[id] = {&row, type, {}};
    // The pointer is taken from the container, not from the row, so type and pieces share the
    // stored category.
    type->categories.push_back(categories_.Find(id));
  }
  for (const auto& [id, row] : tables.decoItemConfig) {
    DecoCategory* category = categories_.Find(row.decoCategory);
    if (!category) continue;
    DecoItem& item = items_[id];
    item.row = &row;
    item.category = category;
    category->items.push_back(&item);
  }
}

// A studio has the places that steps of the track open in it. The first step that names one counts.
void DecoElements::BuildStudios(const DecoConfigJson& tables) {
  for (const auto& [id, row] : tables.decoStudioConfig) {
    DecoStudio& studio = studios_[id];
    studio.row = &row;
    studio.events = &events_;
    for (const DecoStudioPoints& points : settings_.DecoStudioSettings.datas)
      if (points.id == id) studio.center = points.center;
    studioList_.push_back(&studio);
  }
  for (const auto& [step, row] : tables.decoUnlockConfig) {
    DecoStudio* studio = studios_.Find(row.studioId);
    if (!studio) continue;
    const int keys = RoomDecoSaveData::Read().KeysFor(step, row.cumulativeKeys);
    // The first step in table order that names the studio sets what it takes: with steps at 3, 5
    // and 9 keys it opens at 3. That holds even if the step names no place.
    if (studio->keys < 0) studio->keys = keys;
    for (const std::string& id : SplitIds(row.placementId))
      if (const DecoPlacementConfig* place = tables.decoPlacementConfig.Find(id))
        BuildPlacement(*studio, *place, keys);
  }
}

void DecoElements::BuildPlacement(DecoStudio& studio, const DecoPlacementConfig& row, int keys) {
  const std::string key = KeyOf(studio.row->id, row.id);
  // A place named again by a later step keeps its first key count: named at 5 and at 9, it opens
  // at 5.
  if (placements_.Find(key)) return;
  DecoPlacement& place = placements_[key];
  place.row = &row;
  place.studio = &studio;
  place.keys = keys;
  place.events = &events_;
  studio.placements.push_back(&place);
  // No wanted categories means that all of the type's categories fit here.
  const std::vector<std::string> wanted = SplitIds(row.specificDecoCategory);
  if (const DecoType* type = types_.Find(row.decoType))
    for (DecoCategory* category : type->categories)
      if (wanted.empty() || std::ranges::find(wanted, category->row->id) != wanted.end())
        place.categories.push_back(category);
  // Puts them in the order the place asks for, which matters because GetIcon takes the first. If
  // b, a is wanted and the type lists a, b, c, then a, b is kept and sorted to b, a. With nothing
  // wanted all compare equal, and the stable sort leaves the table's order.
  std::ranges::stable_sort(place.categories, {}, [&](const DecoCategory* category) {
    return std::ranges::find(wanted, category->row->id) - wanted.begin();
  });
  // The point must match in studio and in name. Without a match it stays null, and the room then
  // makes no entry for the place.
  for (const DecoStudioPoints& points : settings_.DecoStudioSettings.datas)
    for (const ScenePointInfo& point : points.scenePoints)
      if (points.id == studio.row->id && point.id == row.scenePoint) place.point = &point;
}

// An id that no table knows stays saved: the table may come back.
void DecoElements::Furnish(const DecoConfigJson& tables) {
  // Defaults come before the save, so that a saved piece replaces them. A place that is open
  // already gets none, so a place she has cleared stays empty.
  for (const auto& [id, row] : tables.decoDefaultPlacementConfig) {
    DecoPlacement* place = Placement(row.studioId, row.placementId);
    if (place && !place->IsOpen()) place->SetDefault(Item(row.placedItemId));
  }
  for (const DecoStudio* studio : studioList_)
    for (DecoPlacement* place : studio->placements) {
      const DecoStoragePlacementData* saved =
          RoomDecoSaveData::Read().FindPlacement(studio->row->id, place->row->id);
      if (saved && !saved->placedItemId.empty()) place->Restore(Item(saved->placedItemId));
    }
}

void DecoElements::AddToCatalogue() const {
  GameEntry::GetModule<GameConfigManager>().AddConfigDict(studios_);
  GameEntry::GetModule<GameConfigManager>().AddConfigDict(placements_);
  GameEntry::GetModule<GameConfigManager>().AddConfigDict(items_);
}

const DecoPaint* DecoElements::PaintOf(const DecoItem& item) const {
  const std::vector<DecoPaint>& paints = settings_.DecoPaintSettings.datas;
  const auto paint = std::ranges::find(paints, item.row->id, &DecoPaint::id);
  // Null means that no paint is set for this piece. The pointer leads into the stored settings.
  return paint == paints.end() ? nullptr : &*paint;
}

std::vector<DecoStudio*> DecoElements::NewStudios() const {
  std::vector<DecoStudio*> found;
  for (DecoStudio* studio : studioList_)
    if (IsNew(studio->Status())) found.push_back(studio);
  return found;
}

std::vector<DecoPlacement*> DecoElements::NewPlacements() const {
  std::vector<DecoPlacement*> found;
  for (const DecoStudio* studio : studioList_)
    for (DecoPlacement* place : studio->placements)
      if (IsNew(place->Status())) found.push_back(place);
  return found;
}

DecoPlacement* DecoElements::Choose(const DecoStudio& studio, const std::vector<DecoPlacement*>& places) {
  // 0 asks for the place nearest to the studio's centre; any other value, and the default of 1,
  // for the farthest.
  const bool isNearestWanted = GeneralDataMgr::GetInt("RoomDeco_DFCCriteria", 1) == 0;
  DecoPlacement* best = nullptr;
  float bestDistance = -1;  // none: any place is better
  for (DecoPlacement* place : places) {
    if (!place || place->studio != &studio) continue;
    const float distance = place->point ? Length(place->point->position - studio.center) : -1;
    const bool isBetter =
        distance >= 0 && (isNearestWanted ? distance < bestDistance : distance > bestDistance);
    // With distances 2, 5, 3 the farthest is 5 and the nearest 2; on a tie the earlier one stays.
    // A place without a point has -1 and can't replace one that has a distance. As long as none
    // has been measured, the later place wins.
    if (bestDistance >= 0 && !isBetter) continue;
    best = place;
    bestDistance = distance;
  }
  return best;
}

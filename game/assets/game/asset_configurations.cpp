/*
 * Finds assets by id, guid, group or label, and the asset ids that a level or event needs. The
 * catalogue builds its four tables at the first look-up; they hold pointers into `assets`, so that
 * list must stay unchanged from then on. The level and event lists are short of such tables and
 * are searched from the front each time.
 */
#include "game/assets/game/asset_configurations.h"

#include <algorithm>

#include "engine/base/type_info.h"

REGISTER_TYPE(Asset)
REGISTER_TYPE(AssetConfigurations)
REGISTER_TYPE(LevelAssetInfo)
REGISTER_TYPE(LevelAssetConfigurations)
REGISTER_TYPE(EventEntryAssetInfo)
REGISTER_TYPE(EventAssetInfo)
REGISTER_TYPE(EventAssetConfigurations)

void AssetConfigurations::InitMappings() const {
  // An empty list isn't marked as built, so a look-up made before the assets are there doesn't fix
  // empty tables.
  if (_mappings.areBuilt || assets.empty()) return;
  _mappings.areBuilt = true;
  for (const Asset& asset : assets) {
    // Skips the asset entirely: a second one with the same id isn't found by guid, group or label
    // either.
    if (asset.id.empty() || _mappings.byId.contains(asset.id)) continue;
    _mappings.byId[asset.id] = &asset;
    // When two assets share a guid, the first keeps it; the second can still be found by its id,
    // group and labels.
    if (!asset.guid.empty() && !_mappings.byKey.contains(asset.guid)) _mappings.byKey[asset.guid] = &asset;
    if (!asset.aaGroup.empty()) _mappings.byGroup[asset.aaGroup].push_back(&asset);
    for (const std::string& label : asset.labels) {
      std::vector<const Asset*>& bearers = _mappings.byLabel[label];
      // Assets are handled one after another, so looking at the last bearer is enough to drop a
      // repeated label: "a", "b", "a" enters the asset once under "a".
      if (bearers.empty() || bearers.back() != &asset) bearers.push_back(&asset);
    }
  }
}

const Asset* AssetConfigurations::GetAssetById(std::string_view assetId) const {
  InitMappings();
  // Find gives the place of the stored pointer, hence the two stars and the step through it.
  const Asset* const* found = _mappings.byId.Find(assetId);
  return found ? *found : nullptr;
}

const Asset* AssetConfigurations::GetAssetByKey(std::string_view assetKey) const {
  InitMappings();
  const Asset* const* found = _mappings.byKey.Find(assetKey);
  return found ? *found : nullptr;
}

// Null, not an empty list, for an unknown group.
const std::vector<const Asset*>* AssetConfigurations::GetAssetsByGroupId(std::string_view groupId) const {
  InitMappings();
  return _mappings.byGroup.Find(groupId);
}

const std::vector<const Asset*>* AssetConfigurations::GetAssetsByLabel(std::string_view label) const {
  InitMappings();
  return _mappings.byLabel.Find(label);
}

std::vector<std::string> AssetConfigurations::AllGroupIds() const {
  InitMappings();
  std::vector<std::string> ids;
  for (const auto& [group, members] : _mappings.byGroup) ids.push_back(group);
  return ids;
}

// The first entry of a key counts.
template <class Entry, class Key>
static const Entry* Find(const std::vector<Entry>& entries, Key Entry::* field, const auto& key) {
  // The key's type is left open so that a string_view is compared with a std::string without a
  // copy.
  const auto found = std::ranges::find_if(entries, [&](const Entry& entry) { return entry.*field == key; });
  return found == entries.end() ? nullptr : &*found;
}

const std::vector<std::string>* LevelAssetConfigurations::GetLevelAssetIds(int level) const {
  const LevelAssetInfo* info = Find(levelInfos, &LevelAssetInfo::level, level);
  // Null means no entry for the level; an entry that needs nothing gives an empty list.
  return info ? &info->assetIds : nullptr;
}

std::vector<std::string> EventAssetInfo::GetEntryAssetIds(int entryIndex) const {
  const EventEntryAssetInfo* entry = Find(entryInfos, &EventEntryAssetInfo::index, entryIndex);
  // An unknown index still gets the general ids. With x and y for entry 2 and g for all, 2 gives
  // x, y, g and 9 gives g. Repeats are kept.
  std::vector<std::string> ids = entry ? entry->assetIds : std::vector<std::string>();
  ids.insert(ids.end(), generalAssetIds.begin(), generalAssetIds.end());
  return ids;
}

const EventAssetInfo* EventAssetConfigurations::GetEvent(std::string_view eventId) const {
  // An empty id is turned away first, or it would match an entry whose eventId was left empty.
  return eventId.empty() ? nullptr : Find(eventInfos, &EventAssetInfo::eventId, eventId);
}

std::vector<std::string> EventAssetConfigurations::GetEventAssetIds(std::string_view eventId,
                                                                    int eventIndex) const {
  const EventAssetInfo* info = GetEvent(eventId);
  // An unknown event gives an empty list, so the caller can't tell it from one that needs nothing.
  return info ? info->GetEntryAssetIds(eventIndex) : std::vector<std::string>();
}

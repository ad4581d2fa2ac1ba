/*
 * Keeps the look of the player's character in the saved document and gives it back. Load answers
 * with the stored record and fills it first while it isn't valid; Save overwrites it with what the
 * role wears now. Both build the record through Store, which replaces it as a whole. HideOrnaments
 * brings a role in line with the saved choices.
 */
#include "game/characters/role/avatar_dress_data.h"

#include "engine/base/type_info.h"
#include "game/characters/config/avatar_config.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"

REGISTER_TYPE(AvatarDressData)

static const std::string firstPerson = "player";

static const std::pair<const char*, DressCategory> withOrnaments[] = {
    {"Cloth_Dress", DressCategory::Dress}, {"Cloth_Hair", DressCategory::HairStyle}};

// The new record starts with an empty hideAccessory, so whoever wants ornaments kept must write
// them after this call, as Save does.
static void Store(std::string person, const std::vector<std::string>& ids, MorphyType shape) {
  AvatarDressData data{.valid = true, .configId = std::move(person), .morphyType = shape};
  for (const std::string& id : ids) {
    const PropItemConfig_Dress* dress = FindDress(id);
    // Ids that the catalogue doesn't know are dropped here. The split also means that AllIds gives
    // clothes first and make-up last, whatever the order was in ids.
    if (dress) (IsMaterial(dress->clothesType) ? data.makeupIds : data.clothIds).push_back(id);
  }
  *GameEntry::GetModule<StorageManager>().Edit().AvatarDressData = std::move(data);
}

std::vector<std::string> AvatarDressData::AllIds() const {
  std::vector<std::string> ids = clothIds;
  ids.insert(ids.end(), makeupIds.begin(), makeupIds.end());
  return ids;
}

const AvatarDressData& AvatarDressData::Load() {
  const AvatarDressData& saved = *GameEntry::GetModule<StorageManager>().StorageData().AvatarDressData;
  if (saved.valid && saved.configId.empty())
    GameEntry::GetModule<StorageManager>().Edit().AvatarDressData->configId = firstPerson;
  if (saved.valid) return saved;
  const NewFTUESaveData& guided = *GameEntry::GetModule<StorageManager>().StorageData().NewFtueSaveData;
  std::vector<std::string> ids = guided._ftueDresses;
  ids.insert(ids.end(), guided._ftueMakeups.begin(), guided._ftueMakeups.end());
  // Only when the guided start left neither dresses nor make-up do the configured clothes count.
  if (ids.empty())
    if (const AvatarConfig* first = FindAvatar(firstPerson)) ids = first->clothes;
  Store(firstPerson, ids, MorphyType::Normal);
  return saved;
}

void AvatarDressData::Save(const Role& player) {
  Store(player.Person(), player.Look().Ids(), player.Shape());
  for (const auto& [name, category] : withOrnaments)
    GameEntry::GetModule<StorageManager>().Edit().AvatarDressData->hideAccessory[name] =
        player.HidesOrnament(category);
}

void AvatarDressData::HideOrnaments(Role& player) const {
  // A name without an entry leaves that ornament as it is.
  for (const auto& [name, category] : withOrnaments)
    if (const bool* isHidden = hideAccessory.Find(name)) player.ShowOrnament(category, !*isHidden);
}

/*
 * Supplies the hair packs to PageOfferModule: which rows there are, which runs have begun, what is
 * still for sale and what a payment leaves behind. Begin ties a scheduled run to the row with the
 * same number and saves that number as activeIndex. OnSale then gives the sound rows up to that
 * number, save those whose hair she already has. That is judged by her inventory and not by the
 * saved isPaid, so a style that she got elsewhere counts too.
 */
#include "game/events/collection_offers/hair_offer.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/core/saving/storage_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"

TABLE_HOLDER(HairOfferConfigJson)
REGISTER_TYPE(HairOfferItemSaveData)
REGISTER_TYPE(HairOfferSaveData)
GAME_MODULE(HairOfferModule)

static constexpr PageOfferForm form = {.offer = {.type = GameEventType::HairOffer,
                                                 .feature = FeatureID::HairOffer,
                                                 .name = "HairOffer",
                                                 .popup = "HairOffer_Popup",
                                                 .report = "icon_hair_offer",
                                                 .isListedFirst = true},
                                       .packs = "HairOffer",
                                       .bundles = "HairOffer_Multi",
                                       .popup = "ui/HairOffer/HairMultiOfferPopup",
                                       .singlePopup = "ui/HairOffer/HairSingleOfferPopup",
                                       .eventReport = "hair_offer",
                                       .purchaseReport = "hair_offer_purchase",
                                       .reportsPages = true};

// Registers while statics are initialized, before any module exists; form is constexpr and
// therefore ready by then.
static const bool hasDoors = CollectionOfferDoors<HairOfferModule>::Register(form.offer);

HairOfferModule::HairOfferModule() : PageOfferModule(form) {}

static const HairOfferSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().hairOfferSaveData;
}
static HairOfferSaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().hairOfferSaveData; }

// Made when a run comes to her, or when she buys what is older.
static HairOfferItemSaveData& EditRun(int index) {
  // The reference points into the vector, so a later call that appends may invalidate it. Use it
  // at once, as the callers here do.
  auto& list = Edit().list;
  const auto found = std::ranges::find(list, index, &HairOfferItemSaveData::index);
  return found == list.end() ? list.emplace_back(HairOfferItemSaveData{.index = index, .configIndex = index})
                             : *found;
}
static const HairOfferItemSaveData* FindRun(int index) {
  const auto found = std::ranges::find(Read().list, index, &HairOfferItemSaveData::index);
  return found == Read().list.end() ? nullptr : &*found;
}

PageOfferModule::Rows HairOfferModule::AllRows() const {
  Rows rows;
  for (const auto& [id, row] : StaticDataService<HairOfferConfigJson>::Instance().GameData.hairOfferConfig)
    rows.push_back(&row);
  return rows;
}

// With no run begun activeIndex is -1, and this gives 0.
int HairOfferModule::LastIndex() const { return std::max(0, Read().activeIndex); }

// Null while the latest run has no record. The pointer leads into the saved list, so don't keep it
// across EditRun.
const bool* HairOfferModule::IsKnown() const {
  const HairOfferItemSaveData* run = FindRun(Read().activeIndex);
  return run ? &run->isButtonFlyPlayed : nullptr;
}

// ---- runs

std::vector<SavedRun> HairOfferModule::Begun() const {
  std::vector<SavedRun> begun;
  for (const HairOfferItemSaveData& run : Read().list) begun.push_back({.number = run.index});
  return begun;
}

// False when the run has no sound row or an inactive one; the base then makes no event. Taking a
// run up again changes nothing: for run 4 the first call adds a record and sets activeIndex to 4,
// the second finds both in place.
bool HairOfferModule::Begin(const ScheduledRun& run) {
  const int index = run.config->ActivityIndex;
  const auto row = std::ranges::find(SoundRows(), index, &PageOfferConfig::Index);
  if (row == SoundRows().end() || !(*row)->Active) return false;
  if (!FindRun(index)) EditRun(index);
  if (Read().activeIndex != index) Edit().activeIndex = index;
  return true;
}

// ---- what she has

static const PropItemConfig_Dress* StyleOf(const GameReward& reward) {
  const PropItemConfig_Dress* dress = GameEntry::GetModule<GamePropManager>().GetDressConfigById(reward.ID());
  return dress && dress->clothesType == DressCategory::HairStyle ? dress : nullptr;
}
static bool LacksColor(const PropItemConfig_Dress& style) {
  return !style.defaultColor.empty() &&
         GameEntry::GetModule<GamePropManager>().GetItemCount(style.defaultColor) < 1;
}

// A pack stays on sale while one of its styles, or the default colour of one, is missing. Other
// goods don't count, so a pack without any hair style passes for bought.
bool HairOfferModule::IsBought(const PageOfferConfig& row) const {
  return std::ranges::none_of(GoodsOf(row), [](const Ref<GameReward>& reward) {
    const PropItemConfig_Dress* style = StyleOf(*reward);
    return style &&
           (GameEntry::GetModule<GamePropManager>().GetItemCount(style->id) < 1 || LacksColor(*style));
  });
}

// Erasing keeps the order of SoundRows, newest first. With activeIndex 5 and rows 7, 5, 3, 2, of
// which she has the hair of 3, it returns 5 and 2.
PageOfferModule::Rows HairOfferModule::OnSale() const {
  Rows rows = SoundRows();
  std::erase_if(
      rows, [this](const PageOfferConfig* row) { return row->Index > Read().activeIndex || IsBought(*row); });
  return rows;
}

// A pack that belongs to no row is taken for a bundle, which pays for whatever is on sale. This
// must be asked before a bundle's goods are handed out, since OnSale drops a row as soon as she
// has its hair.
PageOfferModule::Rows HairOfferModule::PaidBy(const ShopItem& pack) {
  for (const PageOfferConfig* row : SoundRows())
    if (row->RewardGroupId == pack.PackID()) return {row};
  return OnSale();
}

// Each style brings its own hair colour.
void HairOfferModule::MarkPaid(const PageOfferConfig& row, RewardList&) {
  // The colours go straight into the inventory and the list of extras stays empty. If two styles
  // share a colour, the second finds it there and adds none.
  for (const Ref<GameReward>& reward : GoodsOf(row))
    if (const PropItemConfig_Dress* style = StyleOf(*reward); style && LacksColor(*style))
      GameEntry::GetModule<GamePropManager>().AddItem(style->defaultColor, 1);
  EditRun(row.Index).isPaid = true;
}

// The event goes first, so that no run is left over that the emptied save doesn't know. With
// lastIndex 3, runs 1 to 3 get records marked as already shown.
void HairOfferModule::ResetForDebugging(int lastIndex) {
  DropEvent();
  Edit() = {};
  Edit().activeIndex = lastIndex;
  for (int index = 1; index <= lastIndex; ++index) EditRun(index).isButtonFlyPlayed = true;
}

/*
 * Sells whole collections in timed runs, on top of PageOfferModule. Begin gives a run its own set
 * of rows, which ChooseSet takes from a saved pool; OnSale shows what is unbought of that set. A
 * purchase passes through the save: Remember notes the rows asked for, PaidBy finds them again and
 * MarkPaid records them. Outside a sale, while FantasyWish is open, unbought rows can still be
 * sold, by another pack.
 */
#include "game/events/collection_offers/fantasy_sale.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/common/fantasy_wish.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/saving/storage_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/shop_module.h"

REGISTER_TYPE(FantasySaleConfig)
TABLE_HOLDER(FantasySaleConfigJson)
REGISTER_TYPE(FantasySaleEventSaveData)
REGISTER_TYPE(FantasySaleSaveData)
GAME_MODULE(FantasySaleModule)

static constexpr int firstRun = 12, runsOfRound = 3;
// A round of three runs uses 15 places of the pool: 0 to 4, 5 to 9 and 10 to 14.
static constexpr std::size_t mostInRun = 5;

static constexpr PageOfferForm form = {.offer = {.type = GameEventType::FantasySale,
                                                 .feature = FeatureID::FantasySale,
                                                 .name = "FantasySale",
                                                 .popup = "FantasySale_Popup",
                                                 .collectionTitle = "txt_Wardrobe_title_Fantasy",
                                                 .report = "icon_fantasy"},
                                       .packs = "FantasySale",
                                       .bundles = "FantasyCollection_Multi",
                                       .popup = "ui/FantasySale/FantasyMultiSalePopup",
                                       .singlePopup = "ui/FantasySale/FantasySalePopup",
                                       .eventReport = "fantasy_collection",
                                       .purchaseReport = "fantasy_collection_purchase"};

static const bool hasDoors = CollectionOfferDoors<FantasySaleModule>::Register(form.offer);

FantasySaleModule::FantasySaleModule() : PageOfferModule(form) {}

static const FantasySaleSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().FantasySaleSaveData;
}
static FantasySaleSaveData& Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().FantasySaleSaveData;
}
// The cast relies on AllRows, which returns FantasySaleConfig rows and nothing else.
static const FantasySaleConfig& Tale(const PageOfferConfig& row) {
  return static_cast<const FantasySaleConfig&>(row);
}
static bool Holds(const std::vector<int>& indices, int index) {
  return std::ranges::find(indices, index) != indices.end();
}

PageOfferModule::Rows FantasySaleModule::AllRows() const {
  Rows rows;
  for (const auto& [id, row] :
       StaticDataService<FantasySaleConfigJson>::Instance().GameData.fantasySaleConfig)
    rows.push_back(&row);
  return rows;
}

// A negative activeIndex counts as 0.
int FantasySaleModule::LastIndex() const { return std::max(0, Read().activeIndex); }
const bool* FantasySaleModule::IsKnown() const { return &Read().isButtonFlyPlayed; }

// ---- packs

ShopItem* FantasySaleModule::PackOf(const PageOfferConfig& row) const {
  return IsActive() ? PageOfferModule::PackOf(row)
                    : GameEntry::GetModule<ShopModule>().GetShopItemById(Tale(row).DailyRewardGroupId);
}

std::string FantasySaleModule::IconOf(const PageOfferConfig& row, const GameReward& piece) const {
  return piece.ID() == Tale(row).RewardHRId ? Tale(row).RewardHRIconPath : "";
}

// The first row with this collection decides; an unknown collection has no extra.
static std::string GetCollectionAdditionalRewardId(std::string_view collection) {
  for (const auto& [id, row] :
       StaticDataService<FantasySaleConfigJson>::Instance().GameData.fantasySaleConfig)
    if (row.CollectionId == collection) return row.AdditionalReward;
  return {};
}

void FantasySaleModule::LaterInit() {
  PageOfferModule::LaterInit();
  // The shops get a plain function to call, so they can ask for the extra piece without knowing
  // this module.
  DressShops::ExtraOf = &GetCollectionAdditionalRewardId;
}

// ---- what she has

// Also when all of it came to her in other ways.
bool FantasySaleModule::IsBought(const PageOfferConfig& row) const {
  // A paid record settles it, whatever she owns now. Without one, the row is bought when she has
  // at least one of each of its goods; a row with no goods passes that test too.
  const auto record = std::ranges::find(Read().list, row.Index, &FantasySaleEventSaveData::index);
  if (record != Read().list.end() && record->isPaid) return true;
  return std::ranges::none_of(GoodsOf(row), [](const Ref<GameReward>& piece) {
    return GameEntry::GetModule<GamePropManager>().GetItemCount(piece->ID()) < 1;
  });
}

PageOfferModule::Rows FantasySaleModule::Unbought() const {
  Rows rows = SoundRows();
  std::erase_if(rows, [this](const PageOfferConfig* row) { return IsBought(*row); });
  return rows;
}

PageOfferModule::Rows FantasySaleModule::OnSale() const {
  // The set holds values of Index, not positions in the table. No set for the active run, or no
  // event, means that nothing is on sale.
  const std::vector<int>* set = Read().scheduleToConfigIndices.Find(Read().activeIndex);
  if (!set || !BaseEvent()) return {};
  Rows rows = Unbought();
  std::erase_if(rows, [set](const PageOfferConfig* row) { return !Holds(*set, row->Index); });
  return rows;
}

PageOfferModule::Rows FantasySaleModule::InDressup() const {
  // With the wish open and no sale running, she may be offered any unbought row, not just those of
  // a set.
  return FantasyWish::IsOpen() && !IsActive() ? Unbought() : OnSale();
}

bool FantasySaleModule::IsSelling(std::string_view dressId) const {
  if (!FantasyWish::IsOpen() || IsActive()) return PageOfferModule::IsSelling(dressId);
  const PropItemConfig_Dress* dress = GameEntry::GetModule<GamePropManager>().GetDressConfigById(dressId);
  return dress && std::ranges::any_of(SoundRows(), [&](const PageOfferConfig* row) {
           // The collection is compared first, so the costlier IsBought is reached only for a row
           // that matches. This is asked for very many pieces.
           return Tale(*row).CollectionId == dress->collectionId && !IsBought(*row);
         });
}

// A new request for the same pack replaces the old one. Ids are kept instead of pointers, because
// the list is saved and has to be matched with the table again.
void FantasySaleModule::Remember(const ShopItem& pack, const Rows& pages) {
  std::vector<std::string>& ids = Edit().purchasingShopIdToModelIds[pack.PackID()];
  ids.clear();
  for (const PageOfferConfig* row : pages) ids.push_back(row->id);
}

// The rows come back in the table's order, and an id whose row is no longer sound drops out. A
// second call for the same pack finds no entry and returns nothing.
PageOfferModule::Rows FantasySaleModule::PaidBy(const ShopItem& pack) {
  const std::vector<std::string>* asked = Read().purchasingShopIdToModelIds.Find(pack.PackID());
  if (!asked) return {};
  Rows rows = SoundRows();
  std::erase_if(rows, [asked](const PageOfferConfig* row) {
    return std::ranges::find(*asked, row->id) == asked->end();
  });
  // Erased last, because asked points into the saved entry and the filter above reads it.
  Edit().purchasingShopIdToModelIds.erase(pack.PackID());
  return rows;
}

void FantasySaleModule::MarkPaid(const PageOfferConfig& row, RewardList& extra) {
  auto& list = Edit().list;
  if (std::ranges::find(list, row.Index, &FantasySaleEventSaveData::index) == list.end())
    list.push_back({.index = row.Index});
  // Searched again, because push_back may have moved the list and made earlier iterators invalid.
  // Each Index keeps a single record, however often it is paid.
  std::ranges::find(list, row.Index, &FantasySaleEventSaveData::index)->isPaid = true;
  // The extra piece is only made here and added to the caller's list; this method doesn't give it
  // to her.
  if (!Tale(row).AdditionalReward.empty())
    extra.push_back(GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::Store,
                                                                        {Tale(row).AdditionalReward, 1}));
}

// What is sold while the sale is closed is what a contest has wished for.
std::string_view FantasySaleModule::ReportOf(const ShopItem& pack) const {
  const bool isDaily = std::ranges::any_of(SoundRows(), [&](const PageOfferConfig* row) {
    return Tale(*row).DailyRewardGroupId == pack.PackID();
  });
  return isDaily ? "fashion_contest_purchase" : PageOfferModule::ReportOf(pack);
}

// ---- runs

std::vector<SavedRun> FantasySaleModule::Begun() const {
  // A run counts as begun once a set has been saved for it, even an empty one.
  std::vector<SavedRun> begun;
  for (const auto& [index, tales] : Read().scheduleToConfigIndices) begun.push_back({.number = index});
  return begun;
}

bool FantasySaleModule::Begin(const ScheduledRun& run) {
  const int index = run.config->ActivityIndex;
  if (index < firstRun) return false;
  // The set is chosen once for each run and then read from the save, so it doesn't change when the
  // run is begun again.
  if (!Read().scheduleToConfigIndices.Find(index)) ChooseSet(index);
  if (Read().activeIndex != index) Edit().activeIndex = index;
  // Find can't be null here, since ChooseSet has stored an entry. An empty set means there was
  // nothing left to sell, and the run is refused.
  return !Read().scheduleToConfigIndices.Find(index)->empty();
}

void FantasySaleModule::ChooseSet(int index) {
  // Run 12 starts at place 0, run 13 at 5, run 14 at 10, and run 15 at 0 again. The index must not
  // be below firstRun, which both callers check.
  const std::size_t from = std::size_t((index - firstRun) % runsOfRound) * mostInRun;
  FillPool(from);
  FantasySaleSaveData& saved = Edit();
  std::vector<int> set;
  // The set may be short: with 12 places in the pool, the run that starts at 10 gets two.
  for (std::size_t i = from; i < saved.pools.size() && set.size() < mostInRun; ++i)
    set.push_back(saved.pools[i]);
  saved.activeIndex = index;
  saved.isButtonFlyPlayed = false;
  saved.scheduleToConfigIndices[index] = set;
  const Rows& rows = SoundRows();  // the newest first: in her wardrobe it comes last
  for (auto row = rows.rbegin(); row != rows.rend(); ++row)
    if (Holds(set, (*row)->Index))
      GameEntry::GetModule<GameWardrobeModule>().AddNewCollection(Tale(**row).CollectionId);
}

// It is filled once. Places that this round has used already stay as they are.
void FantasySaleModule::FillPool(std::size_t from) {
  FantasySaleSaveData& saved = Edit();
  const Rows unbought = Unbought();
  // A negative roundIndex marks a pool that was never filled; it then takes all unbought rows in
  // the table's order.
  if (saved.roundIndex < 0) {
    saved.roundIndex = 0;
    saved.pools.clear();
    for (const PageOfferConfig* row : unbought) saved.pools.push_back(row->Index);
  } else if (from < saved.pools.size()) {
    const auto isGone = [&](int index) {  // bought, or no longer in the table
      return std::ranges::find(unbought, index, &PageOfferConfig::Index) == unbought.end();
    };
    // Later entries move up into the gaps. From place 5, if the entry at 6 has been bought, 0 to 4
    // stay, 7 becomes 6, and this run still finds five if enough are left.
    saved.pools.erase(std::remove_if(saved.pools.begin() + std::ptrdiff_t(from), saved.pools.end(), isGone),
                      saved.pools.end());
  }
}

std::vector<EventCollection> FantasySaleModule::GetCollectionList() const {
  const Rows onSale = OnSale();
  std::vector<EventCollection> collections;
  for (const PageOfferConfig* row : SoundRows()) {
    const std::string& id = Tale(*row).CollectionId;
    // A collection that she doesn't own yet is left out, whether it is on sale or not.
    if (GameEntry::GetModule<GamePropManager>().GetItemCount(id) < 1) continue;
    EventCollection collection{
        .eventId = row->id, .collectionId = id, .titleKey = std::string(Form().collectionTitle)};
    // The pointers can be compared because both lists refer to the same table rows.
    collection.isEnd = std::ranges::find(onSale, row) == onSale.end();
    if (!collection.isEnd) {
      // BaseEvent() exists here: without it OnSale is empty and every collection counts as ended.
      collection.startTime = BaseEvent()->startTime();
      collection.endTime = collection.saleTime = BaseEvent()->endTime();
    }
    collections.push_back(std::move(collection));
  }
  return collections;
}

void FantasySaleModule::ResetForDebugging(int lastIndex) {
  DropEvent();
  Edit() = {};
  if (lastIndex < firstRun) return;
  ChooseSet(lastIndex);
  // Set after ChooseSet, which clears it for a new run.
  Edit().isButtonFlyPlayed = true;
}

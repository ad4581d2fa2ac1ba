/*
 * Takes an offer of single pieces from its turn in the calendar to its close. CheckGenerateEvent
 * drops an offer that is over, finds or begins the saved run that the calendar names, and builds a
 * PickOffer from that run and its row. The present run is the last one in the saved list, and
 * offer_ is its counterpart in memory; selling and counting need both. Give writes purchases into
 * the save and ends the run when few enough pieces are left; the offer itself stays until the next
 * CheckGenerateEvent.
 */
#include "game/events/collection_offers/pick_offer.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/common/features.h"
#include "game/common/home_decorations.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/game_global_util.h"
#include "game/events/collection_offers/pick_offer_popup.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/reward_group_config.h"

REGISTER_TYPE(PickOfferConfig)
REGISTER_TYPE(PickOfferRun)
REGISTER_TYPE(PickOfferSaveData)

static constexpr int usualPlace = 99;  // of what belongs to no collection

static int PlaceOf(const PickOffer::Piece& piece) {
  const PropItemConfig_Dress* dress =
      GameEntry::GetModule<GamePropManager>().GetDressConfigById(piece.reward->ID());
  return dress ? dress->collectionIndex : usualPlace;
}

// ---- one run

PickOffer::PickOffer(const PickOfferModule& module, const PickOfferConfig& row, const PickOfferRun& run)
    : module_(module),
      row_(row),
      start_(EventRuns::StartOf(NameOf(eventType()), run)),
      end_(EventRuns::EndOf(NameOf(eventType()), run)) {
  // A pack without a reward config, or whose reward can't be generated, is left out, so there may
  // be fewer pieces than rows in the group.
  for (const RewardGroupConfig* pack : RewardConfigControl::GetGroupList(row.rewardGroupId))
    if (const RewardConfig* config = pack->GetRewardConfig())
      if (Ref<GameReward> reward =
              GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::Store, *config))
        pieces_.push_back({pack->id, std::move(reward)});
  // Stable, so that pieces with the same place, such as several at usualPlace, keep the order of
  // the table.
  std::ranges::stable_sort(pieces_, {}, &PlaceOf);
  // ids_ holds views and no copies: the texts behind them must live as long as the offer does.
  for (const Piece& piece : pieces_) ids_.push_back(piece.reward->ID());
}

GameEventType PickOffer::eventType() const { return module_.Form().type; }

// The pointer goes into pieces_ and ends with the offer.
const PickOffer::Piece* PickOffer::FindPiece(std::string_view packId) const {
  const auto found = std::ranges::find(pieces_, packId, &Piece::packId);
  return found == pieces_.end() ? nullptr : &*found;
}

bool PickOffer::HasPiece(std::string_view dressId) const {
  return std::ranges::find(ids_, dressId) != ids_.end();
}

// ---- its control

void PickOfferModule::LaterInit() {
  rows_ = AllRows();
  // Unsound rows go before a run can begin, so FindRow doesn't find them and GetCollectionList
  // doesn't list them.
  std::erase_if(rows_, [this](const PickOfferConfig* row) { return !IsSound(*row); });
  HomeDecorations::Register(std::string(Form().name), [this]() -> std::optional<DecorationItemData> {
    if (!IsActive()) return std::nullopt;
    return DecorationItemData{offer_->startTime(), offer_->Row().SceneDecoration};
  });
}

Task<> PickOfferModule::Open(std::string source) { return PickOfferPopup::Show(*this, std::move(source)); }

// Null without an offer, even if old runs are saved. The pointer goes into the saved list, so it
// must not be kept while a run is added or the list is reordered.
const PickOfferRun* PickOfferModule::CurrentRun() const {
  return offer_ && !Read().list.empty() ? &Read().list.back() : nullptr;
}

// CurrentRun() needs no check of its own here: an offer is made from a saved run, and
// ResetForDebugging drops the offer before it empties the list.
bool PickOfferModule::IsActive() const { return offer_ && !CurrentRun()->isEnd && offer_->IsShow(); }

// Asked for thousands of pieces: the clock comes last.
bool PickOfferModule::IsSelling(std::string_view dressId) const {
  return offer_ && offer_->HasPiece(dressId) && IsActive();
}

bool PickOfferModule::IsBought(const PickOffer::Piece& piece) const {
  const auto& bought = Read().purchasedPacks;
  return std::ranges::find(bought, piece.packId) != bought.end() ||
         GameEntry::GetModule<GamePropManager>().GetItemCount(piece.reward->ID()) > 0;
}

int PickOfferModule::CountLeft() const {
  return offer_ ? int(std::ranges::count_if(offer_->Pieces(),
                                            [this](const auto& piece) { return !IsBought(piece); }))
                : 0;
}

RewardList PickOfferModule::Give(const std::vector<std::string>& packIds) {
  RewardList pieces;
  for (const std::string& packId : packIds) {
    const PickOffer::Piece* piece = offer_ ? offer_->FindPiece(packId) : nullptr;
    // A pack named twice is given once: the first time puts it into purchasedPacks, and IsBought
    // then turns the second away.
    if (!piece || IsBought(*piece)) continue;
    pieces.push_back(piece->reward);
    Edit().purchasedPacks.push_back(packId);
  }
  GameEntry::GetModule<RewardModule>().DoReward(pieces);
  // CountLeft already sees the packs noted above. Of five pieces with MostLeft() at 1, buying
  // three leaves two and the run goes on; buying the fourth leaves one and ends it. A call that
  // gave nothing ends nothing.
  if (!pieces.empty() && CountLeft() <= MostLeft()) {
    Edit().list.back().isEnd = true;
    GameEntry::GetModule<GameWardrobeModule>().UpdateEvents();
    HomeDecorations::Update();
    MapButtons::Refresh(std::string(Form().name)).Forget();
  }
  return pieces;
}

// ---- runs

bool PickOfferModule::IsEnable() const { return Features::IsOpen(Form().feature); }

bool PickOfferModule::IsSound(const PickOfferConfig& row) const {
  if (RewardConfigControl::GetGroupList(row.rewardGroupId).empty()) return false;
  const bool hasCollection =
      GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(row.CollectionID);
  if (!hasCollection) LogError("{0}: no collection {1}", row.id, row.CollectionID);
  return hasCollection;
}

const PickOfferConfig* PickOfferModule::FindRow(int index) const {
  for (const PickOfferConfig* row : rows_)
    if (row->Index == index) return row;
  return nullptr;
}

// The end of the run with number 1 in the calendar, or an empty DateTime if she has not had that
// run.
DateTime PickOfferModule::GetFirstActivityEndTime() const {
  const auto& list = Read().list;
  const auto first = std::ranges::find(list, 1, &PickOfferRun::targetIndex);
  return first == list.end() ? DateTime() : EventRuns::EndOf(NameOf(Form().type), *first);
}

// True when the offer has changed, be it gone or new. The old one is dropped first, so that the
// next can come in the same call.
bool PickOfferModule::CheckGenerateEvent() {
  const bool hasEnded = EndOffer();
  if (offer_) return false;
  const PickOfferRun* run = FindOrBeginRun();
  // A run that was sold out remains in the save, and the calendar may still name it; isEnd keeps
  // it from getting an offer again.
  const PickOfferConfig* row = run && !run->isEnd ? FindRow(run->configIndex) : nullptr;
  if (!row) return hasEnded;
  offer_ = std::make_unique<PickOffer>(*this, *row, *run);
  return true;
}

bool PickOfferModule::EndOffer() {
  // An announced offer stays as well, though it isn't on sale yet. A sold-out one goes at once,
  // whatever its dates say.
  if (!offer_ || (!CurrentRun()->isEnd && (offer_->IsShow() || offer_->IsTeaser()))) return false;
  offer_ = nullptr;
  return true;
}

const PickOfferRun* PickOfferModule::FindOrBeginRun() {
  if (!IsEnable()) return nullptr;
  const auto& begun = Read().list;
  const DateTime now = GameGlobalUtil::Now(), from = FirstDate();
  const ScheduledRun* schedule =
      EventRuns(NameOf(Form().type), {begun.begin(), begun.end()}).Current([&](const ScheduledRun& next) {
        // A first run may come at any time. A later one must start no earlier than FirstDate, and
        // the clock must have reached that date too.
        return next.IsFirst() || (next.start >= from && now >= from);
      });
  if (!schedule) return nullptr;
  const int number = schedule->config->ActivityIndex;
  if (const auto known = std::ranges::find(begun, number, &PickOfferRun::targetIndex); known != begun.end()) {
    // The known run moves to the end, since CurrentRun takes the last one; the others keep their
    // order. With runs 1, 2, 3 and the calendar at 2, the list becomes 1, 3, 2. If it is last
    // already, nothing moves.
    auto& list = Edit().list;  // behind it stands what had begun while her clock was ahead
    std::rotate(list.begin() + (known - begun.begin()), list.begin() + (known - begun.begin()) + 1,
                list.end());
    return &list.back();
  }
  const PickOfferConfig* row = FindRow(NextIndex(*schedule));
  // Nothing has been saved up to here, so without a sound row a later call can try again.
  if (!row) return nullptr;
  PickOfferSaveData& saved = Edit();
  saved.list.push_back(
      {.configIndex = row->Index, .targetIndex = number, .startTime = schedule->IsFirst() ? now.ticks : 0});
  saved.lastIndex = row->Index;
  // The list belongs to the newest run alone: a pack id that came again would otherwise count as
  // bought from the start.
  saved.purchasedPacks.clear();
  GameEntry::GetModule<GameWardrobeModule>().AddNewCollection(row->CollectionID);
  PresentAnew();
  return &saved.list.back();
}

std::vector<EventCollection> PickOfferModule::GetCollectionList() const {
  std::vector<const PickOfferConfig*> rows = rows_;
  std::ranges::sort(rows, std::greater(), &PickOfferConfig::Index);
  std::vector<EventCollection> collections;
  for (const PickOfferConfig* row : rows) {
    // She gets to see a collection here once she owns its item, newest row first.
    if (GameEntry::GetModule<GamePropManager>().GetItemCount(row->CollectionID) < 1) continue;
    EventCollection collection{.eventId = row->id,
                               .collectionId = row->CollectionID,
                               .titleKey = std::string(Form().collectionTitle)};
    // Comparing addresses is enough, as offer_ was built with a row out of rows_. All rows but
    // that one count as ended, and have no times.
    collection.isEnd = !offer_ || &offer_->Row() != row || CurrentRun()->isEnd;
    if (!collection.isEnd) {
      collection.startTime = offer_->startTime();
      collection.endTime = collection.saleTime = offer_->endTime();
    }
    collections.push_back(std::move(collection));
  }
  return collections;
}

void PickOfferModule::ResetForDebugging(int lastIndex) {
  // The offer goes before the list: IsActive and EndOffer would otherwise look for a last run in
  // an empty one.
  offer_ = nullptr;
  PickOfferSaveData& saved = Edit();
  saved.list.clear();
  saved.purchasedPacks.clear();
  saved.lastIndex = lastIndex;
  // Makes runs as if rows 1 to lastIndex had come in turn: 3 gives three runs, each with the same
  // number for row and calendar. With 0 the list stays empty.
  for (int index = 1; index <= lastIndex; ++index)
    saved.list.push_back({.configIndex = index,
                          .targetIndex = index,
                          .isButtonFlyPlayed = true,
                          .startTime = GameGlobalUtil::Now().ticks});
}

void PickOfferModule::PassFirstForDebugging() {
  ResetForDebugging(1);
  // The reset has left exactly one run, so front() exists; its start moves from now to tick 0.
  Edit().list.front().startTime = 0;
}

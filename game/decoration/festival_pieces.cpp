// What the festivals may ask about their pieces.
#include "game/common/festival_furniture.h"

#include "game/common/home_popups.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/decoration/room_deco_module.h"
#include "game/items/inventory/price.h"

static RoomDecoModule& Studios() { return GameEntry::GetModule<RoomDecoModule>(); }

// Joins each decoration item with its row in the store's lock table, which gives the price. An
// item without such a row is left out, so the list may be shorter than the festival's set.
std::vector<FestivalPiece> FestivalPiece::Of(FestivalType festival) {
  std::vector<FestivalPiece> pieces;
  const auto& prices = StaticDataService<StoreLockConfigJson>::Instance().GameData.storeLockConfig;
  for (const auto& [id, item] : Studios().elements.Items()) {
    const StoreLockConfig* price = prices.Find(item.row->festivalLockId);
    // Without the test for None, a call with None would gather the pieces that belong to no
    // festival.
    if (festival != FestivalType::None && item.row->FestivalType == festival && price)
      pieces.push_back({id, item.GetName(), item.row->festivalAutoPlacementID,
                        GameMultilingualModule::GetLocalizationText(item.category->type->row->name),
                        price->currencyCount});
  }
  return pieces;
}

bool FestivalPiece::AreWanted() { return Studios().IsIntroduced() && Studios().IsIntroOver(); }

int FestivalPiece::OpenPlaces() {
  int count = 0;
  // Summed over all studios: 2, 0 and 3 open places give 5.
  for (const DecoStudio* studio : Studios().elements.Studios()) count += studio->OpenCount();
  return count;
}

void FestivalPiece::ShowInfo(const std::string& id) {
  // Returns at once and doesn't wait until the popup is closed.
  HomePopups::UntilClosed("ui/room_deco/DecoItemInfoPop", Arguments(id)).Forget();
}

void FestivalPiece::PutInPlace(const std::string& id) {
  StudioVisit* visit = StudioVisit::Current();
  DecoItem* item = Studios().elements.Item(id);
  // Nothing happens outside a visit or for an unknown id.
  if (visit && item) visit->PutInPlace(*item);
}

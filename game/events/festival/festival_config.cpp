/*
 * Answers questions from the loaded festival tables: the row for an index, the rewards of an
 * event, and which of the two coins a festival uses.
 */
#include "game/events/festival/festival_config.h"

#include "engine/base/type_info.h"
#include "game/items/catalogue/prop_id.h"

REGISTER_TYPE(FestivalEventConfig)
REGISTER_TYPE(FestivalRewardConfig)
TABLE_HOLDER(FestivalEventConfigJson)

bool FestivalEventConfig::HasLanterns() const {
  // From Christmas on, even values have lanterns and odd ones bonbons; earlier values all have
  // bonbons. Renumbering the enum would therefore change a festival's coin.
  return FestivalType >= ::FestivalType::Christmas && int(FestivalType) % 2 == 0;
}

std::string_view FestivalEventConfig::Coin() const {
  return HasLanterns() ? PropID::FestivalCoin_A : PropID::FestivalCoin_B;
}

static FestivalEventConfigJson& Tables() {
  return StaticDataService<FestivalEventConfigJson>::Instance().GameData;
}

void FestivalTables::NamePictures() {
  for (auto& [id, row] : Tables().festivalEventConfig) row.NamePictures();
}

const FestivalEventConfig* FestivalTables::Find(int index) {
  return RowWith(index, Tables().festivalEventConfig);
}

// The pointers lead into the table itself and hold only as long as its rows stay in place. An
// unknown eventId gives an empty list.
FestivalPresents FestivalTables::GetRewardList(const std::string& eventId) {
  FestivalPresents presents;
  for (const auto& [id, row] : Tables().festivalRewardConfig)
    if (row.eventId == eventId) presents.push_back(&row);
  return presents;
}

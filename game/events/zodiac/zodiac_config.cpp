/*
 * Reads the zodiac's tables: what a win pays, which coin a sign uses, and the track of stars that
 * belongs to an event. Tracks point into the loaded tables and own nothing.
 */
#include "game/events/zodiac/zodiac_config.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/items/catalogue/prop_id.h"

REGISTER_TYPE(MissionCurrencyRewardConfig)
REGISTER_TYPE(ZodiacEventConfig)
REGISTER_TYPE(ZodiacRewardConfig)
TABLE_HOLDER(ZodiacConfigJson)

int MissionCurrencyRewardConfig::GetRewardAmount(const Win& win) const {
  if (win.kind == WinKind::Battle) return ootd;
  if (win.kind == WinKind::Contest) return fashionContest;
  // Asked before the comparison below, where 0 stars would otherwise count as a repeat.
  if (win.stars == 0) return 0;
  // With 2 stars now and 2 before, she gets repeat; with 3 now and 2 before, OfNewStars decides.
  return win.stars <= win.starsBefore ? repeat : win.OfNewStars(star1, star2, star3);
}

std::string_view ZodiacEventConfig::Coin() const {
  return IsSun() ? PropID::ZodiacCoin_A : PropID::ZodiacCoin_B;
}

static const ZodiacConfigJson& Tables() { return StaticDataService<ZodiacConfigJson>::Instance().GameData; }

const ZodiacEventConfig* ZodiacTables::Find(int index) { return RowWith(index, Tables().zodiacConfig); }

ZodiacTrack ZodiacTables::GetRewardList(const std::string& eventId) {
  ZodiacTrack track;
  for (const auto& [id, row] : Tables().zodiacRewardConfig)
    if (row.eventId == eventId) track.push_back(&row);
  std::ranges::stable_sort(track, {}, &ZodiacRewardConfig::index);
  return track;
}

bool ZodiacTables::IsSound(const ZodiacTrack& track) {
  if (track.size() != MAP_SIZE) return false;
  int last = 0;
  for (int i = 0; i < MAP_SIZE; ++i) {
    const ZodiacRewardConfig& star = *track[std::size_t(i)];
    // As last begins at 0, the first star must cost at least 1. Costs of 5, 12, 12 fail at the
    // third.
    if (star.index != i + 1 || star.expAmount <= last || !star.reward.IsValid()) return false;
    last = star.expAmount;
  }
  return true;
}

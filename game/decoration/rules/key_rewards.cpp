// The keys that she wins with missions and battles: they open more of her studios.
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/decoration/room_deco_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/rewards/extra_rewards.h"

static int KeysFor(const Win& win) {
  const auto keys = [](const char* what) {
    return GeneralDataMgr::GetInt(std::string("RoomDeco_Mission_") + what);
  };
  // A battle is settled before the stars are looked at, so they don't change its keys.
  if (win.kind == WinKind::Battle) return keys("OOTD");
  // This must come before the next test: a mission with 0 stars and 0 before would otherwise pass
  // as a repeat and earn its keys.
  if (win.kind != WinKind::Mission || win.stars == 0) return 0;
  if (win.stars <= win.starsBefore) return keys("Repeat");
  return win.OfNewStars(keys("1Star"), keys("2Star"), keys("3Star"));
}

static std::vector<RewardConfig> KeyRewards(const Win& win) {
  const RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  // Without the finished introduction, or once she has all keys, the win gets no extra reward.
  if (!studios.IsIntroduced() || !studios.IsIntroOver() || studios.keys.HasAll()) return {};
  const int keys = KeysFor(win);
  return {{std::string(keys == 1 ? PropID::RoomDecoKey_1 : PropID::RoomDecoKey), keys}};
}
static const bool isRegistered = Registry<ExtraReward>::Add({"RoomDecoration", &KeyRewards});

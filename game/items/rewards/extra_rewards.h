// ExtraRewards: what events add in their own currency to what she wins, and who takes a share of what she is paid.
//
//   static std::vector<RewardConfig> CoinsFor(const Win& win) {  // none while the maze isn't open
//     return {{std::string(PropID::MazeCoin), win.OfNewStars(row.MissionStar1, row.MissionStar2, row.MissionStar3)}};
//   }
//   static const bool isRegistered = Registry<ExtraReward>::Add({"Maze", &CoinsFor});
//
//   ExtraRewards::OnPaid.Add(this, [this](const RewardList& rewards, bool isMultiplied) { ... });
#pragma once
#include <vector>

#include "engine/base/event.h"
#include "game/core/tables/place_config.h"
#include "game/items/rewards/reward_module.h"

enum class WinKind { Mission, Battle, Contest };

struct Win {
  WinKind kind = WinKind::Mission;
  int stars = 0, starsBefore = 0;                          // of a mission: this time, and at best before
  int OfNewStars(int first, int second, int third) const;  // the sum of what the newly reached ones are worth
};

struct ExtraReward {
  std::string_view name;
  std::vector<RewardConfig> (*answer)(const Win& win);
  auto Place() const { return PlaceConfig::Of(std::string(name), &PlaceConfig::prizes); }
};

struct ExtraRewards {
  // Stands before the win's own rewards. Ask once for each win: some draw how much they give.
  static std::vector<RewardConfig> For(const Win& win);

  // Whoever pays for a mission or a battle raises it right after the grant, and once more when a video has multiplied
  // the same rewards; then only what was added counts.
  static inline Event<const RewardList&, bool /*isMultiplied*/> OnPaid;
};

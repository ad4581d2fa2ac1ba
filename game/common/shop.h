// Shop: what other features ask of the shop. game/shop defines it.
#pragma once
#include <string>
#include <vector>

#include "engine/base/task.h"
#include "game/items/rewards/game_reward.h"

struct Shop {
  static bool Exists(const std::string& group);  // it sells such things: "Coins"
  static void Open(const std::string& group);    // and shows them; only from the home and what its menu opens
  // More of what a video has just brought, or the cat. Ends when she has closed it; at once if the shop has none.
  static Task<> OfferMore(Ref<GameReward> reward, bool byCat = false);
  // Sells one of these things, or none, under a title; false at once when the shop lacks one of them.
  // Analytics learn for which mission.
  static Task<bool> OfferOnce(std::string titleKey, std::vector<std::string> ids, std::string missionId);
  static bool HasFreeGift();                  // it can be taken now
  static std::string TakeRequestedSection();  // for the shop's panel: where it was asked to begin
};

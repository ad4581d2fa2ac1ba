// BotDataInitializer: fills the wardrobe of the rivals from the game's tables. They own everything, and their pieces are worth
// what the player's are.
#pragma once
#include "game/bots/bot_data_model.h"

struct PropItemConfig_Dress;

struct BotDataInitializer {
  // One for all modes, made when the first rival is asked for.
  static const BotDataModel& DataModel();
  static void Initialize(BotDataModel& wardrobe, const std::vector<const PropItemConfig_Dress*>& dresses);
};

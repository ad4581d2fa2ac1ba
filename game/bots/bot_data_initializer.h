// BotDataInitializer: fills the wardrobe of the rivals from the game's tables. They own everything that is on this phone, and
// their pieces are worth what the player's are.
#pragma once
#include "game/bots/bot_data_model.h"

struct PropItemConfig_Dress;

struct BotDataInitializer {
  // One for all modes, made when the first rival is asked for, and anew when more has come.
  static const BotDataModel& DataModel();
  // A generator of this kind, made with its first rival after the start: it reads the whole catalogue.
  template <class Generator>
  static const Generator& Ready() {
    static Generator generator;
    static const BotDataModel* wardrobe = nullptr;
    if (const BotDataModel* now = &DataModel(); now != wardrobe) {
      wardrobe = now;
      generator.Initialize(*now);
    }
    return generator;
  }
  static void Initialize(BotDataModel& wardrobe, const std::vector<const PropItemConfig_Dress*>& dresses);
};

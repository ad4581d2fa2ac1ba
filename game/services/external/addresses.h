// AddressSettings: where the game sends the player: pages about her rights, our mail, the store.
#pragma once
#include <string>

#include "game/core/tables/settings.h"

struct AddressSettings : GameSettingsModule<AddressSettings> {
  // {0} is the player's language. Without "https://" it is a page that ships with the game.
  std::string privacyPolicy, termsOfUse;
  std::string supportMail, storePage;
  RECORD_OF(SettingsModule, privacyPolicy, termsOfUse, supportMail, storePage)

  static void OpenPage(std::string AddressSettings::* page);
};

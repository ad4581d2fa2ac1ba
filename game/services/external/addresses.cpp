/*
 * Opens one of the pages in the settings, picked by a pointer to member, and does nothing while
 * there are no settings.
 */
#include "game/services/external/addresses.h"

#include <filesystem>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/browser.h"
#include "engine/device/files.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(AddressSettings)

void AddressSettings::OpenPage(std::string AddressSettings::* page) {
  const AddressSettings* settings = SettingsInstance();
  if (!settings) return;
  std::string address = Format(settings->*page, GameMultilingualModule::CurrentLanguage());
  // Without a scheme it is a path below the read-only folder, made absolute because a file address
  // needs the whole path.
  if (address.find("://") == std::string::npos)
    address = "file://" + std::filesystem::absolute(GameFolders().readOnly + "/" + address).string();
  Browser::Open(address);
}

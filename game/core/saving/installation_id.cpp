#include "game/core/saving/installation_id.h"

#include "engine/base/random.h"
#include "engine/device/preferences.h"

std::string InstallationId() {
  constexpr const char *key = "QebStorageData_UserID", *ofOlderGame = "qz_external_installation_id";
  std::string id = Preferences::GetText(ofOlderGame);  // the services know her by it
  if (id.empty()) id = Preferences::GetText(key);
  if (!id.empty()) return id;
  Preferences::SetText(key, id = NewUniqueId());
  Preferences::Save();  // a service may learn it before anything else is saved
  return id;
}

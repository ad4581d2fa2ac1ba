#include "game/core/saving/installation_id.h"

#include "engine/base/random.h"
#include "engine/device/preferences.h"

std::string InstallationId() {
  constexpr const char* key = "QebStorageData_UserID";
  std::string id = Preferences::GetText(key);
  if (!id.empty()) return id;
  Preferences::SetText(key, id = NewUniqueId());
  Preferences::Save();  // a service may learn it before anything else is saved
  return id;
}

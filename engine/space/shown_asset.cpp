/*
 * Logs the first failure of a key and keeps quiet about later ones.
 */
#include "engine/space/shown_asset.h"

#include <set>

#include "engine/base/log.h"

void TellMissing(const std::string& key, const std::string& error) {
  static std::set<std::string> told;
  if (told.insert(key).second) LogWarning("{0} is not shown: {1}", key, error);
}

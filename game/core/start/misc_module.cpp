/*
 * Reports itself ready once every service in its list is ready; an empty list is ready at once.
 */
#include "game/core/start/misc_module.h"

#include <algorithm>

#include "game/core/start/game_entry.h"

GAME_MODULE(MiscModule)

bool MiscModule::IsPreInitialized() const {
  return std::all_of(m_SubModules.begin(), m_SubModules.end(),
                     [](const IPreInitMisc* module) { return module->IsPreInitialized(); });
}

/*
 * Fills the static tables in one call as the module starts.
 */
#include "game/items/game_config_manager.h"

#include "game/core/game_entry.h"
#include "game/core/static_data.h"

GAME_MODULE(GameConfigManager, ConfigManager)

void GameConfigManager::InitModule() { StaticTableHolders::LoadAll(); }

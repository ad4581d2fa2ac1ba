// A player whom only this guide still has something to tell.
#pragma once
#include <string_view>

#include "engine/loop/run_options.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/tutorial/guide_list.h"

inline void BeGuidedBy(std::string_view key) {
  for (const GuideEntry& guide : GuideEntry::All())
    if (guide.key != key)
      GameEntry::GetModule<StorageManager>().Edit().NewFtueSaveData->_completedFtues.emplace_back(guide.key);
  Options().isGuided = true;
}

/*
 * Groups the table's lines by dialogue and sorts each group by index in InitModule, so that a
 * lookup only hands out a finished list.
 */
#include "game/common/dialogue/game_dialog_module.h"

#include <algorithm>

#include "game/core/start/game_entry.h"

GAME_MODULE(GameDialogModule)

void GameDialogModule::InitModule() {
  dialogues_.clear();
  // The lists hold pointers into the table, whose lines must therefore outlive them.
  for (const auto& [id, line] : StaticDataService<DialogConfigDataJson>::Instance().GameData.dialogConfig)
    dialogues_[line.dialogId].push_back(&line);
  for (auto& [id, lines] : dialogues_) std::ranges::stable_sort(lines, {}, &DialogConfigData::index);
}

const DialogLines& GameDialogModule::GetDialogData(std::string_view dialogId) const {
  // Static, because the caller receives a reference.
  static const DialogLines none;
  const DialogLines* lines = dialogues_.Find(dialogId);
  return lines ? *lines : none;
}

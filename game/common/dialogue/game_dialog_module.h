// GameDialogModule: the lines of every dialogue, in their order.
#pragma once
#include <vector>

#include "game/common/dialogue/dialogue_config.h"
#include "game/core/start/framework_module.h"

using DialogLines = std::vector<const DialogConfigData*>;

class GameDialogModule : public FrameworkModule {
 public:
  void InitModule() override;
  const DialogLines& GetDialogData(std::string_view dialogId) const;  // empty when there is no such dialogue

 private:
  Dict<std::string, DialogLines> dialogues_;
};

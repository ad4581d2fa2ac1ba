#include "game/tutorial/ftue_module.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/loop/run_options.h"
#include "game/common/guides.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/services/experiments/s43_ab_test.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(FTUEStageSaveData)
REGISTER_TYPE(NewFTUESaveData)
GAME_MODULE(FTUEModule, FtueModule)

constexpr std::string_view firstPlay = "DirectorNode_Step1";

static const NewFTUESaveData& Record() { return *GameEntry::StorageManager().StorageData().NewFtueSaveData; }
static NewFTUESaveData& Edit() { return *GameEntry::StorageManager().Edit().NewFtueSaveData; }

static std::vector<Guide>& Registered() {
  static std::vector<Guide> guides;
  return guides;
}
bool Guide::Register(const Guide& guide) {
  Registered().push_back(guide);
  return true;
}
const std::vector<Guide>& Guide::All() { return Registered(); }

bool FTUEModule::IsDone(std::string_view key) {
  return ABTestValue::IsGroupZ || Record()._isSkip || std::ranges::count(Record()._completedFtues, key) > 0;
}
void FTUEModule::MarkDone(std::string_view key) {
  if (!std::ranges::count(Record()._completedFtues, key)) Edit()._completedFtues.emplace_back(key);
}

// Whoever has played before there were guides knows the game.
void FTUEModule::LaterInit() {
  constexpr int ofTheFirstPlay = 20;
  if (Record()._completedFtues.empty() && GameEntry::StylistXpControl().GetXP() > ofTheFirstPlay)
    Edit()._isSkip = true;
}

void FTUEModule::Update(float, float) {
  if (isRunning_ || !Options().isGuided) return;
  for (const Guide& guide : Guide::All())
    if (!IsDone(guide.key) && guide.isDue()) {
      isRunning_ = true;
      return Run(guide).Forget();
    }
}

Task<> FTUEModule::Run(Guide guide) {
  const Ref<FTUEUI> screen = co_await GameEntry::UIManager().OpenUI<FTUEUI>("ui/FTUEUI");
  try {
    if (screen) co_await guide.run(*screen);
  } catch (...) {
    LogError("The guide {0} ends early: {1}", guide.key, DescribeException(std::current_exception()));
  }
  if (screen) screen->ClosePanel();
  MarkDone(guide.key);
  isRunning_ = false;
}

bool Guides::IsFirstPlayDue() { return Options().isGuided && !FTUEModule::IsDone(firstPlay); }
bool Guides::IsRunning() { return GameEntry::FtueModule().IsRunning(); }

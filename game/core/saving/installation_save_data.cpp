/*
 * Stamps a new player's record with the document version and the time, once, and registers a judge
 * that pulls a start time lying in the future back to now.
 */
#include "game/core/saving/installation_save_data.h"

#include "engine/base/type_info.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/document_version.h"
#include "game/core/saving/saved_moments.h"

REGISTER_TYPE(InstallationSaveData)

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  moments.Began(document.installationData->installTimeTicks);
}});

void InstallationSaveData::Init() {
  // Both values must be set; a record with only one of them is stamped anew, and the game then
  // counts as newly installed.
  if (installVersion >= 1 && installTimeTicks >= 1) {
    LogUtil::LogInfo(this, "Init", "exists install - " + ToString());
    return;
  }
  installVersion = documentVersion;
  installTimeTicks = GameGlobalUtil::Now().ticks;
  GameGlobalUtil::IsNewInstallation = true;
  LogUtil::LogInfo(this, "Init", "init install - " + ToString());
}

std::string InstallationSaveData::ToString() const {
  return Format("version: {0}, time: [{1}] {2}", installVersion, installTimeTicks,
                DateTime(installTimeTicks).ToString());
}

/*
 * Joins an ordered table of fix names and versions with functions that register themselves by
 * name, and runs the due ones on a loaded document. Registration happens while static objects are
 * built, in no fixed order across source files, so the table alone orders the run. Progress is
 * noted by name inside the document; its version is left to the caller, which raises it after a
 * run without an error.
 */
#include "game/core/saving/storage_fixes.h"

#include "engine/base/dict.h"
#include "engine/base/type_info.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/installation_save_data.h"
#include "game/core/start/unowned.h"

// While one fix fails, the others must not come again at each start: some give something.
struct DoneFixesSaveData {
  Dict<std::string, int> versions;
  SAVED_RECORD(versions)
};
REGISTER_TYPE(DoneFixesSaveData)

namespace {

constexpr int oldestKeptVersion = 7;

struct FixItem {
  std::string_view name;
  int version;
};
// clang-format off
constexpr FixItem fixItems[] = {
    {"FixMission", 4300}, {"FixDressCollection", 4300}, {"FixSprint10", 10}, {"FixSprint11", 11},
    {"GamePropSaveDataFix", 4300}, {"SettingsFix", 11}, {"InstallationFix", 12}, {"FixProgressShop", 4300},
    {"FixShopUnlock", 1500}, {"FxiCollectionUnlockPop", 1600}, {"FixStylistXP", 4300},
    {"FixSprint19_StarterOffer", 1900}, {"FixSprint20_EventFlow", 2000}, {"FixSprint21_Zurizada", 2100},
    {"FixSprint21_MazeFW", 2100}, {"FixSprint21_DynamicOffer", 2100}, {"FixSprint22", 2200},
    {"FixSprint24", 2400}, {"FixSprint27", 2700}, {"FixSprint29", 2900}, {"FixRoomDeco", 4300},
    {"FixSprint32", 3200}, {"FixSprint33", 3300}, {"FixSprint34r", 3410}};
// clang-format on

Dict<std::string, StorageDataFixTool::FixFunction>& Fixes() {
  // Built on first use, because registrations in other source files may run before the statics of
  // this one exist.
  static Dict<std::string, StorageDataFixTool::FixFunction> fixes;
  return fixes;
}

}  // namespace

StorageDataFixTool::FixFunction StorageDataFixTool::Register(std::string_view name, FixFunction fix) {
  return std::exchange(Fixes()[name], fix);
}

bool StorageDataFixTool::NeedReset(const StorageData& document) {
  return document.version < oldestKeptVersion;
}

// Looks one way only: a function whose name has no row in the table is not listed here, and Fix()
// does not run it either.
static Unowned::Names WithoutOwner() {
  Unowned::Names names;
  for (const FixItem& item : fixItems)
    if (!Fixes().contains(item.name)) names.emplace_back(item.name);
  return names;
}
static const bool isAsked = Registry<Unowned>::Add({"fixes of old documents", &WithoutOwner});

void StorageDataFixTool::Fix(StorageData& document) {
  const int version = document.version;
  Dict<std::string, int>& done = document.features.Of<DoneFixesSaveData>().versions;
  for (const FixItem& item : fixItems) {
    const int* doneFor = done.Find(item.name);
    // With a document of version 1800, an item of 1900 runs; once noted as done for 1900 it is
    // skipped, as max(1800, 1900) is not below it. FixMission with 4300 runs before both, since
    // rows are not sorted by version.
    if (item.version <= std::max(version, doneFor ? *doneFor : 0)) continue;
    try {
      if (Fixes().at(item.name)(document))
        LogUtil::LogInfo(typeid(StorageDataFixTool), "Fix", Format("StorageDataFix - {0}", item.name));
      // Reached when the function returns, even with false, which only spares the log line. A fix
      // that throws leaves no note and so comes again.
      done[item.name] = item.version;
    } catch (...) {
      LogUtil::LogError(typeid(StorageDataFixTool), "Fix", Format("StorageDataFix - {0}", item.name));
      throw;
    }
  }
  done.clear();  // the document's version tells it from now on
}

// ---- the fixes of the document's own fields and of the installation record

STORAGE_FIX(SettingsFix, [](StorageData& document) {
  if (document.version > 0) document.QualityLevel = QualityLevel::High;
  return true;
})

STORAGE_FIX(InstallationFix, [](StorageData& document) {
  LogUtil::LogInfo(typeid(InstallationSaveData), "Fix",
                   Format("storage version: {0}, earlier than first version, consider install version as "
                          "storage version",
                          document.version));
  document.installationData->installVersion = InstallationSaveData::FIRST_VERSION - 1;
  // The moment of this fix, not that of the real installation.
  document.installationData->installTimeTicks = GameGlobalUtil::Now().ticks;
  GameGlobalUtil::IsNewInstallation = false;
  return true;
})

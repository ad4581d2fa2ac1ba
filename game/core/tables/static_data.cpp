#include "game/core/tables/static_data.h"

#include <vector>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"

REGISTER_TYPE(GameStaticData)

static std::vector<void (*)()>& Loaders() {
  static std::vector<void (*)()> loaders;
  return loaders;
}

// A change that the table can't take must not cost the whole table.
static bool ReadChanged(std::string_view prefix, const std::string& text, void* table, const TypeInfo& type) {
  try {
    ReadJson(text, table, type);
    return true;
  } catch (const std::exception& problem) {
    LogWarning("{0}: use origin data because the changed can't be read: {1}", prefix, problem.what());
    type.clear(table);
    return false;
  }
}

// Writes to the engine's log: the tagged log reads its settings, which would lead back here.
bool LoadStaticTable(std::string_view name, void* table, const TypeInfo& type) {
  std::string text, error;
  try {
    if (!Files::Read(Format("{0}/_GameData/{1}.json", GameFolders().readOnly, name), text, &error))
      throw JsonError(error);
    const std::string prefix = Format("StaticDataService->LoadData [{0}]", name);
    if (StaticDataHook::DataUpdateFunc) {
      const std::string changed = StaticDataHook::DataUpdateFunc(name, text);
      if (changed != text && ReadChanged(prefix, changed, table, type)) return true;
    } else {
      LogWarning("{0}: use origin data because no hook func", prefix);
    }
    ReadJson(text, table, type);
    return true;
  } catch (const std::exception& problem) {
    LogWarning("Couldn't load the static data: {0} ({1})", name, problem.what());
    return false;
  }
}

void LoadStaticTables(void* loaded, const void* present, const TypeInfo& type) {
  for (const TypeInfo::Field& field : type.fields)
    if (!LoadStaticTable(field.name, field.In(loaded), field.type()))
      field.type().copy(field.In(loaded), field.In(present));
}

bool StaticTableHolders::Register(void (*load)()) {
  Loaders().push_back(load);
  return true;
}

void StaticTableHolders::LoadAll() {
  for (void (*load)() : Loaders()) load();
}

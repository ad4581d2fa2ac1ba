/*
 * Fills a group of settings modules from a JSON asset or, where there is none, from an override
 * file in another folder. Both ways create a module by its type's name and then read its fields
 * into it. The forms differ: the asset holds each module as a record, while the override holds it
 * as a text that is JSON itself, with the fields under "settings". ToJson writes the second form.
 * Errors in either file are logged by Load's path, and the modules read before them stay.
 */
#include "game/core/tables/settings.h"

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/loop/run_options.h"

REGISTER_TYPE(SettingsModule)
REGISTER_TYPE(DebugSettings)

namespace {

// The tagged log reads its level from these settings, so they write to the engine's log themselves.
void Log(LogKind kind, std::string_view key, std::string_view message) {
  EngineLog::Write(kind, Format("[Qz Settings] {0}: {1}", key, message));
}

}  // namespace

void* SettingsGroup::GetModule(const TypeInfo& type) const {
  for (const Module& module : modules_)
    if (module.type == &type) return module.record.get();
  return nullptr;
}

bool SettingsGroup::AddModule(const TypeInfo& type) {
  // Compared by short name, while GetModule compares the type itself. Two types that share a short
  // name can't both be in, so OverrideFromJson may find no module and still be refused here.
  for (const Module& module : modules_)
    if (module.type->ShortName() == type.ShortName()) return false;
  modules_.push_back({&type, type.create()});
  return true;
}

void SettingsGroup::Load(const std::string& resourcePath) {
  constexpr std::string_view key = "SettingsGroupProvider->ProvideSingleton";
  const std::string asset = GameFolders().readOnly + "/settings/" + resourcePath + ".json";
  std::string text, error;
  if (Files::Exists(asset)) {
    // An asset that exists but can't be read ends the load with an error; the override file is
    // tried only when there is no asset.
    if (Files::Read(asset, text, &error)) return ReadAsset(text, asset);
    return Log(LogKind::Error, key, error);
  }
  const std::string overrides = GameFolders().readOnly + "/" + resourcePath + ".json";
  {
    const ExpectedLog expected;
    Log(LogKind::Warning, key, "can NOT load from resource path: " + resourcePath + ", provide default");
    Log(LogKind::Warning, key, "try to load from streaming path: " + overrides);
  }
  // No override is no error: the group stays as it was.
  if (!Files::Read(overrides, text) || text.empty()) return;
  Log(LogKind::Log, key, "override by json: " + text);
  try {
    OverrideFromJson(text);
  } catch (const std::exception& exception) {
    Log(LogKind::Warning, key,
        Format("load failed from streaming path failed, exception: {0}", exception.what()));
  }
}

void SettingsGroup::ReadAsset(std::string_view json, std::string_view file) {
  constexpr std::string_view key = "SettingsGroup->ReadAsset";
  std::string place(file);
  try {
    // The group's own fields come first; if they can't be read, no module is added.
    ReadOwnFields(json);
    for (const auto& [name, values] : JsonValue::Parse(json).members) {
      const TypeInfo* type = values.kind == JsonValue::Record ? TypeInfo::Find(name) : nullptr;
      if (!type || !type->Is(SettingsModule::Info())) continue;  // of a feature that this build doesn't have
      // Kept outside the try block so that the error can tell which module was being read.
      place = Format("{0}: {1}", file, type->ShortName());
      // The first module of a name wins; a later one is reported and its values are dropped.
      if (AddModule(*type))
        ReadJson(values.Print(), GetModule(*type), *type, JsonLists::Replace);
      else
        Log(LogKind::Warning, key, "module: " + name + ", exists");
    }
  } catch (const std::exception& exception) {
    Log(LogKind::Error, key, Format("{0}: {1}", place, exception.what()));
  }
}

void SettingsGroup::OverrideFromJson(std::string_view json) {
  constexpr std::string_view key = "SettingsUtil->OverrideFromJson";
  if (json.empty()) return Log(LogKind::Warning, key, "NO override because empty json");
  JsonValue modules;
  try {
    modules = JsonValue::Parse(json);
  } catch (const JsonError&) {
  }
  // The empty catch above relies on this test: a failed parse leaves `modules` as it was made,
  // without members to apply.
  if (modules.kind != JsonValue::Record)
    return Log(LogKind::Warning, key, "can NOT parse json: " + std::string(json));
  for (const auto& [name, values] : modules.members) {
    if (values.TextOr("").empty()) {
      Log(LogKind::Warning, key, "can NOT get module data json: " + name);
      continue;
    }
    const TypeInfo* type = TypeInfo::Find(name);
    // Stricter than ReadAsset, which passes over unknown names: this ends the whole override, with
    // earlier modules already changed and later ones untouched.
    if (!type || !type->Is(SettingsModule::Info())) throw JsonError("no settings module: " + name);
    // A module already held is changed in place, so pointers to it stay valid.
    if (!GetModule(*type)) {
      Log(LogKind::Log, key, "create module instance: " + name);
      const bool isAdded = AddModule(*type);
      Log(isAdded ? LogKind::Log : LogKind::Warning, key,
          "module: " + name + (isAdded ? ", added" : ", exists"));
      if (!isAdded) continue;
    }
    const JsonValue stored = JsonValue::Parse(values.text);
    // Without "settings" the module is still added, with the values it was created with.
    if (const JsonValue* settings = stored.Find("settings"))
      ReadJson(settings->Print(), GetModule(*type), *type, JsonLists::Replace);
  }
}

std::string SettingsGroup::ToJson() const {
  JsonValue all(JsonValue::Record);
  for (const Module& module : modules_) {
    std::string values = "{\"settings\":";
    WriteJson(values, module.record.get(), *module.type);
    // The fields go in as a text, not as a record, because OverrideFromJson parses each value a
    // second time.
    all[module.type->name] = JsonValue(JsonValue::Text, values + "}");
  }
  return all.Print();
}

DebugSettings::DebugSettings() : isEnabled(Options().isDebug) {}

void DebugSettings::ReadOwnFields(std::string_view json) {
  // A debug run skips the file, so it can't undo what the constructor set.
  if (!Options().isDebug) ReadJson(json, *this, JsonLists::Replace);
}

void SimulationSettings::Load(const std::string& resourcePath) {
  // Outside a development run nothing is read: the settings keep their defaults and an error is
  // logged.
  if (Options().isDevelopment) return SettingsGroup::Load(resourcePath);
  Log(LogKind::Error, "SimulationSettingsProvider->ProvideSingleton",
      "simulation setting can NOT use on runtime platform: phone");
}

void ReportMissingModule(const TypeInfo& type) {
  const ExpectedLog expected;
  LogError("SingletonUtil->Create: can NOT create singleton [{0}] by provider [{1}]", type.ShortName(),
           "SettingsModuleProvider");
}

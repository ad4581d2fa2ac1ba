// Settings: values that ship with the game and that no player changes, in groups of modules. A module is the
// record of one feature:
//
//   struct PiggyBankSettings : GameSettingsModule<PiggyBankSettings> {
//     int capacity = 500;
//     RECORD_OF(SettingsModule, capacity)
//   };
//   REGISTER_TYPE(PiggyBankSettings)                                      // in the .cpp file
//   if (const auto* settings = PiggyBankSettings::SettingsInstance()) ... // null when the group lacks it
//
// Its values stand under its class name in content/settings/qz/game_settings.json:
//   { "PiggyBankSettings": { "capacity": 600 } }
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/start/singleton.h"

struct SettingsModule {
  RECORD()
};

class SettingsGroup : public Object {
 public:
  struct Module {
    const TypeInfo* type;
    std::shared_ptr<void> record;
  };
  const std::vector<Module>& Modules() const { return modules_; }
  void* GetModule(const TypeInfo& type) const;
  template <class T>
  T* GetModule() const {
    return static_cast<T*>(GetModule(T::Info()));
  }
  bool AddModule(const TypeInfo& type);  // with its defaults; false when there is one of that name

  // From the settings that ship; without them from an override file in the read-only folder itself.
  virtual void Load(const std::string& resourcePath);

  // The form of an override file: full class names, each with its module's values as a text.
  void OverrideFromJson(std::string_view json);
  std::string ToJson() const;

 protected:
  // What a group's own Instance answers: the one group of its class, loaded when it is first asked for.
  template <class Group>
  static Group& InstanceOf() {
    if (Group* known = InstanceContainer::Get<Group>()) return *known;
    Group* group = new Group();
    InstanceContainer::Bind<Group>(group);
    group->Load(Group::RESOURCE_PATH);
    return *group;
  }
  virtual void ReadOwnFields(std::string_view json) { (void)json; }

 private:
  void ReadAsset(std::string_view json, std::string_view file);
  std::vector<Module> modules_;
};

class GameSettings : public SettingsGroup {
 public:
  static constexpr const char* RESOURCE_PATH = "qz/game_settings";
  static GameSettings& Instance() { return InstanceOf<GameSettings>(); }
};

class DebugSettings : public SettingsGroup {
 public:
  static constexpr const char* RESOURCE_PATH = "qz/debug_settings";
  static DebugSettings& Instance() { return InstanceOf<DebugSettings>(); }

  DebugSettings();

  bool isEnabled;  // the master switch of all that helps developers; --debug turns it on for one run
  RECORD(isEnabled)

 protected:
  void ReadOwnFields(std::string_view json) override;
};

// Stands in for what only a phone can tell. Empty on phones.
class SimulationSettings : public SettingsGroup {
 public:
  static constexpr const char* RESOURCE_PATH = "qz/simulation_settings";
  static SimulationSettings& Instance() { return InstanceOf<SimulationSettings>(); }
  void Load(const std::string& resourcePath) override;
};

void ReportMissingModule(const TypeInfo& type);

template <class Group, class T>
struct SettingsModuleOf : SettingsModule {
  static T* SettingsInstance() {
    T* module = Group::Instance().template GetModule<T>();
    if (!module) ReportMissingModule(T::Info());
    return module;
  }
};
template <class T>
struct GameSettingsModule : SettingsModuleOf<GameSettings, T> {};
template <class T>
struct DebugSettingsModule : SettingsModuleOf<DebugSettings, T> {};
template <class T>
struct SimulationSettingsModule : SettingsModuleOf<SimulationSettings, T> {};

/*
 * Sorts the modules and takes them through pre-initialisation and start, remembering in each entry
 * whether it has failed. Start sets that mark, and ForEach and the later passes skip marked
 * entries.
 */
#include "game/core/start/module_list.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/core/log/type_name.h"

void ModuleList::Add(FrameworkModule* module) { modules_.push_back({module}); }

void ModuleList::Sort() {
  std::stable_sort(modules_.begin(), modules_.end(), [](const Entry& a, const Entry& b) {
    if (a.module->IsBuildIn() != b.module->IsBuildIn()) return a.module->IsBuildIn();
    return a.module->Priority() < b.module->Priority();
  });
}

void ModuleList::PreInit() {
  ForEach("PreInit", [](FrameworkModule& module) {
    if (auto* preInit = dynamic_cast<IPreInitFrameworkModule*>(&module)) preInit->PreInit();
  });
}

bool ModuleList::IsPreInitialized() const { return Unready().empty(); }

std::string ModuleList::Unready() const {
  std::string names;
  for (const Entry& entry : modules_) {
    // Null for a module without this interface, which therefore never holds up the start.
    const auto* preInit = dynamic_cast<const IPreInitFrameworkModule*>(entry.module.Get());
    if (preInit && !preInit->IsPreInitialized())
      names += (names.empty() ? "" : ", ") + ShortTypeName(*entry.module);
  }
  return names;
}

bool ModuleList::Start() {
  for (auto [step, call] : {std::pair("InitModule", &FrameworkModule::InitModule),
                            std::pair("LaterInit", &FrameworkModule::LaterInit)}) {
    // Goes by index because an InitModule may make further modules. They land at the end, and this
    // same pass still reaches them.
    for (std::size_t i = 0; i < modules_.size(); ++i) {
      FrameworkModule& module = *modules_[i].module;
      if (modules_[i].hasFailed || Try(step, module, std::mem_fn(call))) continue;
      modules_[i].hasFailed = true;
      if (module.IsBuildIn()) return false;
    }
  }
  return true;
}

void ModuleList::LogFailure(std::string_view step, const FrameworkModule& module) {
  // Works only inside a catch block, as in Try; elsewhere current_exception is null.
  EngineLog::WriteException(std::current_exception(), ShortTypeName(module) + "." + std::string(step));
}

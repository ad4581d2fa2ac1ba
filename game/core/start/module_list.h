// ModuleList: the modules in the order in which they are called, and the passes over them.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/core/start/framework_module.h"

class ModuleList {
 public:
  void Add(FrameworkModule* module);
  void Sort();  // built-in ones first, then by priority; equal ones stay in the order of adding

  void PreInit();
  bool IsPreInitialized() const;
  std::string Unready() const;  // names of the modules that are still fetching

  // InitModule on all, then LaterInit on all. A feature that fails is logged and left out from then on; the
  // rest of the game goes on without it. Without a built-in module it can't: then the answer is false.
  bool Start();

  // Calls an operation on every started module, in order. An error of one does not keep the others waiting.
  template <class Call>
  void ForEach(std::string_view step, Call call) {
    for (std::size_t i = 0; i < modules_.size(); ++i)  // modules may be added meanwhile
      if (!modules_[i].hasFailed) Try(step, *modules_[i].module.Get(), call);
  }

 private:
  struct Entry {
    Ref<FrameworkModule> module;
    bool hasFailed = false;
  };
  template <class Call>
  static bool Try(std::string_view step, FrameworkModule& module, Call call) {
    try {
      call(module);
      return true;
    } catch (...) {
      LogFailure(step, module);
      return false;
    }
  }
  static void LogFailure(std::string_view step, const FrameworkModule& module);

  std::vector<Entry> modules_;
};

// GameABTestModule: asks in which group of each experiment this player is, before the game starts. The groups hold for
// the whole run. What they change is told by the experiments themselves (s43_ab_test.h).
#pragma once
#include <string>
#include <vector>

#include "engine/base/task.h"
#include "game/core/start/framework_module.h"
#include "game/services/experiments/test_term.h"

class GameABTestModule : public FrameworkModule, public IPreInitFrameworkModule {
 public:
  static constexpr const char* KEY_SAVE = "SAVE_GameABTestStorage";

  bool IsPreInitialized() const override { return !isFetching_; }
  void PreInit() override { isFetching_ = AsksTester(); }
  void InitModule() override {}
  Task<> RequestABTest(float timeout);

  const TestTermInfo* Find(std::string_view testKey) const;  // null before the request

  // While debugging, the first start stops at a page where a tester chooses the groups, or every start if she likes.
  static constexpr const char *KEY_ASKED = "GameABTestDebug_Init",
                              *SAVEKEY_SHOW_LAUNCH = "GameABTestDebug_Show_Launch";
  static bool AsksTester();
  static void Choose(const std::string& testKey,
                     const std::string& value);  // by a tester, from the next start on

 private:
  std::vector<TestTermInfo> results_;
  bool isFetching_ = false;
};

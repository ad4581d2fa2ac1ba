/*
 * Checks the order in which modules are started, what happens when one of them fails, and how the
 * game's entry point waits for modules that fetch something first. Fake modules write their names
 * into one shared text as they are called, so order and omissions show in a single comparison. The
 * later tests run the real entry point with modules registered here.
 */
#include "game/core/start/module_list.h"

#include "game/core/start/game_entry.h"
#include "tests/game/core/core_test.h"

namespace {

// Shared by the fakes and the tests. A plain name stands for InitModule, a name with ' for
// LaterInit and one with ? for PreInit.
std::string calls;

struct FakeModule : FrameworkModule, IPreInitFrameworkModule {
  std::string name;
  bool isBuildIn = false, fails = false, isReady = true;
  int priority = 90;
  FakeModule() = default;
  FakeModule(std::string name, bool isBuildIn, int priority)
      : name(name), isBuildIn(isBuildIn), priority(priority) {}
  bool IsBuildIn() const override { return isBuildIn; }
  int Priority() const override { return priority; }
  bool IsPreInitialized() const override { return isReady; }
  void PreInit() override { calls += name + "? "; }
  void InitModule() override {
    calls += name + " ";
    // Thrown after the name is noted, so a module that fails still appears once in calls.
    if (fails) throw std::runtime_error("broken");
  }
  void LaterInit() override { calls += name + "' "; }
};

struct ModuleListTest : testing::Test {
  void SetUp() override {
    calls.clear();
    // Added out of order, so that sorting has work to do. Equal priorities keep this order: config
    // before storage, and game before other.
    for (auto* module : {&game, &sound, &early, &config, &storage, &other}) modules.Add(module->Get());
    modules.Sort();
  }
  Ref<FakeModule> game = MakeRef<FakeModule>("game", false, 90),
                  sound = MakeRef<FakeModule>("sound", true, 90),
                  early = MakeRef<FakeModule>("early", false, -1),
                  config = MakeRef<FakeModule>("config", true, 2),
                  storage = MakeRef<FakeModule>("storage", true, 2),
                  other = MakeRef<FakeModule>("other", false, 90);
  ModuleList modules;
};

TEST_F(ModuleListTest, BuiltInOnesComeFirstThenByPriorityThenInOrderOfMaking) {
  EXPECT_TRUE(modules.Start());
  // Being built in outweighs priority: sound with 90 comes before early with -1. LaterInit is a
  // second round that begins after the last InitModule.
  EXPECT_EQ(calls, "config storage sound early game other config' storage' sound' early' game' other' ");
}

TEST_F(ModuleListTest, AFeatureThatFailsIsLeftOut) {
  LogCapture log;
  early->fails = true;
  EXPECT_TRUE(modules.Start());
  // early is tried but gets no LaterInit, and the later ForEach doesn't reach it either.
  EXPECT_EQ(calls, "config storage sound early game other config' storage' sound' game' other' ");
  EXPECT_TRUE(log.Has("broken"));
  calls.clear();
  modules.ForEach("Update",
                  [](FrameworkModule& module) { calls += static_cast<FakeModule&>(module).name + " "; });
  EXPECT_EQ(calls, "config storage sound game other ");
}

TEST_F(ModuleListTest, WithoutABuiltInModuleTheGameDoesNotStart) {
  // A built-in module is required: Start stops right at the failure, so even config, which had
  // started, gets no LaterInit.
  storage->fails = true;
  EXPECT_FALSE(modules.Start());
  EXPECT_EQ(calls, "config storage ");
}

// A switch rather than a constant, because the module is registered for the whole program and
// other tests that wake the entry point need it to work.
bool isBroken = false;
struct BreakableModule : FrameworkModule {
  BreakableModule() {
    if (isBroken) throw std::runtime_error("broken from the start");
  }
  void InitModule() override {}
};
GAME_MODULE(BreakableModule)
GAME_MODULE(FakeModule)

using GameEntryTest = CoreTest;
TEST_F(GameEntryTest, StartsWithoutAFeatureThatCanNotBeMade) {
  isBroken = true;
  GameEntry::Awake();
  isBroken = false;
  GameEntry::Update(1, 1);
  EXPECT_TRUE(GameEntry::IsModuleStarted());
  EXPECT_TRUE(log.Has("broken from the start"));
  GameEntry::OnDestroy();
}

TEST_F(GameEntryTest, StartsAfterTheLastFetchOrWhenItsTimeIsOver) {
  GameEntry::Awake();
  FakeModule& slow = GameEntry::GetModule<FakeModule>();
  EXPECT_EQ(&GameEntry::GetModule<FakeModule>(), &slow);
  // Stays false to the end of the test, so only the time limit can let the game start.
  slow.isReady = false;
  for (int i = 0; i < 30; ++i) GameEntry::Update(1, 1);
  EXPECT_FALSE(GameEntry::IsModuleStarted());  // no request was made yet: a debug page may hold them back
  // The waiting time counts from here: the 30 seconds before don't matter, 1 second is too short,
  // and after 11 the game starts without the slow module.
  GameEntry::OnPreInitRequested();
  GameEntry::Update(1, 1);
  EXPECT_FALSE(GameEntry::IsModulePreInitialized());
  for (int i = 0; i < 10; ++i) GameEntry::Update(1, 1);
  EXPECT_TRUE(GameEntry::IsModulePreInitialized());
  EXPECT_TRUE(GameEntry::IsModuleStarted());
  GameEntry::OnDestroy();
  EXPECT_THROW(GameEntry::GetModule("NoSuchModule"), std::runtime_error);
}

}  // namespace

/*
 * Checks singletons that are components of scene objects, the loading of scenes, a pool of
 * components, and the entry point that drives the game. Loading and destroying take effect as
 * frames run, so the tests run a frame before they look at the result. Scenes are small files
 * written into the test's folder, and the singleton's callbacks leave their trace in a shared
 * text.
 */
#include "game/core/start/mono_singleton.h"

#include "engine/base/type_info.h"
#include "engine/loop/frame.h"
#include "game/core/basics/common_object_pool.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/scene_manager.h"
#include "tests/game/core/core_test.h"

static std::string life;

class TestService : public MonoDefaultSingleton<TestService> {
 public:
  COMPONENT(Component)

 protected:
  void OnSingletonCreated() override { life += "created "; }
  void OnSingletonAwake() override { life += "awake "; }
  void OnSingletonDestroy() override { life += "destroyed "; }
};
REGISTER_TYPE(TestService)

class TestSceneService : public MonoDefaultSingleton<TestSceneService> {
 public:
  // Nothing is stored under this path, so the test sees the fallbacks in turn: resource, then
  // scene, then a default object.
  static constexpr const char* SingletonResourcePath = "singleton/TestSceneService";
  COMPONENT(Component)

 protected:
  // Ties the instance to its scene; TestService keeps the default and outlives scene changes.
  bool IsGlobal() const override { return false; }
};
REGISTER_TYPE(TestSceneService)

namespace {

class MonoSingletonTest : public CoreTest {
 protected:
  MonoSingletonTest() {
    life.clear();
    Template::Forget();
    AddScene("A", "");
    AddScene("B", "");
  }
  // Runs before the base fixture is torn down, so objects still alive end while its folder and log
  // exist.
  ~MonoSingletonTest() override { EndAllFrames(); }
  void AddScene(const std::string& name, const std::string& content) {
    Files::Write(folder + "/templates/scenes/" + name + ".xml", "<Scene>" + content + "</Scene>");
  }
  void Open(const std::string& name) {
    Scenes::Load(name);
    RunFrame(0.02);
  }
};

TEST_F(MonoSingletonTest, AGlobalOneIsMadeOnceAndOutlivesScenes) {
  Open("A");
  TestService* service = TestService::Instance();
  EXPECT_EQ(life, "created awake ");
  EXPECT_EQ(service->Owner()->name, "_Singleton_TestService");
  Open("B");
  EXPECT_EQ(TestService::Instance(), service);
  // A second component of the same type gives way to the first. Its object goes in the next frame
  // and it gets none of the singleton callbacks: life later shows one "created" and one
  // "destroyed".
  SceneObject::Create("second")->Add<TestService>();
  EXPECT_TRUE(
      log.Has("TestService->DestroyDuplicate: destroy self [second] because instance "
              "[_Singleton_TestService] ALREADY exists."));
  RunFrame(0.02);
  EXPECT_FALSE(Scenes::FindObject("second"));
  service->Owner()->Destroy();
  RunFrame(0.02);
  EXPECT_EQ(life, "created awake destroyed ");
  // After its destruction a global singleton isn't made anew, since a late caller would otherwise
  // bring it back during shutdown. Callers must expect null.
  EXPECT_EQ(TestService::Instance(), nullptr);
  EXPECT_TRUE(log.Has("TestService->Instance: on destroying"));
}

TEST_F(MonoSingletonTest, OneThatBelongsToASceneEndsWithIt) {
  Open("A");
  const Ref<TestSceneService> first = TestSceneService::Instance();
  EXPECT_TRUE(log.Has("can NOT load from resource path singleton/TestSceneService, provide default."));
  EXPECT_TRUE(log.Has("can NOT find in scene, provide default."));
  first->Owner()->Destroy();
  RunFrame(0.02);
  // Within the same scene the destroyed instance isn't replaced; opening the next scene permits a
  // new one.
  EXPECT_EQ(TestSceneService::Instance(), nullptr);
  Open("B");
  ASSERT_NE(TestSceneService::Instance(), nullptr);
  EXPECT_FALSE(first);
}

TEST_F(MonoSingletonTest, ScenesLoadOneAfterAnotherAndUnloadsComeFirst) {
  Open("A");
  SceneLoader loader;
  std::string seen;
  loader.LoadScene("B", true);
  loader.LoadScene("C", true);
  // Asked for last but done first: A is already gone at the first look, before B arrives.
  loader.UnloadScene("A");
  // Written after the request and still in time, because the loader does its work in Update.
  AddScene("C", "");
  for (int i = 0; i < 12; ++i) {
    loader.Update(0.02f, 0.02f);
    RunFrame(0.02);
    std::string names;
    for (const Ref<Scene>& scene : Scenes::Loaded()) names += scene->name;
    // Notes a set of scenes only when it differs from the last one noted, so the number of frames
    // a load takes doesn't matter.
    if (!seen.ends_with(names + " ")) seen += names + " ";
  }
  EXPECT_EQ(seen, " B BC ");
  EXPECT_EQ(Scenes::Active()->name, "C");
}

TEST_F(MonoSingletonTest, ThePoolHandsOutWhatCameBackFirst) {
  Open("A");
  const Ref<SceneObject> parent = SceneObject::Create("parent");
  // Made for one object and with a resource that doesn't exist, yet it must hand out two different
  // components.
  CommonObjectPool<Component> pool(1, parent.Get(), "ui/missing");
  const Ref<Component> a = pool.GetObject(), b = pool.GetObject();
  EXPECT_NE(a, b);
  EXPECT_TRUE(b->Owner()->IsActive());
  // Returned in the reverse order of their handing out, so that getting b next proves first in,
  // first out.
  pool.ReturnObject(b);
  pool.ReturnObject(a);
  EXPECT_FALSE(a->Owner()->IsActive());
  EXPECT_EQ(pool.GetObject(), b);
  // Destroys what lies in the pool, here a. The component b is in use again and stays alive.
  pool.Release();
  RunFrame(0.02);
  EXPECT_FALSE(a);
  EXPECT_TRUE(b);
}

TEST_F(MonoSingletonTest, TheEntryPointDrivesTheGameThroughSceneChanges) {
  AddScene("Init", "<Object name='entry'><component type='EntryPoint'/></Object>");
  Open("Init");
  RunFrame(0.02);
  EXPECT_TRUE(GameEntry::IsModuleStarted());
  // The entry object must survive the change of scene, or the game would stop with the scene that
  // started it.
  Open("A");
  EXPECT_TRUE(Scenes::FindObject("entry"));
  EndAllFrames();
  EXPECT_FALSE(GameEntry::IsModuleStarted());
}

}  // namespace

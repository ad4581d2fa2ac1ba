/*
 * Checks who gives a loaded template back, and when. A source put in place of the usual one
 * answers nothing by itself but collects the load handles in the order of the requests, and Arrive
 * later finishes one of them by its index. Release on the test's own handle merely sets a flag, so
 * each test can look at the handle afterwards and see whether the code under test let go of it.
 */
#include "game/assets/module/component_asset_loader.h"

#include "engine/loop/frame.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "tests/game/core/core_test.h"

namespace {

struct TestHandle : IObjectHandle<Template> {
  Ref<Template> content;
  std::string key;
  bool isReleased = false;
  const std::string& Key() const override { return key; }
  bool IsReleased() const override { return isReleased; }
  void Release() override { isReleased = true; }
  // The deleter deletes nothing, but the Ref it has captured keeps the template alive for as long
  // as anybody holds this pointer, even after the handle itself is gone.
  std::shared_ptr<const Template> Content() const override {
    return {content.Get(), [kept = content](const Template*) {}};
  }
};

// Templates that arrive when the test says so.
struct AssetManagerTest : CoreTest {
  AssetManagerTest() {
    AssetSourceOf<Template>() = [this](const AssetLoadHandle<Template>& load) { loads.push_back(load); };
  }
  // The source captured this fixture, so the usual one has to be back before the fixture is gone.
  ~AssetManagerTest() override {
    AssetSourceOf<Template>() = usual;
    EndAllFrames();
  }
  // The index counts the requests from 0. The frame after Finish lets those who wait for the load
  // go on, so their result can be checked right after the call.
  Ref<TestHandle> Arrive(std::size_t load) {
    const Ref<TestHandle> handle = MakeRef<TestHandle>();
    handle->content = Template::Parse("card", R"(<Object name="card"><component type="Image"/></Object>)");
    AsyncResult<> result;
    loads[load].Finish(result.DoSucceed(), handle->Content(), handle);
    RunFrame(0.02);
    return handle;
  }
  // Initialised before the constructor's body runs, and so still holds the source that the body
  // replaces.
  const AssetSource<Template> usual = AssetSourceOf<Template>();
  std::vector<AssetLoadHandle<Template>> loads;
};

TEST_F(AssetManagerTest, ALoadThatIsReleasedTooEarlyIsReleasedWhenItArrives) {
  AssetManager::LoadAssetAsync<Template>("card").Release();
  EXPECT_TRUE(Arrive(0)->isReleased);
  EXPECT_FALSE(loads[0].Content());
}

TEST_F(AssetManagerTest, AGroupSucceedsOnlyWhole) {
  const auto group = AssetManager::LoadAssetsAsync<Template>({"a", "b"});
  Arrive(0);
  EXPECT_EQ(group.Status(), AsyncResultStatus::None);
  // Finishing with nothing is a failure. It fails the group, but the member that arrived earlier
  // keeps its own success.
  loads[1].Finish(nullptr);
  EXPECT_EQ(group.Status(), AsyncResultStatus::Failed);
  EXPECT_EQ(group.handles[0].Status(), AsyncResultStatus::Succeeded);
  EXPECT_EQ(group.handles[1].Status(), AsyncResultStatus::Failed);
}

TEST_F(AssetManagerTest, ACopyKeepsItsAssetAndWhatNobodyWantsIsReleased) {
  bool isWanted = true;
  const auto wanted = [&] { return isWanted; };
  // Three requests for one key become loads 0, 1 and 2. The template has an Image and no Canvas,
  // so the second can't give what was asked for.
  const auto copy = ComponentAssetLoader<Image>::InstantiateAsync("card", nullptr, wanted);
  const auto wrong = ComponentAssetLoader<Canvas>::InstantiateAsync("card", nullptr, wanted);
  const auto late = ComponentAssetLoader<Image>::InstantiateAsync("card", nullptr, wanted);
  const Ref<TestHandle> kept = Arrive(0);
  ASSERT_TRUE(copy.IsDone() && copy.Result());
  EXPECT_FALSE(kept->isReleased);
  EXPECT_TRUE(Arrive(1)->isReleased);
  EXPECT_FALSE(wrong.Result());
  // The third load is already under way by now, so the question whether it is wanted must be asked
  // again when it arrives.
  isWanted = false;
  EXPECT_TRUE(Arrive(2)->isReleased);
  EXPECT_FALSE(late.Result());
  // The asset belongs to the copy: it is given back once the object is destroyed, and not when the
  // loading is done.
  copy.Result()->Owner()->Destroy();
  RunFrame(0.02);
  EXPECT_TRUE(kept->isReleased);
}

}  // namespace

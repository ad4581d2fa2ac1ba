/*
 * Loads small text notes through the real asset module from files that the fixture ships, and
 * checks results, handles and groups. The content of a file chooses the outcome: the loader
 * returns a note, returns null or throws, and the module must turn each of these into a result
 * with its own code. Handles share what was loaded, so many checks are about who still holds it
 * after a release.
 */
#include "game/assets/module/asset_module.h"

#include "engine/scene/scene_object.h"
#include "tests/engine/assets/asset_test.h"

// Null for an empty file and an exception for a damaged one are two different failures: the first
// becomes code 3 "not found", the second code 6 with the message of the exception.
static std::shared_ptr<const Note> LoadNote(const AssetFile& file) {
  std::string text;
  Files::Read(file.path, text);
  if (text == "damaged") throw std::runtime_error("the note is damaged");
  return text.empty() ? nullptr : std::make_shared<Note>(text);
}
ASSET_KIND(Note, LoadNote)

namespace {

class AssetModuleTest : public testing::Test, protected AssetFiles {
 protected:
  // The files must be there before the catalogues are written, and both before the store is
  // opened. The module is a member and so is made before any of this.
  AssetModuleTest() {
    Ship("a", "Alpha");
    Ship("b", "Beta");
    Ship("empty", "");
    Ship("bad", "damaged");
    WriteCatalogues();
    OpenStore();
  }
  LoadResult<Note> Load(const std::string& id) {
    // Makes a new progress for each load, so the member belongs to the latest one.
    return Finish(module->LoadAssetAsync<Note>(id, progress = MakeRef<AssetProgress>()));
  }
  GroupLoadResult<Note> Load(const std::vector<std::string>& ids, GroupConstraint constraint) {
    return Finish(module->LoadAssetsAsync<Note>(ids, MergeMode::Union, constraint));
  }
  const Ref<AssetModule> module = MakeRef<AssetModule>();
  Ref<AssetProgress> progress;
};

TEST_F(AssetModuleTest, AnswersFailuresAsResults) {
  const struct {
    std::string id;
    int code;
    std::string_view error;
  } cases[] = {{"", 1, "asset id []: empty asset id(s)"},
               {"none", 2, "asset id [none]: exception: no asset has the key none"},
               {"empty", 3, "asset id [empty]: not found"},
               {"bad", 6, "asset id [bad]: operation failed, exception: the note is damaged"}};
  for (const auto& [id, code, error] : cases) {
    const LoadResult<Note> result = Load(id);
    EXPECT_EQ(result.Status, AsyncResultStatus::Failed);
    EXPECT_EQ(result.Code, code);
    EXPECT_EQ(result.Error, error);
    // Failed loads must complete their progress too, or somebody watching it would wait for good.
    EXPECT_TRUE(progress->IsCompleted() && !progress->IsSuccessful());
  }
  EXPECT_EQ(module->GetAssetDownloadSize("").Code, 1);
}

TEST_F(AssetModuleTest, EachLoadHasAHandleThatIsReleasedOnce) {
  const Ref<IObjectHandle<Note>> first = Load("a").Content, second = Load("a").Content;
  EXPECT_TRUE(progress->IsSuccessful());
  first->Release();
  // The second release of the same handle must not count, or it would take the note away from the
  // other handle.
  first->Release();
  ASSERT_TRUE(second->Content());
  EXPECT_EQ(second->Content()->text, "Alpha");
  module->UnloadAsset(second);
  EXPECT_TRUE(second->IsReleased());
  // Unloading null is allowed and does nothing.
  module->UnloadAsset(nullptr);
}

TEST_F(AssetModuleTest, AGroupSucceedsAsAWholeOrInPart) {
  const GroupLoadResult<Note> part = Load({"a", "bad", "b"}, GroupConstraint::AllowPartialFailure);
  ASSERT_EQ(part.Content.size(), 2u);
  // The damaged one is left out and the others keep the order of the request, so "b" moves up to
  // place 1.
  EXPECT_EQ(part.Content[1]->Key(), "b");
  const GroupLoadResult<Note> whole = Load({"a", "empty"}, GroupConstraint::RequireAllSuccess);
  EXPECT_EQ(whole.Code, 6);
  // The text names all ids of the group first, then each failure with its own code.
  EXPECT_EQ(whole.Error, "asset id [a|empty]: group operation failed:\n[3] [empty]:not found\n");
  EXPECT_FALSE(part.Content[0]->IsReleased());
  part.Content[0]->Release();
  EXPECT_TRUE(part.Content[0]->IsReleased());  // the failed group holds nothing of it
  // Allowing partial failure is not enough when nothing at all could be loaded.
  EXPECT_EQ(Load({"bad"}, GroupConstraint::AllowPartialFailure).Code, 3);
  EXPECT_EQ(Load({"none"}, GroupConstraint::RequireAllSuccess).Code, 2);
}

TEST_F(AssetModuleTest, AHandleCanEndWithASceneObject) {
  const Ref<SceneObject> object = SceneObject::Create("bearer");
  const Ref<IObjectHandle<Note>> byObject = Load("a").Content, byHand = Load("b").Content;
  AssetModuleUtil::RegisterSelfRelease(byObject, object.Get());
  AssetModuleUtil::RegisterSelfRelease(byHand, object.Get());
  // Released by hand before its object ends, this handle must neither disturb the other one nor
  // the end of the object.
  byHand->Release();
  EXPECT_FALSE(byObject->IsReleased());
  object->Destroy();
  RunFrame(1.0 / 60);
  EXPECT_TRUE(byObject->IsReleased());
}

TEST(LoadableAsset, TakesItsKeyFromTheProjectsPath) {
  using AssetUtil::GetResourcesPathFromAssetPath;
  EXPECT_EQ(GetResourcesPathFromAssetPath("Assets/Art/Resources/ui/Panel.asset"), "ui/Panel");
  // The first Resources folder counts, and the dot in a.b belongs to a folder, so nothing is cut
  // off as an extension.
  EXPECT_EQ(GetResourcesPathFromAssetPath("Assets/Resources/a.b/Resources/c"), "a.b/Resources/c");
  EXPECT_EQ(GetResourcesPathFromAssetPath("Assets/ui/Panel.asset"), "");
}

}  // namespace

// The figures of the role test scenes: what they wear, and who wins when several changes run at once.
#include "game/role_kit/kit_role.h"

#include "engine/draw/model_file.h"
#include "engine/scene/scene_object.h"
#include "game/assets/module/asset_manager.h"
#include "tests/game/whole_game.h"

static const std::vector<std::string> underwear{"underwear_001", "underwear_002"};

// Besides the code, the status has to agree with it: success exactly when the code is OK. An
// unfinished task counts as false, and its result isn't touched.
static bool HasCode(const Task<AsyncResult<>>& task, ModelResultCode code) {
  return task.IsDone() && task.Result().Code == int(code) &&
         (task.Result().Status == AsyncResultStatus::Succeeded) == (code == ModelResultCode::OK);
}

TEST(Schedulers, TheFirstOrTheLastOfTwoGoesOn) {
  FirstExclusiveScheduler first;
  const Ref<Object> early = first.Retain("role");
  EXPECT_FALSE(first.Retain("role")) << "the first still runs";
  EXPECT_TRUE(first.Retain("morph"));
  // What Retain gave is the proof of holding the name. Releasing works once and with that object;
  // after that the name is free, so the same object is refused.
  EXPECT_TRUE(first.Release("role", early));
  EXPECT_FALSE(first.Release("role", early));

  LastExclusiveScheduler last;
  const Ref<Object> older = last.Retain("role"), newer = last.Retain("role");
  // Both requests were granted, but the newer one took the name over. The older learns of it here,
  // when its release fails, and the newer one's hold is left as it was.
  EXPECT_FALSE(last.Release("role", older));
  EXPECT_TRUE(last.Holds("role", newer)) << "a late one must not take it away";
  EXPECT_TRUE(last.Release("role", newer));
  EXPECT_FALSE(last.Retain(""));
}

TEST(KitClothes, PiecesThatCoverTheSameStayApart) {
  const auto piece = [](const char* id, CoverLayer layer, CoverPart part) {
    ClothConfiguration made{.id = id};
    made.coverMasks.layers = {layer};
    made.coverMasks.parts = {part};
    return made;
  };
  const ClothConfiguration top = piece("top", CoverLayer::Inner, CoverPart::Chest),
                           shirt = piece("shirt", CoverLayer::Inner, CoverPart::Chest),
                           coat = piece("coat", CoverLayer::Outer, CoverPart::Chest);
  KitClothes clothes;
  // The flag decides what happens on a clash: true lets the new piece push out the old one, false
  // refuses it and leaves the clothes as they were.
  EXPECT_TRUE(clothes.Attach({{&top, {}}, {&coat, {}}}, true));
  EXPECT_FALSE(clothes.Attach({{&shirt, {}}}, false)) << "there is no room for it";
  // Top and shirt both claim the inner layer of the chest, so the shirt, later in the list,
  // replaces the top. The coat covers the same part in another layer and stays.
  EXPECT_TRUE(clothes.Attach({{&top, {}}, {&shirt, {}}}, true));
  EXPECT_EQ(clothes.Ids(), (std::vector<std::string>{"coat", "shirt"})) << "the later one stays";
}

class KitRoleTest : public WholeGame {
 protected:
  KitRoleTest() : her(SceneObject::Create("kit role")->Add<KitRole>()) {
    her->scheduler = std::make_shared<LastExclusiveScheduler>();
  }
  // The task has already been started when it is passed in; the 60 frames give its loads time to
  // finish, so that the caller can read the result.
  static Task<AsyncResult<>> Ended(Task<AsyncResult<>> task) {
    Frames(60);
    return task;
  }
  // The configurations must come first: Prepare fails without them.
  void MakeHer() {
    ASSERT_TRUE(HasCode(Ended(her->PrepareConfigurations()), ModelResultCode::OK));
    ASSERT_TRUE(HasCode(Ended(her->Prepare("normal", "normal", underwear)), ModelResultCode::OK));
  }
  Ref<KitRole> her;
};

// Each wrong argument has a code of its own, and a failed attempt leaves her unprepared but free
// to try again. Once she is ready, even names that failed before are answered with OK and change
// nothing.
TEST_F(KitRoleTest, SheIsPreparedOnceAndFromWhatThereIs) {
  EXPECT_TRUE(HasCode(her->Prepare("normal", "normal", underwear), ModelResultCode::ConfigurationFail));
  EXPECT_TRUE(HasCode(Ended(her->PrepareConfigurations()), ModelResultCode::OK));
  EXPECT_TRUE(HasCode(Ended(her->Prepare("normal", "normal", {"skin", "hat"})), ModelResultCode::AssetFail));
  EXPECT_TRUE(HasCode(Ended(her->Prepare("normal", "tall", underwear)), ModelResultCode::SkeletonFail));
  EXPECT_TRUE(HasCode(Ended(her->Prepare("tall", "normal", underwear)), ModelResultCode::MorphFail));
  EXPECT_TRUE(HasCode(Ended(her->Prepare("normal", "normal", {})), ModelResultCode::ClothFail));
  EXPECT_FALSE(her->IsReady());
  EXPECT_TRUE(HasCode(Ended(her->Prepare("normal", "normal", underwear)), ModelResultCode::OK));
  EXPECT_TRUE(HasCode(her->Prepare("tall", "tall", {}), ModelResultCode::OK)) << "later calls change nothing";

  // Without a scheduler there is nobody to grant the change, so it fails at once, before any frame
  // has run.
  her->scheduler = nullptr;
  EXPECT_TRUE(HasCode(her->SwitchMorph("fat"), ModelResultCode::ScheduleRetainFail));
}

TEST_F(KitRoleTest, TheLastOfTwoMorphsCounts) {
  MakeHer();
  std::vector<AssetLoadHandle<Model>> loads;
  // Holds the model loads back, so that both changes are under way before either gets its model.
  // The loads are then answered in the order in which they were asked for.
  const auto usual = std::exchange(AssetSourceOf<Model>(), [&](const auto& load) { loads.push_back(load); });
  const Task<AsyncResult<>> first = her->SwitchMorph("fat"), second = her->SwitchMorph("fat");
  AssetSourceOf<Model>() = usual;
  for (const auto& load : loads) usual(load);
  Frames(60);
  // The second change took over the hold, so the first fails on release, although it asked for the
  // same morph.
  EXPECT_TRUE(HasCode(first, ModelResultCode::ScheduleReleaseFail));
  EXPECT_TRUE(HasCode(second, ModelResultCode::OK));
  EXPECT_EQ(her->Morph(), "fat");
  EXPECT_TRUE(HasCode(Ended(her->SwitchMorph("tall")), ModelResultCode::MorphFail));
  EXPECT_EQ(her->Morph(), "fat");
}

TEST_F(KitRoleTest, UnderwearFillsWhatIsFree) {
  MakeHer();
  EXPECT_TRUE(HasCode(Ended(her->Attach({"shirt_0008_01"}, underwear)), ModelResultCode::OK));
  // The shirt takes the place of underwear_001, while underwear_002 covers something still free
  // and is put on. Taking the shirt off brings the first piece back.
  EXPECT_EQ(her->Clothes().Ids(), (std::vector<std::string>{"underwear_002", "shirt_0008_01"}));
  EXPECT_TRUE(HasCode(Ended(her->Detach({"shirt_0008_01"}, underwear)), ModelResultCode::OK));
  EXPECT_TRUE(her->Clothes().Has("underwear_001"));
  // With nothing to fill the gap the call reports a failure, and yet the pieces are taken off.
  EXPECT_TRUE(HasCode(Ended(her->Detach(underwear, std::vector<std::string>())), ModelResultCode::ClothFail));
  EXPECT_TRUE(her->Clothes().All().empty());
}

// How missions lead people: other movements for a while, and ways through the room.
#include "game/characters/role/role_movement.h"

#include "engine/motion/animator.h"
#include "game/characters/role/anim_controller_overrider.h"
#include "game/characters/role/role_factory.h"
#include "game/characters/role/role_way.h"
#include "tests/game/whole_game.h"

// Gives each test a role of its own, created before the test and deleted after it. One test swaps
// the clips of her controller through an overrider and puts them back; the other sends her through
// the room with RoleWay and watches her movements on the way.
class LedPeople : public WholeGame {
 protected:
  LedPeople() {
    const Task<Ref<Role>> making = RoleFactory::Create("mila");
    while (!making.IsDone()) Frames(1);
    mila = making.Result();
  }
  ~LedPeople() override { RoleFactory::Delete(mila); }
  Ref<Role> mila;
};

TEST_F(LedPeople, TakeOtherMovementsForAWhile) {
  // One clip gives walk another text; the other names a state that she doesn't have and must
  // simply be passed over.
  const Ref<AnimatorController> stage =
      AnimatorController::Parse("t", R"(<Animations><Clip name="walk" text="twirl"/>
    <Clip name="nobody knows"/></Animations>)");
  AssetSource<AnimatorController>& source = AssetSourceOf<AnimatorController>();
  const auto usual = std::exchange(source, [&](const AssetLoadHandle<AnimatorController>& load) {
    // The shared pointer has no owner and merely points at stage, which therefore has to outlive
    // everything that uses the loaded controller.
    load.Finish(load.AssetId() == "anim/stage"
                    ? std::shared_ptr<const AnimatorController>(std::shared_ptr<void>(), stage.Get())
                    : nullptr);
  });
  AnimatorController& own = *mila->Motion()->Controller();
  const auto textOf = [&](const char* state) { return own.ClipOf(*own.FindState(state))->text; };
  AnimControllerOverrider missing({"anim/stage", "anim/missing"});
  missing.Load().Forget();
  // One of the two files fails to load, and then nothing at all is overridden: walk keeps its own
  // text even though anim/stage was found.
  missing.Override(own);
  EXPECT_FALSE(missing.IsLoaded());
  EXPECT_EQ(textOf("walk"), "walk");

  AnimControllerOverrider overrider({"anim/stage"});
  overrider.Load().Forget();
  overrider.Override(own);
  // If the second call stored the current clips again, it would keep "twirl" as the original and
  // Release would bring back the wrong one.
  overrider.Override(own);  // what was there before the first time is kept
  EXPECT_EQ(textOf("walk"), "twirl");
  EXPECT_EQ(textOf("standby"), "standby");
  overrider.Release();
  EXPECT_EQ(textOf("walk"), "walk");
  EXPECT_FALSE(overrider.IsLoaded());
  // The source must not outlive this test, as its lambda refers to the local stage.
  source = usual;
}

TEST_F(LedPeople, WalkWhereTheyAreSent) {
  const Ref<SceneObject> door = SceneObject::Create("door");
  door->SetPosition({1.5f, 0, 0});
  const Ref<RoleWay> way = mila->Owner()->Add<RoleWay>();
  // Without a goal she counts as having arrived.
  EXPECT_TRUE(way->IsThere());
  way->SetPlace({}, {});
  EXPECT_TRUE(way->LooksThere());
  int arrivals = 0;
  way->onArrived.Add(way.Get(), [&] { ++arrivals; });
  way->GoTo(door.Get());
  // After 60 frames she is still on her way; 180 more are enough for 1.5 units.
  Frames(60);
  EXPECT_TRUE(mila->Motion()->IsCurrent("walk"));
  EXPECT_TRUE(way->LooksThere());
  Frames(180);
  // Arriving is told exactly once, though frames go on after she stands there.
  EXPECT_EQ(arrivals, 1);
  EXPECT_TRUE(way->IsThere());
  EXPECT_TRUE(mila->Motion()->IsCurrent("standby"));
}

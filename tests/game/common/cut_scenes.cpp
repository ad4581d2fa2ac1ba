// Whatever a cut-scene does, the mission goes on after it, and the next client finds her place.
#include "game/common/cutscene/cut_scenes.h"

#include <filesystem>

#include "engine/motion/cut_scene_clips.h"
#include "engine/scene/template.h"
#include "engine/space/rig.h"
#include "game/characters/role/role_factory.h"
#include "game/characters/role/role_movement.h"
#include "game/common/cutscene/cut_scene_signals.h"
#include "game/common/cutscene/play_clip_additive.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/global_event.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, ACutSceneEndsAndLeavesTheStageInOrder) {
  // An unknown name gives a task that is already done, so whoever awaits it goes on instead of
  // hanging.
  EXPECT_TRUE(CutScenes::Play("nothing").IsDone());
  Stage::Current()->Show(Stage::Client, true);
  const Task<> leaving = CutScenes::Play("complete_mission_leave");
  Frames(120);
  EXPECT_FALSE(leaving.IsDone());
  // Halfway through, the client is to the left of her place, which shows that the scene really
  // moves the root and that the last check isn't true by itself.
  EXPECT_LT(Stage::Current()->clientRoot->LocalPosition().x, 0);
  Frames(120);
  EXPECT_TRUE(leaving.IsDone());
  // The end of the scene alone isn't relied on to put the root back: Clear and two frames come
  // before the check, so the next client starts at 0.
  CutScenes::Clear();
  Frames(2);
  EXPECT_EQ(Stage::Current()->clientRoot->LocalPosition().x, 0);
}

TEST_F(WholeGame, ACutSceneLeadsHerAndLaysANodOverIt) {
  const Task<Ref<Role>> making = RoleFactory::Create("mila");
  while (!making.IsDone()) Frames(1);
  const Ref<Role> mila = making.Result();
  Stage::Current()->Enter(Stage::Client, mila);
  Stage::Current()->Show(Stage::Client, true);
  std::string heard;
  // message is captured by value, since the loop variable changes, and heard by reference, so that
  // both handlers write to one text in the order of the signals.
  for (const char* message : {"GalleryHalf", "GalleryEnded"})
    GlobalEvent::AddEvent(message, mila.Get(), [&heard, message](const Arguments&) { heard += message; });
  const Ref<CutScene> scene = CutScenes::Load("gallery");
  const Ref<PlayClipAdditive> nod = scene->Owner()->Get<PlayClipAdditive>();
  // The clip doesn't know whom to move until who is set, so this comes before Play.
  nod->who = mila->Motion();
  scene->Play();
  Frames(30);
  EXPECT_TRUE(mila->Motion()->IsCurrent("walk"));
  // 30 + 87 = 117 frames in: the walk has given way to standby_intro, and of the two signals only
  // GalleryHalf has come.
  Frames(87);  // at the lowest point of the nod
  EXPECT_TRUE(mila->Motion()->IsCurrent("standby_intro"));
  EXPECT_EQ(heard, "GalleryHalf");
  // The scene is held still so that the head is measured twice at the same moment, once with the
  // nod and once without. Otherwise the movement beneath would be part of the difference.
  scene->Pause();
  Frames(2);
  const Quaternion with = mila->Bones()->Bone("Head")->LocalRotation();
  nod->Owner()->Destroy();
  // Gives the removal and the new pose time to reach the bones.
  Frames(2);
  // The inverse of the pose without the nod times the pose with it leaves the nod alone, about 14
  // degrees around x.
  const Quaternion between = mila->Bones()->Bone("Head")->LocalRotation().Inverse() * with;
  EXPECT_NEAR(between.EulerAngles().x, 14, 3);
  RoleFactory::Delete(mila);
}

// A moment can have a name, and clips that jump there or wait.
TEST_F(WholeGame, ACutSceneMayBendItsTime) {
  // The way through: at 1 it jumps to "there", of which there are two, and the first at 4 is
  // taken. The jump at 4.5 has the condition Never and is passed over, and at 5 it pauses. Had it
  // gone to the marker at 7, it would have missed the pause.
  const Ref<Template> text = Template::Parse("t", R"(<CutScene length="9"><CutSceneTrack name="time">
    <TimeMachineClip start="1" action="JumpToMarker" markerToJumpTo="there"/>
    <TimeMachineClip start="4" action="Marker" markerLabel="there"/>
    <TimeMachineClip start="4.5" action="JumpToTime" condition="Never" timeToJumpTo="0"/>
    <TimeMachineClip start="5" action="Pause"/>
    <TimeMachineClip start="7" action="Marker" markerLabel="there"/></CutSceneTrack></CutScene>)");
  // Checked first, as a misspelt attribute would otherwise show up only as a strange time at the
  // end.
  EXPECT_EQ(text->errors, std::vector<std::string>());
  const Ref<CutScene> scene =
      Instantiate(text->Roots().front().Get(), Stage::Current()->Owner())->Get<CutScene>();
  scene->Bind("time", scene->Owner());
  scene->Play();
  Frames(240);
  EXPECT_TRUE(scene->IsPaused());
  // The tolerance is there because time moves in whole frames and needn't stop at exactly 5.
  EXPECT_NEAR(scene->Time(), 5, 0.02f);
}

TEST_F(WholeGame, ShippedCutScenesFindAllThatTheyName) {
  const Ref<AnimatorController> movements = RoleMovement::Controller();
  for (const std::string& path : Template::All()) {
    if (!path.starts_with("timeline/")) continue;
    // "timeline/" has nine characters, so "timeline/gallery" is loaded as "gallery".
    const Ref<CutScene> scene = CutScenes::Load(path.substr(9));
    ASSERT_TRUE(scene) << path;
    EXPECT_GT(scene->Length(), 0) << path;
    for (const PoseClip* clip : scene->Owner()->GetAllInChildren<PoseClip>(true))
      EXPECT_TRUE(AnimatorController::LoadClip(clip->clip)) << path;
    for (const StateClip* clip : scene->Owner()->GetAllInChildren<StateClip>(true)) {
      // The bound object may be null here, as the scene is only loaded and nobody has bound a role
      // to its tracks. Such tracks are checked against the movements of the roles.
      const SceneObject* led = clip->Owner()->GetInParents<CutSceneTrack>()->BoundObject();
      const bool isCurtain = led && led->name == "curtain";
      // A state must exist in the controller of the one who is led: the curtain has its own, all
      // others are looked up in that of RoleMovement.
      const AnimatorController& states = isCurtain ? *led->Get<Animator>()->Controller() : *movements;
      EXPECT_TRUE(states.FindState(clip->clip)) << path << ": " << clip->clip;
    }
    // A camera may belong to the scene itself or to the views of the stage; either will do.
    for (const ShotClip* clip : scene->Owner()->GetAllInChildren<ShotClip>(true))
      EXPECT_TRUE(scene->Owner()->Find(clip->camera) || Stage::Current()->views->Find(clip->camera))
          << path << ": " << clip->camera;
    for (const SoundMarker* marker : scene->Owner()->GetAllInChildren<SoundMarker>(true))
      EXPECT_TRUE(std::filesystem::exists(GameFolders().readOnly + "/sounds/" + marker->clip + ".ogg"))
          << marker->clip;
    // Each scene is removed before the next is loaded, so that they don't pile up on the stage.
    scene->Owner()->Destroy();
  }
}

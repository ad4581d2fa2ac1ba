/*
 * Takes a set of three photos of a role. A copy strikes one pose after another and is drawn in
 * each, so the role passed in keeps its own movement; the copy is deleted at the end.
 */
#include "game/photo/photos.h"

#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "game/characters/role/role_factory.h"
#include "game/characters/role/role_portrait.h"

// The picture reaches half above and below middle: 1.41 with 0.285 shows 1.125 to 1.695 m, while
// 0.86 with 0.93 shows -0.07 to 1.79 m, a whole figure.
struct PhotoPose {
  const char* movement;
  float middle, half;  // of the picture, in metres
};
constexpr int photosOfOne = 3;
// Sets of three: two from near, and all of her.
constexpr PhotoPose poses[][photosOfOne] = {
    {{"selfie_pose01", 1.41f, 0.285f}, {"selfie_pose02", 1.37f, 0.34f}, {"selfie_pose03", 0.86f, 0.93f}},
    {{"OOTD_pose06", 1.38f, 0.3f}, {"OOTD_pose09", 1.35f, 0.36f}, {"OOTD_pose12", 0.86f, 0.95f}},
    {{"OOTD_pose10", 1.38f, 0.32f}, {"OOTD_pose03", 1.38f, 0.36f}, {"OOTD_pose08", 0.86f, 0.95f}}};

Task<Photos> TakePhotos(Ref<Role> her) {
  constexpr float toPose = 1.1f;  // seconds, also for hair and skirt
  const Ref<Role> copy = co_await RoleFactory::Copy(her);
  Photos photos;
  const int set = GameRandom().Range(0, int(std::size(poses)));
  for (const PhotoPose& pose : poses[set]) {
    if (!copy) co_return {};
    copy->Play(pose.movement, 0.1f);
    co_await Seconds(toPose);
    // The copy may vanish during the wait. The photos taken so far are then dropped, so callers
    // get a full set or none.
    if (!copy) co_return {};
    photos.push_back(DrawPortrait(
        *copy, {.middle = pose.middle, .half = pose.half, .turn = 0, .width = 960, .height = 720}));
  }
  RoleFactory::Delete(copy);
  co_return photos;
}

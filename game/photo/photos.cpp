#include "game/photo/photos.h"

#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "game/characters/role/role_factory.h"
#include "game/characters/role/role_portrait.h"

struct PhotoPose {
  const char* movement;
  PortraitFrame frame;
};
constexpr int width = 960, height = 720;
constexpr int photosOfOne = 3;
// Sets of three: two from near, and all of her.
constexpr PhotoPose poses[][photosOfOne] = {
    {{"selfie_pose01", {.middle = 1.41f, .half = 0.285f, .turn = 0, .width = width, .height = height}},
     {"selfie_pose02", {.middle = 1.37f, .half = 0.34f, .turn = 0, .width = width, .height = height}},
     {"selfie_pose03", {.middle = 0.86f, .half = 0.93f, .turn = 0, .width = width, .height = height}}},
    {{"OOTD_pose06", {.middle = 1.38f, .half = 0.3f, .turn = 0, .width = width, .height = height}},
     {"OOTD_pose09", {.middle = 1.35f, .half = 0.36f, .turn = 0, .width = width, .height = height}},
     {"OOTD_pose12", {.middle = 0.86f, .half = 0.95f, .turn = 0, .width = width, .height = height}}},
    {{"OOTD_pose10", {.middle = 1.38f, .half = 0.32f, .turn = 0, .width = width, .height = height}},
     {"OOTD_pose03", {.middle = 1.38f, .half = 0.36f, .turn = 0, .width = width, .height = height}},
     {"OOTD_pose08", {.middle = 0.86f, .half = 0.95f, .turn = 0, .width = width, .height = height}}}};

Task<Photos> TakePhotos(Ref<Role> her) {
  constexpr float toPose = 1.1f;  // seconds, also for hair and skirt
  const Ref<Role> copy = co_await RoleFactory::Copy(her);
  Photos photos;
  const int set = GameRandom().Range(0, int(std::size(poses)));
  for (const PhotoPose& pose : poses[set]) {
    if (!copy) co_return {};
    copy->Play(pose.movement, 0.1f);
    co_await Seconds(toPose);
    if (!copy) co_return {};
    photos.push_back(DrawPortrait(*copy, pose.frame));
  }
  RoleFactory::Delete(copy);
  co_return photos;
}

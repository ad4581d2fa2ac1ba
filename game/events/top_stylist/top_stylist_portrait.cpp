/*
 * Makes the two pictures of a competitor: a close face and a larger greeting. Take puts her in a
 * resting pose, waits, draws the face, then starts a random greeting and draws that in mid-pose.
 * The role is checked again after each wait, since it may be gone by then.
 */
#include "game/events/top_stylist/top_stylist_portrait.h"

#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/scene/scene_object.h"
#include "engine/space/rig.h"
#include "game/characters/role/role_portrait.h"

void TopStylistPortrait::TakeFace(TopStylistCompetitor& one) {
  if (!one.role) return;
  // Measured in her own space, so where she stands doesn't matter: a head at 1.5 centres the
  // picture at 1.655.
  const float head =
      one.role->Owner()->ToLocal(one.role->Bones()->Bone("Head")->Position()).y;  // heels raise it
  one.face = DrawPortrait(*one.role, {.middle = head + 0.155f, .half = 0.25f, .turn = 0});
}

// Her hair needs a moment to come to rest.
Task<> TopStylistPortrait::Take(Ref<TopStylistCompetitor> one) {
  constexpr float untilHairRests = 0.8f, untilGreeting = 0.9f;
  constexpr const char* greetings[] = {"guide", "OOTD_pose08", "OOTD_pose12"};
  if (!one->role) co_return;
  one->role->Play("OOTD_standby", 0);
  co_await Seconds(untilHairRests);
  if (!one->role) co_return;
  TakeFace(*one);
  one->role->Play(greetings[GameRandom().Range(0, 3)], 0.2f);
  co_await Seconds(untilGreeting);
  if (one->role)
    one->greeting =
        DrawPortrait(*one->role, {.middle = 1.28f, .half = 0.44f, .turn = 0, .width = 480, .height = 480});
}

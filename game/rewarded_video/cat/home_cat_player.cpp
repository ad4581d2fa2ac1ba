/*
 * Plays the visits of the cat as a chain of states: it comes in, sits, gives thanks if a video was
 * watched, and goes out. Find has to succeed first, since the figures can't play or pause before
 * they are loaded. Visit then sets up the state and hands out a task; OnUpdate moves from state to
 * state through Enter, and Start picks the clips for the cat and its toy. Each visit ends in End,
 * which answers the task: true when the cat got out of sight by itself, false when something cut
 * the visit short.
 */
#include "game/rewarded_video/cat/home_cat_player.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/motion/animator.h"
#include "engine/motion/bone_clips.h"
#include "engine/motion/tween.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/random_tool.h"
#include "game/rewarded_video/cat/home_cat_route.h"
#include "game/rewarded_video/cat/pet_figure.h"
#include "game/rewarded_video/home/home_rv_unit.h"

REGISTER_TYPE(HomeCatPlayer)

static constexpr float halfLength = 0.2f, height = 0.39f;  // of a cat, in metres

static CatMoveType last = CatMoveType::None;

// In a test the types follow their order in MoveTypes, unless one is set. None isn't in that list,
// so the search ends at 5, next is 6, and the first type is taken; after the last one next is 5,
// which also wraps to the first. Otherwise the last type is struck out and chance picks among the
// rest.
CatMoveType HomeCatPlayer::NextMoveType() {
  std::vector<CatMoveType> others(std::begin(MoveTypes), std::end(MoveTypes));
  if (HomeRvUnit::InCatTest) {
    const std::size_t next = std::size_t(std::ranges::find(others, last) - others.begin()) + 1;
    last = HomeRvUnit::TestMoveType != CatMoveType::None ? HomeRvUnit::TestMoveType
                                                         : others[next < others.size() ? next : 0];
    return last;
  }
  std::erase(others, last);
  return last = ListUtil::GetRandomItem(others);
}

Task<Ref<HomeCatPlayer>> HomeCatPlayer::Find() {
  static Ref<HomeCatPlayer> known;
  Stage* stage = Stage::Current();
  // The reference is empty on the first call and again once the cat has been destroyed, so a new
  // one is made for the current stage.
  if (!known && stage) known = Instantiate<HomeCatPlayer>("homerv/cat_player", stage->Owner());
  const Ref<HomeCatPlayer> found = known;
  if (!found) co_return nullptr;
  const bool isLoaded = co_await found->Load();
  // The cat may have been destroyed while it was loading.
  if (!isLoaded || !found || found->IsDying()) co_return nullptr;
  co_return found;
}

Task<bool> HomeCatPlayer::Load() {
  if (!clips_) clips_ = AssetManager::LoadAssetAsync<BoneClips>("pets/cat");
  const AssetLoadHandle<BoneClips> clips = clips_;
  co_await clips.Task();
  if (!clips.Content()) {
    LogWarning("The cat can't move: {0}", clips.Result().Error);
    // Dropping the handle lets the next Find ask for the clips again instead of meeting the same
    // failure.
    clips_ = {};
    co_return false;
  }
  // A figure that is loaded already answers at once, so later visits pass quickly through here.
  for (const Ref<PetFigure>& figure : {cat, ball, butterfly, mouse})
    if (!figure || !co_await figure->Load(clips.Shared())) co_return false;
  co_return true;
}

// Also stops OnUpdate, and with it the time the cat still sits. The figures must be loaded, for
// they hand this on to their animators.
void HomeCatPlayer::SetPause(bool isPaused) {
  isPaused_ = isPaused;
  for (const Ref<PetFigure>& figure : {cat, ball, butterfly, mouse})
    if (figure) figure->SetPause(isPaused);
}

void HomeCatPlayer::OnDestroyed() {
  // Whoever still waits for the visit gets false instead of waiting for ever.
  End(false);
  clips_.Release();
}

PetFigure* HomeCatPlayer::Prop() const {
  return type_ == CatMoveType::Ball        ? ball.Get()
         : type_ == CatMoveType::Butterfly ? butterfly.Get()
         : type_ == CatMoveType::Mouse     ? mouse.Get()
                                           : nullptr;
}

// Beside the podium, where its paws are in sight: on wide screens the menu hides more of the floor.
void HomeCatPlayer::ChooseSeat() {
  constexpr float nearest = 0.4f, furthest = -0.1f, reach = 0.09f, menuTop = 220;
  constexpr float podium = 0.45f;  // its radius
  // What it plays with on the floor lies between them. Without that it sits nearer: a narrow screen would cut its face.
  const bool hasToy = type_ == CatMoveType::Ball || type_ == CatMoveType::Mouse;
  const float apart = hasToy ? 0.2f : 0.13f;
  const Stage* stage = Stage::Current();
  if (!stage) return;
  const auto isHidden = [&](float z) {
    const Vector3 paws = stage->eye->camera->WorldToScreen({0, 0, z + reach});
    return paws.y < menuTop * Canvas::ScreenScale();
  };
  // Moves the seat back by 2 cm at a time until the paws show above the menu, or the furthest
  // place is reached.
  float z = nearest;
  while (z > furthest && isHidden(z)) z -= 0.02f;
  // Half the width of the podium at this depth, so the cat sits beside its rim. At z = 0 that is
  // the root of 0.2025 - 0.0036, about 0.446; with a toy x becomes 0.646, without one 0.576. At z
  // = 0.4 the difference is negative and counts as 0, so the least x of 0.366 holds.
  const float edge = std::sqrt(std::max(0.f, podium * podium - (z + 0.06f) * (z + 0.06f)));
  Owner()->SetLocalPosition({std::max(0.366f, edge + apart), 0, z});
}

// The order matters. An earlier visit is answered before end_ is replaced, and the type is set
// before the seat, which depends on it. The seat comes before Enter, because the way in is
// measured from there. end_ must be new by then too: if a clip is missing, Enter answers it at
// once.
Task<bool> HomeCatPlayer::Visit(CatMoveType type, float seconds) {
  End(false);
  type_ = type;
  stay_ = seconds;
  SetPause(false);
  owesThanks_ = hasThanked_ = false;
  end_ = {};
  ChooseSeat();
  Owner()->Get<HomeCatMoveControl>()->Init();
  cat->Owner()->SetActive(true);
  Enter(HomeCatMoveStatus::MoveIn);
  return end_.Task();
}

// hasThanked_ is set as the thanks begin, so the pose itself has to be counted as still owing.
bool HomeCatPlayer::OwesThanks() const {
  const bool isThanking = status_ == HomeCatMoveStatus::CenterPose;
  return status_ != HomeCatMoveStatus::None && owesThanks_ && (!hasThanked_ || isThanking);
}

// The player looks down at her visitor, unless she is busy.
static void LetHerLook(bool isAtCat) {
  const std::string standing = "standby", watching = "watch_cat";
  Role* her = Home::Player();
  // She changes her pose only from the one expected here, so any other movement of hers goes on.
  if (her && her->Motion()->IsCurrent(isAtCat ? standing : watching))
    her->Play(isAtCat ? watching : standing, 0.6f);
}

void HomeCatPlayer::End(bool hasLeft) {
  if (status_ == HomeCatMoveStatus::None) return;
  // Cleared before the task is answered, so a further End called by whoever waits for it returns
  // at once.
  status_ = HomeCatMoveStatus::None;
  LetHerLook(false);
  for (const Ref<PetFigure>& figure : {cat, ball, butterfly, mouse})
    if (figure) figure->Owner()->SetActive(false);
  end_.Succeed(hasLeft);
}

void HomeCatPlayer::Enter(HomeCatMoveStatus status) {
  if (status == HomeCatMoveStatus::None) return End(true);
  status_ = status;
  LetHerLook(status == HomeCatMoveStatus::CenterStandby || status == HomeCatMoveStatus::CenterPose);
  switch (status) {
    case HomeCatMoveStatus::MoveIn:
      return Start("in", !hasThanked_);
    case HomeCatMoveStatus::CenterStandby:
      // The time counts from sitting down, not from coming in.
      left_ = stay_;
      return Start("stay", true);
    case HomeCatMoveStatus::CenterPose:
      hasThanked_ = true;
      return Start("thanks", true);
    case HomeCatMoveStatus::MoveOut:
      return Start("out", !hasThanked_);  // what it gave away stays here
    default:
      return;
  }
}

// "ball_in", and "ball_in/ball" for the ball.
void HomeCatPlayer::Start(std::string_view part, bool hasProp) {
  std::string kind = NameOf(type_);
  kind[0] = char(std::tolower(kind[0]));
  const std::string name = kind + "_" + std::string(part);
  const BoneClip* clip = clips_.Content()->Find(name);
  PetFigure* prop = Prop();
  const BoneClip* propClip = prop && hasProp ? clips_.Content()->Find(name + "/" + kind) : nullptr;
  if (!clip) {
    LogError("The cat has no movement {0}", name);
    // Without a clip the state would never move on, so the visit ends here.
    return End(false);
  }
  const float from = status_ == HomeCatMoveStatus::MoveIn ? StartOutOfSight(*clip, propClip) : 0;
  cat->Play(name, from);
  if (!prop) return;
  if (propClip) {
    // A toy that still shrinks from before would otherwise be switched off in the middle of its
    // new clip.
    Tween::CancelAll(prop->Owner());
    prop->Owner()->SetActive(true);
    prop->Owner()->SetLocalScale({1, 1, 1});
    // Both start at the same second, so the toy keeps step with the cat.
    prop->Play(propClip->name, from);
  } else {
    SceneObject* given = prop->Owner();
    Tween::Scale(given, 0, 0.3f).OnDone([given] { given->SetActive(false); });
  }
}

// The way in is long enough for the widest screen: on others it begins where something comes into sight.
float HomeCatPlayer::StartOutOfSight(const BoneClip& clip, const BoneClip* prop) const {
  constexpr float step = 0.1f;
  const auto shows = [&](const BoneClip* one, float seconds) {
    return one && IsInSight(Owner()->WorldMatrix().Point(one->At(seconds).front().position));
  };
  float seconds = 0;
  while (seconds < clip.Length() && !shows(&clip, seconds) && !shows(prop, seconds)) seconds += step;
  // One step back from the first sight: seen at 1.3 seconds, it starts at 1.2. Seen from the
  // beginning, it starts at 0.
  return std::max(0.f, seconds - step);
}

bool HomeCatPlayer::IsInSight(Vector3 place) const {
  const Stage* stage = Stage::Current();
  if (!stage) return false;
  const Camera& camera = *stage->eye->camera;
  const float a = camera.WorldToScreen(place - Vector3(halfLength, 0, 0)).x;
  const float b = camera.WorldToScreen(place + Vector3(halfLength, 0, 0)).x;
  // Only left and right count. On a screen 1000 wide, ends at -30 and 50 are in sight, ends at -80
  // and -10 are not. Which end lies further left depends on the camera, hence the minimum and
  // maximum.
  return std::max(a, b) > 0 && std::min(a, b) < Screen::Size().x;
}

// From the moment at which it is about to sit down until it gets up.
bool HomeCatPlayer::RVActiveEnable() const {
  constexpr float near = 0.1f;
  const SceneObject* root = cat->Bone("Root");
  return status_ == HomeCatMoveStatus::CenterStandby ||
         (status_ == HomeCatMoveStatus::MoveIn && root && Length(root->LocalPosition()) < near);
}

void HomeCatPlayer::Follow(float seconds) {
  const SceneObject* head = cat->Bone("Head");
  if (!head) return;
  // The height is fixed above the seat, so nodding doesn't shake what hangs over the ears.
  const Vector3 goal(head->Position().x, Owner()->Position().y + height, head->Position().z);
  const bool isFar = Length(goal - ears_) > 0.3f;  // it has just come
  // The share grows with the time passed, so the pace is the same at any frame rate: about 5
  // percent of the gap in a sixtieth of a second, about 95 percent in a whole one.
  ears_ = isFar ? goal : Lerp(ears_, goal, 1 - std::exp(-3 * seconds));
}

void HomeCatPlayer::OnUpdate() {
  if (status_ == HomeCatMoveStatus::None || isPaused_) return;
  const float passed = FrameClock::Current().delta;
  Follow(passed);
  const bool isDone = cat->IsDone();
  switch (status_) {
    case HomeCatMoveStatus::MoveIn:
      // Paid for while it was still sitting down: it goes straight to its thanks.
      if (isDone) Enter(owesThanks_ ? HomeCatMoveStatus::CenterPose : HomeCatMoveStatus::CenterStandby);
      break;
    case HomeCatMoveStatus::CenterStandby:
      left_ -= passed;
      // Thanks come before the clock, so a video watched in the last moment still gets them.
      if (owesThanks_)
        Enter(HomeCatMoveStatus::CenterPose);
      else if (left_ <= 0)
        Enter(HomeCatMoveStatus::MoveOut);
      else if (isDone)
        Start("stay", true);
      // Calls Start and not Enter, which would fill up the remaining time again.
      break;
    case HomeCatMoveStatus::CenterPose:
      if (isDone) Enter(HomeCatMoveStatus::MoveOut);
      break;
    default: {
      const SceneObject* root = cat->Bone("Root");
      // It is gone as soon as it is out of sight, even if the clip goes on.
      if (!isDone && root && IsInSight(root->Position())) break;
      // Who paid while it was leaving is thanked as well.
      Enter(owesThanks_ && !hasThanked_ ? HomeCatMoveStatus::MoveIn : HomeCatMoveStatus::None);
    }
  }
}

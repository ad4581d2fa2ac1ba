/*
 * Plays the cut-scene that takes the player to the studio, and tells how it ended. Play hands the
 * phone's panel and messages to the component beside the scene, starts the scene and waits for its
 * end, a skip or a turning back. Meanwhile the scene's own operations drive that component: it
 * pauses the scene, lets her read, and either resumes it or sets hasTurnedBack, which Play
 * watches.
 */
#include "game/events/walk_in.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/scene/template.h"
#include "engine/space/rig.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ChallengeEnterControl)
REGISTER_TYPE(ChallengeWalkInTimeline)
OPERATIONS(ChallengeWalkInTimeline, OnPickupPhone, OnPhoneEnterScreen, OnTypingStart)

Task<WalkEnd> WalkIn::Play(WalkIn walk) {
  UIManager& panels = GameEntry::GetModule<UIManager>();
  WalkEnd end = WalkEnd::Walked;
  const Ref<CutScene> scene = CutScenes::Load(walk.scene);
  const Ref<ChallengeEnterControl> way =
      scene && walk.canSkip ? co_await panels.OpenUI<ChallengeEnterControl>("ui/ChallengeEnterControl")
                            : nullptr;
  if (scene) {
    const Ref<ChallengeWalkInTimeline> reading = scene->Owner()->Get<ChallengeWalkInTimeline>();
    if (reading) {
      // Filled in before the scene plays, since its operations read these fields while it runs.
      reading->phone = walk.phone;
      reading->messages = std::move(walk.messages);
      reading->wallpaper = walk.wallpaper;
      reading->onLine = walk.onLine;
    }
    bool isSkipped = false;
    if (way) way->_skipButton->onClick.Add(way.Get(), [&isSkipped] { isSkipped = true; });
    if (!walk.view.empty()) {
      co_await Stage::Current()->Cover();
      Stage::Current()->Look(walk.view, true);
      Stage::Current()->Uncover();
    }
    if (scene) scene->Play();
    const auto hasTurnedBack = [&] { return reading && reading->hasTurnedBack; };
    // A pause is still part of the walk, because Read pauses the scene for as long as she reads.
    co_await Until(
        [&] { return isSkipped || hasTurnedBack() || !scene || !(scene->IsPlaying() || scene->IsPaused()); });
    // Turning back is looked at last, so it wins if she has skipped as well.
    if (isSkipped) end = WalkEnd::Skipped;
    if (hasTurnedBack()) end = WalkEnd::TurnedBack;
    // The handler writes to isSkipped, which ends with this block, so it has to go first.
    if (way) way->_skipButton->onClick.RemoveAll(way.Get());
  }
  // Covered before the scene is torn down, so that nobody sees it vanish.
  if (Stage* stage = Stage::Current()) co_await stage->Cover();
  if (scene) {
    scene->Stop();
    scene->Owner()->Destroy();
  }
  if (way) way->ClosePanel();
  CutScenes::Clear();
  co_return end;
}

static void Buzz() {
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
}

void ChallengeWalkInTimeline::OnPickupPhone() {
  Buzz();
  SceneObject* const hand = Home::Player() ? Home::Player()->Bones()->Bone("HandL") : nullptr;
  if (!hand) return;
  inHand_ = Instantiate("attachments/phone", hand);
  if (inHand_) inHand_->SetLayerWithChildren(hand->layer);
}

void ChallengeWalkInTimeline::OnPhoneEnterScreen() { Buzz(); }

void ChallengeWalkInTimeline::OnTypingStart() { Read().Forget(); }

// Play destroys the scene's owner after a skip as well, so panel and phone also go when she was
// still reading.
void ChallengeWalkInTimeline::OnDestroyed() {
  GameEntry::GetModule<UIManager>().CloseUI(phone);
  if (inHand_) inHand_->Destroy();
}

Task<> ChallengeWalkInTimeline::ReadMessages() {
  const auto play = [](const char* movement) {
    if (Role* herself = Home::Player()) herself->Play(movement, 0.2f);
  };
  play("phone_cam08standby");
  const Ref<ChallengeWalkInTimeline> self = this;
  // Keeps its own copy of onLine and its own count, from 1. If the third message is hers and the
  // last, onLine gets 3 and she plays message_to_standby.
  const auto write = [play, onLine = onLine, line = 0](bool isHers, bool isLast) mutable {
    ++line;
    if (onLine) onLine(line);
    play(!isHers ? "phone_cam08standby" : isLast ? "message_to_standby" : "message");
  };
  const bool goesOn = co_await ChallengeDialogPlayer::Play(phone, messages, write, wallpaper);
  if (self) hasTurnedBack = !goesOn;
}

Task<> ChallengeWalkInTimeline::Read() {
  const Ref<CutScene> scene = Owner()->Get<CutScene>();
  scene->Pause();
  co_await ReadMessages();
  // After turning back the scene stays paused, and Play ends it. Otherwise it jumps to the moment
  // she puts the phone away, however long she has read.
  if (!scene || IsDying() || hasTurnedBack) co_return;
  scene->SetTime(putsPhoneDown);
  scene->Play();
}

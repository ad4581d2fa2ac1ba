/*
 * Leafs through faces until it is given the rival's, then slows down and stops at her. Begin
 * starts the sound and the Leaf routine, which turns page after page while rival_ is null. Find
 * sets rival_ and waits for isFound_, which Leaf sets after the last page; these two fields are
 * all that connects them.
 */
#include "game/events/challenge/challenge_pk_search_view.h"

#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/services/vibration_module.h"
#include "game/sound/sound_manager.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(ChallengePKSearchView)

void ChallengePKSearchView::Begin(std::shared_ptr<const Texture> herself) {
  Owner()->SetActive(true);
  searchPlayerIcon->texture = std::move(herself);
  searchOpponentIcon->texture = nullptr;
  GameEntry::GetModule<GameSoundManager>().PlaySound("audio/sfx/ootd_look_oponent", SoundType::SFX, true);
  ShowSomebody();
  StartRoutine(Leaf());
}

// For a panel closed during the search, when Find doesn't get to stop the sound.
void ChallengePKSearchView::OnDestroyed() {
  GameEntry::GetModule<GameSoundManager>().StopSFX("audio/sfx/ootd_look_oponent");
}

// The clients, whose faces everybody knows.
void ChallengePKSearchView::ShowSomebody() {
  constexpr int faces = 6;
  // A step of 1 to 5 can't lead back to the same face: from 4, a step of 3 gives 7 % 6 = 1, which
  // is Client_02. The -1 at the start can't go below 0 either.
  lastFace_ = (lastFace_ + GameRandom().Range(1, faces)) % faces;
  somebody->LoadSprite(Format("icons/Client_0{0}", lastFace_ + 1));
}

Routine ChallengePKSearchView::Turn(float seconds, std::shared_ptr<const Texture> next) {
  leaf->SetActive(true);
  leaf->SetLocalScale({1, 1, 1});
  Tween::Scale(leaf.Get(), Vector3{0, 1, 1}, seconds).Easing(Ease::SineIn);
  // Changed while the leaf still has its full width; as it narrows, the new face comes out.
  searchOpponentIcon->texture = next;
  somebody->Owner()->SetActive(!next);
  if (!next) ShowSomebody();
  co_await Seconds(seconds);
  leaf->SetActive(false);
}

Routine ChallengePKSearchView::Leaf() {
  constexpr float quick = 0.16f, rest = 0.1f;
  constexpr float last[] = {0.22f, 0.3f, 0.42f};
  while (!rival_) {
    co_await Turn(quick, nullptr);
    co_await Seconds(rest);
  }
  for (const float seconds : last) {
    // Only the last page shows the rival. It is known by its duration, so that value must differ
    // from the ones before it, or she would show too early.
    co_await Turn(seconds, seconds == last[2] ? rival_ : nullptr);
    GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(
        VibrationPresetType::LightImpact);
    co_await Seconds(rest);
  }
  isFound_ = true;
}

Task<> ChallengePKSearchView::Find(std::shared_ptr<const Texture> rival) {
  constexpr float toLook = 0.9f;
  const Ref<ChallengePKSearchView> self = this;
  // Must not be null, or Leaf would never leave its first loop. The page in hand is finished
  // first; then the last three take 0.94 seconds to turn and 0.3 to rest.
  rival_ = std::move(rival);
  co_await Until([self] { return !self || self->isFound_; });
  if (!self) co_return;
  GameEntry::GetModule<GameSoundManager>().StopSFX("audio/sfx/ootd_look_oponent");
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/opponent_found");
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::Success);
  co_await Seconds(toLook);
}

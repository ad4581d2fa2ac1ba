/*
 * Shows the points of one part on a small card and carries them to the total. Fly fills the card,
 * puts it at its start and hands over to Go, which runs the stages and calls onLanded at the end.
 * A slot serves one round after another, so each flight sets place and scale anew. Stop breaks a
 * flight off, and its onLanded is then not called.
 */
#include "game/events/challenge/challenge_pk_fly_score.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/particle_emitter.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/items/scoring/mission_score.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/services/vibration_module.h"

REGISTER_TYPE(ChallengePKFlyScore)

void ChallengePKFlyScore::Fly(const ScoreCategoryData& part, const SceneObject& from, const SceneObject& to,
                              std::function<void()> onLanded) {
  const bool isFace = part.scoreCategory == ScoreCategoryType::Hair_Makeup,
             isBonus = part.scoreCategory == ScoreCategoryType::Bonus;
  makeIconObj->SetActive(isFace);
  bonusObj->SetActive(isBonus);
  dressIcon->Owner()->SetActive(!isFace && !isBonus);
  dressIcon->sprite = DressupUIAsset::GetCategorySprite(part.des);
  scoreText->SetText(std::to_string(part.score));
  // Go moves the owner itself to the total, so a slot that has flown before must be put back
  // beside the piece.
  Owner()->SetPosition(from.Position());
  StartRoutine(Go(to.Position(), std::move(onLanded)));
}

Routine ChallengePKFlyScore::Go(Vector3 to, std::function<void()> onLanded) {
  // From the start to onLanded it takes 0.22 + 1.1 + 0.3 + 0.42 = 2.04 seconds.
  constexpr float appears = 0.22f, toRead = 1.1f, flies = 0.42f, bursts = 0.3f;
  CanvasGroup& group = *scoreItemObj->GetOrAdd<CanvasGroup>();
  scoreItemObj->SetActive(true);
  scoreItemObj->SetLocalScale({0.4f, 0.4f, 1});
  group.alpha = 1;
  Tween::Scale(scoreItemObj.Get(), 1, appears).Easing(Ease::BackOut);
  co_await Seconds(appears + toRead);
  effectParticle->Play();
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::RigidImpact);
  co_await Seconds(bursts);
  Tween::Move(Owner(), to, flies).Easing(Ease::CubicIn);
  Tween::Scale(scoreItemObj.Get(), 0.5f, flies);
  co_await Seconds(flies);
  scoreItemObj->SetActive(false);
  onLanded();
}

void ChallengePKFlyScore::Stop() {
  StopAllRoutines();
  Tween::CancelAll(Owner());
  effectParticle->Stop();
  scoreItemObj->SetActive(false);
}

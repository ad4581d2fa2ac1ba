/*
 * Plays a telephone call before a photo mission: a panel opens, its card shakes while the phone
 * vibrates, then the dialogue runs and the panel closes. Without dialogue data or without the
 * panel it ends early, and the caller simply goes on.
 */
#include "game/photo/photo_call.h"

#include "engine/base/task_wait.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/common/dialogue/dialog_play_control.h"
#include "game/common/home.h"
#include "game/core/start/game_entry.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"

static Task<> Ring(Ref<SceneObject> card) {
  constexpr int times = 3;
  constexpr float apart = 0.6f, shake = 0.06f;
  // Three rings, 0.6 s apart, take 1.8 s. The card is checked before each one because it may
  // vanish during the wait.
  for (int i = 0; i < times && card; ++i) {
    GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
    Tween::Rotate(card.Get(), {0, 0, 5}, shake).BackAndForth(6);
    co_await Seconds(apart);
  }
}

Task<> AnswerCall(const ClientMission& mission) {
  const std::string& talk = mission.Config().preDressup;
  if (GameEntry::GetModule<GameDialogModule>().GetDialogData(talk).empty()) co_return;
  const Ref<UIPanel> phone = co_await GameEntry::GetModule<UIManager>().OpenUI("ui/PhotoCall");
  if (!phone) co_return;
  co_await Ring(phone->Owner()->Find("who"));
  co_await DialogPlayControl::Play({.dialogId = talk, .rightRole = Home::Player(), .canSkip = false});
  // Checked again: the panel may have gone while they talked.
  if (phone) phone->ClosePanel();
}

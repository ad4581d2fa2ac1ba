/*
 * Plays a phone call before a contest: the panel opens, the phone vibrates, the contest's dialogue
 * runs, and the panel closes. The caller waits for all of it, and it returns without a call when
 * there is nobody to meet, no dialogue or no panel.
 */
#include "game/events/contest/contest_phone_call.h"

#include "engine/base/task_wait.h"
#include "engine/scene/scene_object.h"
#include "game/common/dialogue/dialog_play_control.h"
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/contest/contest_boy_role.h"
#include "game/events/contest/contest_module.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"

static Task<> Ring() {
  // Three knocks take 0.75 seconds, as the pause also follows the last one.
  constexpr int knocks = 3;
  constexpr float apart = 0.25f;
  for (int i = 0; i < knocks; ++i) {
    GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
    co_await Seconds(apart);
  }
}

Task<> AnswerNico(Ref<ContestMission> contest) {
  const std::string& talk = contest->Config().dialogID;
  if (!GameEntry::GetModule<ContestModule>().MeetsNico() ||
      GameEntry::GetModule<GameDialogModule>().GetDialogData(talk).empty())
    co_return;
  const Ref<UIPanel> phone = co_await GameEntry::GetModule<UIManager>().OpenUI("ui/ContestPhoneCall");
  if (!phone) co_return;
  // Only the first model of all is stuck there.
  phone->Owner()->Find("door")->SetActive(contest->Type() == ContestType::Daily &&
                                          contest->Config().contestGroup == 1);
  co_await Ring();
  // The panel may have gone during the ringing; the dialogue still plays then, without a figure on
  // the left. While a guide is running it can't be skipped.
  co_await DialogPlayControl::Play(
      {.dialogId = talk,
       .leftRole = phone ? phone->Owner()->GetInChildren<ContestBoyRole>()->Himself() : nullptr,
       .rightRole = Home::Player(),
       .leftName = GameMultilingualModule::GetLocalizationText("txt_Contest_UI_Phone_Boy_Name"),
       .canSkip = !Guides::IsRunning()});
  if (phone) phone->ClosePanel();
}

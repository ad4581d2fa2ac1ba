/*
 * Stages the dialogues around a mission and tells the caller whether the player wants another try.
 * Before plays the introduction and After one of two farewells, both through Play, which places
 * the two speakers, runs the dialogue between cut-scenes and leaves the stage covered. The object
 * has to be the same for the whole visit, as it carries the autoplay choice from the introduction
 * to the farewells and counts the losses.
 */
#include "game/missions/mission_talk.h"

#include "game/common/analytics/mission_attempt.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/start/game_entry.h"
#include "game/missions/mission_manager.h"
#include "game/missions/results/mission_ground.h"
#include "game/missions/wedding.h"

Task<> MissionTalk::Before() {
  if (MissionManager::IsSkipMissionAni) co_return;
  MissionGround::Prepare(mission_.Config());
  const DialogEnd end = co_await Play(mission_.Config().preDressup, true);
  isAutoPlay_ = end.isAutoPlay;
  // Set only after the introduction has run, so the very first one can't be skipped and later ones
  // can.
  GameEntry::GetModule<MissionManager>().AddPlayedMissionType(MissionType::Normal);
}

// She asks to try again once; whoever loses twice is sent off as kindly as a winner.
Task<bool> MissionTalk::After(bool isWin) {
  const ClientMissionConfig& config = mission_.Config();
  // The first loss finds ends_ at 0 and gets the sad farewell; the second finds it at 1 and gets
  // the happy one. A win doesn't touch the counter.
  const bool isHappy = isWin || ends_++ > 0;
  const DialogEnd end = co_await Play(isHappy ? config.postDressupHappy : config.postDressupSad, false);
  if (isWin && !config.feast.empty() && client_) co_await Wedding(config.feast, client_, end.isAutoPlay);
  co_return end.key == DialogCustomKey::MissionTryAgain;
}

Task<DialogEnd> MissionTalk::Play(std::string dialogue, bool isBefore) {
  Stage* stage = Stage::Current();
  // An empty end has no key for another try, so After answers false for a mission without words.
  if (!stage || !client_ || GameEntry::GetModule<GameDialogModule>().GetDialogData(dialogue).empty())
    co_return {};
  GameStateMgr::Instance().ChangeState(GameStateType::None);  // no counters beside them
  const Ref<Role> player = Home::Player();
  stage->Enter(Stage::Adviser, player);
  if (player) player->Play("talk_idle", 0);
  client_->Play("talk_idle", 0);
  stage->Look("dialog_right1", true);
  stage->Uncover();
  co_await CutScenes::Play(isBefore ? "accept_mission_dialog" : "post_dressup_open");
  const bool isNew = !GameEntry::GetModule<MissionManager>().IsPlayedMissionType(MissionType::Normal);
  const DialogEnd end = co_await DialogPlayControl::Play({.dialogId = dialogue,
                                                          .leftRole = player,
                                                          .rightRole = client_,
                                                          .canSkip = !isBefore || !isNew,
                                                          .isAutoPlay = isAutoPlay_});
  // Zero means that nothing was skipped, and then nothing is logged.
  if (end.skippedAt > 0)
    GameAnalytics::LogEvent("skip_button",
                            {{"mission_uuid", MissionAttempt::Current().uuid},
                             {"mission_id", mission_.Config().id},
                             {"location_source", isBefore ? "IntroSkipDialog" : "OutSkipDialog"},
                             {"total_flow", std::to_string(end.lines)},
                             {"up_to_skip", std::to_string(end.skippedAt)}});
  if (!isBefore)
    co_await CutScenes::Play(end.key == DialogCustomKey::MissionTryAgain ? "complete_mission_back"
                                                                         : "complete_mission_leave");
  if (Stage::Current()) co_await Stage::Current()->Cover();
  CutScenes::Clear();
  // The talk had put the player in the adviser's place; this gives back the usual one, under
  // cover.
  if (Stage::Current() && player) Stage::Current()->Enter(Stage::Player, player);
  co_return end;
}

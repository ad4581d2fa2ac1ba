/*
 * Shows the result of a mission and answers whether the player wants to try again. Show sets the
 * mood on stage, opens the panel, fills it and then waits on end_, while Open brings in stars,
 * rewards and buttons one after the other. Each way out, be it a button, the back key or the
 * reward video, goes through Claim, which lets the rewards fly, answers end_ and closes the panel.
 * If the panel is destroyed first, the answer is no. The flags isOpen_ and isClaimed_ keep a claim
 * from coming too early or twice.
 */
#include "game/missions/results/mission_reward_ui.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/common/rewarded_video/rv_multiply_claim_button.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/items/rewards/game_mission_reward_layout.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/missions/mission_manager.h"
#include "game/missions/results/mission_ground.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MissionRewardUI)

Task<bool> MissionRewardUI::Show(const ClientMission& mission, const MissionResult& result,
                                 Ref<Role> client) {
  // The number of stars is the index: 0 shrugs, 2 celebrates. A win in a mission that ignores
  // stars celebrates whatever their number.
  constexpr const char* endings[] = {"shrug", "twirl", "celebrate", "triumph"};  // by stars
  MissionGround::Shine(result.IsWin());
  Stage::Current()->Look(result.IsWin() ? "won" : "lost");
  if (client)
    client->Play(result.IsWin() && mission.Config().ignoreStar ? "celebrate" : endings[result.stars]);
  const Ref<MissionRewardUI> panel =
      co_await GameEntry::GetModule<UIManager>().OpenUI<MissionRewardUI>("ui/MissionRewardUI");
  if (!panel) {
    // OnDestroyed does this for a panel that was opened; here there is none to do it.
    CurrencyMenuTool::SetAutoChange(true);
    co_return false;
  }
  panel->Fill(mission, result);
  // Runs on its own while Show waits for the answer.
  panel->Open(result, !mission.Config().ignoreStar).Forget();
  const bool isTryingAgain = co_await panel->end_.Task();
  co_return isTryingAgain;
}

void MissionRewardUI::OnCreated() {
  for (const Ref<QzButton>& button : {winClaimBtn, loseClaimBtn})
    button->onClick.Add(this, [this] { Claim(false).Forget(); });
  for (const Ref<QzButton>& button : {button_WinTryAgain, button_LoseTryAgain})
    button->onClick.Add(this, [this] { Claim(true).Forget(); });
}

void MissionRewardUI::OnDestroyed() {
  CurrencyMenuTool::SetAutoChange(true);
  // Without it Show would wait for ever on a panel that is gone.
  end_.Succeed(false);  // unless she has answered
  UIPanel::OnDestroyed();
}

bool MissionRewardUI::OnBackButtonPress() {
  // The back key collects like the claim button, but only once the buttons are there; before that
  // it has no effect.
  if (isOpen_) Claim(false).Forget();
  return true;
}

void MissionRewardUI::Fill(const ClientMission& mission, const MissionResult& result) {
  const ClientMissionConfig& config = mission.Config();
  constexpr const char* verdicts[] = {"txt_Score_GeneralContent_004", "txt_Score_GeneralContent_005",
                                      "txt_Score_GeneralContent_008", "txt_Score_GeneralContent_009"};
  const auto say = [](Text& text, std::string_view key) {
    text.SetText(GameMultilingualModule::GetLocalizationText(key));
  };
  // Stars choose the verdict, except that a win without stars takes the last one, at index 3.
  say(*desWinTxt, verdicts[config.ignoreStar && result.IsWin() ? 3 : result.stars]);
  say(*rewardsTitle,
      result.rewards.size() == 1 ? "txt_Score_GeneralContent_010" : "txt_Score_GeneralContent_006");
  rewardsTitle->Owner()->SetActive(!result.rewards.empty());
  totalScoreTxt->SetText(NumberText(result.score));
  // A winner is measured against the highest star, a loser against the first one still to be
  // reached.
  requireScoreTxt->SetText("/ " + NumberText(config.ScoreOf(result.IsWin() ? config.MostStars() : 1)));
  starRoot->SetActive(!config.ignoreStar);
  celebrationParticles->SetActive(result.IsWin());
  winRewardItems->Init(result.rewards);
  winRewardItems->SetRewardActive(false);
  // One or two rewards are drawn a fifth larger, three or four as they are, and from five on the
  // sheet grows by a second row.
  if (result.rewards.size() <= 2) winRewardItems->Owner()->SetLocalScale({1.2f, 1.2f, 1});
  if (result.rewards.size() > 4) sheet->Rect()->SetHeight(sheet->Rect()->Height() + secondRow);
  ShowButtons(mission, result);
}

void MissionRewardUI::ShowButtons(const ClientMission& mission, const MissionResult& result) {
  const ClientMissionConfig& config = mission.Config();
  const bool isPerfect = result.stars == config.MostStars();
  loseClaimBtn->Owner()->SetActive(!result.IsWin());
  button_LoseTryAgain->Owner()->SetActive(!result.IsWin());
  winClaimBtn->Owner()->SetActive(result.IsWin());
  // With the most stars there is nothing left to win, so no other try is offered.
  button_WinTryAgain->Owner()->SetActive(result.IsWin() && !isPerfect);
  // Only a perfect result in a mission with stars brings its own multiplier; the others get an
  // empty setting.
  rvClaimBtn->Init({.config = isPerfect && !config.ignoreStar ? mission.Rewards().star3_Multiplication
                                                              : RvMultiplyConfig(),
                    .rewards = result.rewards,
                    .origin = config.id,
                    .type = "mission3Star",
                    .missionType = "client"},
                   [self = Ref<MissionRewardUI>(this), id = config.id, result] {
                     // Found again by its id, because the video may end much later. The doubling
                     // is marked even if the panel has gone by then.
                     if (ClientMission* played = GameEntry::GetModule<MissionManager>().Find(id))
                       played->MarkDoubled(result);
                     if (self) self->ShowDoubled().Forget();
                   });
  // Unseen and closed to touches until Open has shown everything.
  buttons->Get<CanvasGroup>()->alpha = 0;
  buttons->Get<CanvasGroup>()->blocksInput = false;
}

// Stars that are new land with a knock; those that she had are there sooner.
Task<> MissionRewardUI::Open(MissionResult result, bool hasStars) {
  constexpr float first = 0.3f, newStar = 0.42f, oldStar = 0.2f, reward = 0.12f;
  constexpr VibrationPresetType knocks[] = {
      VibrationPresetType::LightImpact, VibrationPresetType::MediumImpact, VibrationPresetType::HeavyImpact};
  const Ref<MissionRewardUI> self = this;
  co_await Seconds(first);
  for (int i = 0; hasStars && self && i < result.stars; ++i) {
    // With 1 star before and 3 now, the first lands quietly in 0.2 seconds, while the second and
    // third take 0.42 each and knock with medium and heavy strength.
    const bool isNew = i >= result.starsBefore;
    starRoot->Children()[std::size_t(i)]->Get<Animator>()->Play(isNew ? "star_show" : "star_show2");
    co_await Seconds(isNew ? newStar : oldStar);
    if (self && isNew) GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(knocks[i]);
  }
  if (self) co_await winRewardItems->PlayShow(reward);
  if (!self || isClaimed_) co_return;
  buttons->Get<CanvasGroup>()->blocksInput = true;
  Tween::Fade(buttons.Get(), 1, 0.2f);
  isOpen_ = true;
}

// After the video: the numbers grow, and all is collected by itself.
Task<> MissionRewardUI::ShowDoubled() {
  constexpr float readSeconds = 2;
  if (isClaimed_) co_return;
  const Ref<MissionRewardUI> self = this;
  // Keeps the back key from claiming while the new numbers are being read; the claim follows by
  // itself after two seconds.
  isOpen_ = false;
  buttons->SetActive(false);
  winRewardItems->PlayRvEffect();
  co_await Seconds(readSeconds);
  if (self && !IsDying()) Claim(false).Forget();
}

// The rewards fly to their counters first. The sheet leaves with the last of them.
Task<> MissionRewardUI::Claim(bool isTryingAgain) {
  // Only the first claim counts, whichever way it came, so the rewards can't fly twice.
  if (std::exchange(isClaimed_, true)) co_return;
  const Ref<MissionRewardUI> self = this;
  buttons->SetActive(false);
  // Gathered from the cells as they stand now, since the panel doesn't keep the result.
  RewardList given;
  for (const GameRewardItemView* cell : winRewardItems->Owner()->GetAllInChildren<GameRewardItemView>())
    given.push_back(cell->Reward());
  co_await MultiplyRewardPop::Show(
      given, {.GetSourcePositionFunc = MultiplyRewardPop::FromCells(winRewardItems->Owner()),
              .onFinalMoveStartAction = [self] {
                if (!self) return;
                self->Owner()->GetOrAdd<CanvasGroup>();
                Tween::Fade(self->Owner(), 0, 0.3f).Delay(0.1f);
              }});
  if (!self) co_return;
  // Has to come before closing: OnDestroyed answers no, and a wish to try again would be lost.
  end_.Succeed(isTryingAgain);
  if (!IsDying()) ClosePanel();
}

/*
 * Shows how an attempt went in a panel and tells the caller whether she tries again. Show sets
 * stage and client, opens the panel, has Fill set it up once, then waits on end_. A button, or
 * ShowDoubled after the video, leads to Answer, which lets the rewards fly, settles end_ and
 * closes the panel. OnDestroyed settles end_ too, so that the wait ends however the panel goes.
 * isAnswered_ lets just the first answer through.
 */
#include "game/missions/results/mission_reward_view.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/rewarded_video/rv_multiply_claim_button.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/missions/mission_manager.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MissionRewardView)

Task<bool> MissionRewardView::Show(const ClientMission& mission, const MissionResult& result,
                                   Ref<Role> client) {
  Stage::Current()->Look(result.IsWin() ? "won" : "lost");
  if (client) client->Play(result.IsWin() ? "cheer" : "shrug");
  const Ref<MissionRewardView> view =
      co_await GameEntry::UIManager().OpenUI<MissionRewardView>("ui/MissionRewardUI");
  if (!view) {
    // With no panel there is no OnDestroyed to do this, so it has to happen here.
    CurrencyMenuTool::SetAutoChange(true);
    co_return false;
  }
  // Both references are read after the wait for the panel, so the caller must keep mission and
  // result alive until then.
  view->Fill(mission, result);
  const bool wantsMore = co_await view->end_.Task();
  co_return wantsMore;
}

void MissionRewardView::OnCreated() {
  againButton->onClick.Add(this, [this] { Answer(true).Forget(); });
  // doneButton shows after a win short of the most stars, and answers true just as againButton
  // does after a loss.
  doneButton->onClick.Add(this, [this] { Answer(true).Forget(); });
  for (const Ref<QzButton>& button : {claimButton, leaveButton})
    button->onClick.Add(this, [this] { Answer(false).Forget(); });
}

void MissionRewardView::OnDestroyed() {
  // Done here rather than in Answer, so that it also happens when the panel goes without an
  // answer.
  CurrencyMenuTool::SetAutoChange(true);
  end_.Succeed(false);  // unless she has answered
  UIPanel::OnDestroyed();
}

void MissionRewardView::Fill(const ClientMission& mission, const MissionResult& result) {
  const ClientMissionConfig& config = mission.Config();
  constexpr const char* titles[] = {"txt_Score_Lost_Title", "txt_Score_GeneralContent_005",
                                    "txt_Score_GeneralContent_008", "txt_Score_GeneralContent_009"};
  const auto say = [](Text& text, std::string_view key) {
    text.SetText(GameMultilingualModule::GetLocalizationText(key));
  };
  // The titles are indexed by stars, which must be 0 to 3; 0 is the lost attempt.
  say(*title, titles[result.stars]);
  say(*rewardsTitle,
      result.rewards.size() == 1 ? "txt_Score_GeneralContent_010" : "txt_Score_GeneralContent_006");
  score->SetText(std::to_string(result.score));
  // A winner sees what the last star takes, a loser what the first one takes. With stars at 100,
  // 200 and 300, a win with 150 reads "/ 300" and a loss with 80 reads "/ 100".
  aim->SetText("/ " + std::to_string(config.ScoreOf(result.IsWin() ? config.MostStars() : 1)));
  stars->SetActive(!config.ignoreStar);
  confetti->SetActive(result.IsWin());
  // Reads three children whatever MostStars says, so the layout must have at least three.
  for (int i = 0; i < 3; ++i) {
    SceneObject* star = stars->Children()[std::size_t(i)].Get();
    star->Get<Image>()->sprite = Sprites::Find(i < result.stars ? "ui/star" : "ui/star_empty");
  }
  const bool isPerfect = result.stars == config.MostStars();
  // A loss offers againButton and leaveButton, a win claimButton, and doneButton as well while
  // there are stars left to gain.
  againButton->Owner()->SetActive(!result.IsWin());  // then it is what stands out, not the small comfort
  leaveButton->Owner()->SetActive(!result.IsWin());
  claimButton->Owner()->SetActive(result.IsWin());
  doneButton->Owner()->SetActive(result.IsWin() && !isPerfect);
  for (const Ref<GameReward>& reward : result.rewards) {
    const Ref<GameRewardItemView> cell = Instantiate<GameRewardItemView>("parts/RewardCell", rewards.Get());
    cell->InitUI(reward);
  }
  if (result.rewards.size() <= 2) rewards->SetLocalScale({1.2f, 1.2f, 1});  // few are shown larger
  // Where stars are ignored there is no doubling, even if the count equals the most; the button
  // then gets a default config.
  const bool isDoubled = isPerfect && !config.ignoreStar;
  doubleButton->Init({.config = isDoubled ? mission.Rewards().star3_Multiplication : RvMultiplyConfig(),
                      .rewards = result.rewards,
                      .origin = config.id,
                      .type = "mission3Star",
                      .missionType = "client"},
                     [self = Ref<MissionRewardView>(this), id = config.id, result] {
                       // The mission is looked up again by id, since the reference may be gone
                       // when the video ends. The doubling is marked even if the panel has closed
                       // meanwhile; only the effect needs self.
                       if (ClientMission* played = GameEntry::MissionManager().Find(id))
                         played->MarkDoubled(result);
                       if (self) self->ShowDoubled().Forget();
                     });
  UISound::PlaySfx(result.IsWin() ? "audio/sfx/rewards_collected" : "audio/sfx/popUp");
}

// After the video: the numbers grow, and all is collected by itself.
Task<> MissionRewardView::ShowDoubled() {
  if (isAnswered_) co_return;
  // No button can be pressed while the numbers grow; Answer(false) then collects.
  buttons->SetActive(false);
  for (GameRewardItemView* cell : rewards->GetAllInChildren<GameRewardItemView>()) cell->PlayRvEffect();
  co_await Seconds(1.6f);
  if (!IsDying()) Answer(false).Forget();
}

// The rewards fly to their counters first.
Task<> MissionRewardView::Answer(bool isAgain) {
  // The flag is set before the first wait, so a second click during the flight returns here and
  // the rewards fly once.
  if (std::exchange(isAnswered_, true)) co_return;
  buttons->SetActive(false);
  // Taken from the cells rather than the result, so what flies is what the cells hold at this
  // moment.
  RewardList given;
  for (const GameRewardItemView* cell : rewards->GetAllInChildren<GameRewardItemView>())
    given.push_back(cell->Reward());
  co_await MultiplyRewardPop::Show(given,
                                   {.GetSourcePositionFunc = [cells = rewards](const GameReward& reward) {
                                     return GameRewardItemView::CellOf(cells.Get(), reward);
                                   }});
  // Must come before ClosePanel: OnDestroyed answers false, and if that came first a wish to try
  // again would be lost.
  end_.Succeed(isAgain);
  if (!IsDying()) ClosePanel();
}

/*
 * Draws one battle of the day in the row of battles: its state, score, reward and the line that
 * leads to the next. Show needs a current day and sets all that stays fixed; OnUpdate then follows
 * the wait before the next battle, and marks a new battle as seen once its item is there.
 */
#include "game/events/challenge/challenge_battle_item_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/core/start/game_entry.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/events/rival_names.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(ChallengeBattleItemView)

static ChallengeMission* Day() { return GameEntry::GetModule<ChallengeManager>().Current(); }

void ChallengeBattleItemView::Show(const ChallengeBattleStateData& battle, bool isLast) {
  const bool isDone = battle.state == BattleState::Finish, isLocked = battle.state == BattleState::Lock;
  isNext_ = battle.state == BattleState::Normal;
  // Indexes count from 1, so after 3 battles it is item 3, the last one played, whose line shows
  // the wait. Before the first battle no item has it.
  leadsToNext_ = battle.index == Day()->Data().playTimes;
  m_BgLock->SetActive(isLocked);
  m_BgIng->SetActive(isNext_);
  m_BgEnd->SetActive(isDone);
  light->SetActive(isNext_);
  if (isNext_) place->SetLocalScale({inFront, inFront, 1});
  m_ScoreEnd->SetActive(isDone && battle.isWin);
  m_ScoreNormal->SetActive(!isDone || !battle.isWin);
  m_EndOk->SetActive(isDone && battle.isWin);
  m_EndFail->SetActive(isDone && !battle.isWin);
  m_Lock->SetActive(isLocked);
  m_TxtBattle->SetActive(!isDone);
  m_Arrow->SetActive(!isLast);
  for (const Ref<Text>& number : {m_TxtRank1, m_TxtRank2}) number->SetText(PlaceText(battle.index));
  m_TxtRank1->color = isNext_ ? nowColor : isLocked ? lockColor : inkColor;
  m_TxtScore->SetText(std::to_string(battle.score));
  m_RewardView->Get<CanvasGroup>()->alpha = isDone ? 0.5f : 1;
  // Reads whether m_ScoreEnd is active, so it must come after the switches above.
  ShowReward(battle);
  // Sets the line at once instead of at the next update.
  OnUpdate();
}

void ChallengeBattleItemView::ShowReward(const ChallengeBattleStateData& battle) {
  const bool isLost = battle.state == BattleState::Finish && !battle.isWin;
  const BattleConfig& config = Day()->Battle(battle.index - 1);
  // A battle not yet played shows what a win would bring.
  const std::vector<RewardConfig> rewards = config.Rewards(!isLost);
  // What she really got comes first, then the first reward of the config; with neither, the reward
  // is hidden.
  RewardConfig shown = battle.rewardCount > 0 ? RewardConfig{battle.rewardId, battle.rewardCount}
                       : rewards.empty()      ? RewardConfig()
                                              : rewards.front();
  if (battle.isMultiply) shown.count = config.winReward_Multiplication.Of(shown.count);
  m_RewardView->SetActive(shown.IsValid());
  if (!shown.IsValid()) return;
  LoadIcon(*rewardIcon, GameEntry::GetModule<GamePropManager>().GetItemConfig(shown.rewardId));
  rewardCount->SetText(std::to_string(shown.count));
  // On a battle won without multiplying, the score stands there instead of the count.
  rewardCount->Owner()->SetActive(battle.isMultiply || !m_ScoreEnd->IsActiveSelf());
  if (battle.isMultiply)  // her own points stand below
    m_RewardView->Get<LayoutGroup>()->alignment = Alignment::TopCenter;
}

void ChallengeBattleItemView::OnUpdate() {
  // The day can end while the item is still on the screen.
  if (!Day()) return;
  if (isNext_ && Day()->HasNewBattle()) Day()->MarkBattleSeen();
  if (!leadsToNext_) return;
  const SkippableWait wait = Day()->Wait();
  // A video that isn't ready counts as none, and the gem line shows instead. Of the three lines
  // below exactly one is on.
  const bool isForVideo =
      wait.costType == BattleCoolDownCostType::RV && GameEntry::GetModule<RvStrategyModule>().RvIsReady();
  m_LineNormal->SetActive(wait.IsOver());
  m_LineRv->SetActive(!wait.IsOver() && isForVideo);
  m_LineGem->SetActive(!wait.IsOver() && !isForVideo);
}

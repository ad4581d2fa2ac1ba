/*
 * Fills the page of the current day and leads from it into the next battle. SetEvent shows the
 * state, her standing and one item for each battle; the begin button and a wait skipped without a
 * video both end in Accept, which starts the battle if the check of the progress allows it. The
 * day is looked up anew each time and not kept, because the manager may have ended it, so
 * callbacks that can run later test for null first.
 */
#include "game/events/challenge/challenge_mission_info_view.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/challenge/challenge_battle_item_view.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/challenge_play.h"
#include "game/events/challenge/challenge_ranking.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/events/event_time_view.h"
#include "game/events/skippable_wait.h"
#include "game/missions/list/mission_progress.h"
#include "game/missions/states/common_state_view.h"
#include "game/ui/panels/dressup_purchase_tip.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ChallengeMissionInfoView)

static ChallengeMission* Day() { return GameEntry::GetModule<ChallengeManager>().Current(); }

void ChallengeMissionInfoView::OnCreated() {
  EventInfoPage::OnCreated();
  // Only the pattern for the items: it stays hidden, and ShowBattles switches each copy on.
  battle->Owner()->SetActive(false);
  wait->GetWait = [] { return Day() ? Day()->Wait() : SkippableWait(); };
  wait->EndWait = [](WaitSkip skip) {
    if (Day()) Day()->EndWait(skip, "ChallengeMissionInfo");
  };
  // After a video she still has to press the button to begin; after any other skip the battle
  // starts at once.
  wait->onSkipped.Add(this, [this](WaitSkip skip) {
    if (skip.isByVideo)
      wait->isChosen = false;  // the button to begin is there now
    else
      Accept();
  });
  accetpButton->onClick.Add<&ChallengeMissionInfoView::Accept>(this);
  rankButton->onClick.Add<&ChallengeMissionInfoView::ShowPlaceTip>(this);
}

// She may still play when its time is up: the day ends at home.
void ChallengeMissionInfoView::OnUpdate() {
  EventInfoPage::OnUpdate();
  // Done after the base class has updated, so that its update cannot show the clock again in the
  // same frame.
  if (Day() && Day()->IsTimeUp()) time->Owner()->SetActive(false);
}

void ChallengeMissionInfoView::SetEvent(Ref<IEvent> event) {
  EventInfoPage::SetEvent(std::move(event));
  if (!Day()) return;
  Day()->MarkSeen();
  stateView->ShowState(Day()->uiState());
  ShowStanding();
  ShowBattles();
  constexpr float untilRead = 0.8f;
  // The tip comes 0.8 seconds later, and the day may be gone by then, so ShowPlaceTip checks for
  // it again.
  if (Day()->Data().autoShowPlaceTip) Tween::After(Owner(), untilRead, [this] { ShowPlaceTip(); });
}

void ChallengeMissionInfoView::ShowStanding() {
  const ChallengeStateData& day = Day()->Data();
  // Exactly one of the two is visible: the description until she has a score, the score from then
  // on.
  missionDes->SetActive(day.topScore < 1);
  scoreInfoRoot->SetActive(day.topScore > 0);
  txtTopScore->SetText(std::to_string(day.topScore));
  rankButton->Owner()->GetInChildren<Text>(true)->SetText(
      GameMultilingualModule::GetLocalizationText("txt_Challenge_UI_Info_Place", day.rank));
}

// The one in work stands in the window, with the last one beside it.
void ChallengeMissionInfoView::ShowBattles() {
  const ChallengeStateData& day = Day()->Data();
  // By reference, because the last record is recognised by its address; a copy would never match.
  for (const ChallengeBattleStateData& record : day.battles) {
    const Ref<ChallengeBattleItemView> page = Instantiate(battle.Get(), battle->Owner()->Parent());
    page->Owner()->SetActive(true);
    page->Show(record, &record == &day.battles.back());
  }
  const float width = battle->Owner()->Rect()->Width();
  RectTransform& content = *battles->content;
  // The width has to be set first, since the hidden part is worked out from it.
  content.SetWidth(Layout::PreferredSize(*content.Owner()).x);
  const float hidden = content.Width() - battles->Owner()->Rect()->Width();
  // Puts the last battle played at the left edge. With items 200 wide, 1800 hidden and 4 battles
  // played, 200 * 3 / 1800 is a third, which scrolls by 600, or three items. Before the first
  // battle the value is negative and is clamped to 0.
  if (hidden > 0)
    battles->SetHorizontalPosition(std::clamp(width * float(day.playTimes - 1) / hidden, 0.0f, 1.0f));
}

void ChallengeMissionInfoView::ShowPlaceTip() {
  constexpr float toRead = 5;
  if (!Day()) return;
  const int points = ChallengeRanking::PointsToNextPlace(Day()->Data(), Day()->Config().index);
  // Returns without marking the tip as seen, so it can still come by itself another time.
  if (points < 1) return;
  // A smaller number is a better place: from place 5 the tip speaks of place 4.
  placeTip->Owner()->GetInChildren<Text>(true)->SetText(GameMultilingualModule::GetLocalizationText(
      "txt_Challenge_UI_Info_Place_Tip", points, Day()->Data().rank - 1));
  placeTip->Show(toRead);
  Day()->MarkPlaceTipSeen();
}

void ChallengeMissionInfoView::Accept() {
  if (progress->CheckForAcceptMission()) PlayChallenge().Forget();
}

/*
 * Shows the numbers of the current mission, or hides its whole object when there is no mission or
 * the top score is still 0.
 */
#include "game/events/challenge/challenge_standing_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/challenge/challenge_manager.h"

REGISTER_TYPE(ChallengeStandingView)

void ChallengeStandingView::Show() {
  const ChallengeMission* day = GameEntry::GetModule<ChallengeManager>().Current();
  const bool hasWon = day && day->Data().topScore > 0;
  Owner()->SetActive(hasWon);
  // The texts keep their old values while hidden.
  if (!hasWon) return;
  m_TextPlayTimes->SetText(std::to_string(day->Data().playTimes));
  m_TextRank->SetText(std::to_string(day->Data().rank));
  m_TextScore->SetText(std::to_string(day->Data().topScore));
}

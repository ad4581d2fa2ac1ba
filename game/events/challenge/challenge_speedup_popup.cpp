/*
 * Puts the question between two battles whether to play on. Ask opens the panel, waits for its one
 * answer, and itself starts the battle when that answer is true, so a caller only learns the
 * outcome. The mission is looked up anew at each callback.
 */
#include "game/events/challenge/challenge_speedup_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/challenge_play.h"
#include "game/events/challenge/challenge_standing_view.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ChallengeSpeedupPopup)

static ChallengeMission* Day() { return GameEntry::GetModule<ChallengeManager>().Current(); }

Task<bool> ChallengeSpeedupPopup::Ask() {
  const Ref<ChallengeSpeedupPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ChallengeSpeedupPopup>("ui/ChallengeSpeedupPopup");
  const bool begins = popup && co_await popup->answer_.Task();
  if (begins) PlayChallenge().Forget();
  co_return begins;
}

void ChallengeSpeedupPopup::OnCreated() {
  m_TextTitle->SetText(Day() ? Day()->name() : std::string());
  standing->Show();
  wait->GetWait = [] { return Day() ? Day()->Wait() : SkippableWait(); };
  wait->EndWait = [](WaitSkip skip) {
    if (Day()) Day()->EndWait(skip, "Challenge_ResultPopup");
  };
  wait->onSkipped.Add(this, [this](WaitSkip skip) {
    popupResult = "Speedup";
    // After a video the panel stays and waits for the start button; another kind of skip answers
    // at once.
    if (skip.isByVideo)
      wait->isChosen = false;  // the button to begin is there now
    else
      Answer(true);
  });
  btnStart->onClick.Add(this, [this] {
    // "Speedup" outlives a later tap on start.
    if (popupResult != "Speedup") popupResult = "Start";
    Answer(true);
  });
  btnClose->onClick.Add(this, [this] { OnBackButtonPress(); });
}

bool ChallengeSpeedupPopup::OnBackButtonPress() {
  // While a way to skip is chosen, back is swallowed without an answer.
  if (!wait->isChosen) Answer(false);
  return true;
}

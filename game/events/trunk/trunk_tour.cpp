/*
 * Leads her through three texts on the trunk's panel, with a report after each, unless the save
 * already says that she has had them.
 */
#include "game/events/trunk/trunk_tour.h"

#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/trunk/trunk.h"
#include "game/tutorial/step_reports.h"

static Task<> Tell(FTUEUI& screen) {
  constexpr StepReport told{"Tutorial progressive activity pack"};
  co_await screen.Say("txt_Engagement_FTUE_01", "EngagementOffer_MainPanel/m_ScollRect");
  told(1);
  co_await screen.Say("txt_Engagement_FTUE_02", "EngagementOffer_MainPanel/m_RewardBox");
  told(2);
  co_await screen.Say("txt_Engagement_FTUE_03", "EngagementOffer_MainPanel/m_Bottom");
  told(3);
}

Task<> TrunkTour::Show(Ref<UIPanel> panel) {
  if (GameEntry::GetModule<StorageManager>().StorageData().engagementSaveData->isFtuePlayed) co_return;
  // The flag is saved only when the tour answers true; after any other end the next call runs it
  // again.
  if (co_await FeatureTour::Run(panel, Tell))
    GameEntry::GetModule<StorageManager>().Edit().engagementSaveData->isFtuePlayed = true;
}

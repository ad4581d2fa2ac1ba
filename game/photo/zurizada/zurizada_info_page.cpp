/*
 * Shows the current day on its own page and starts its next round. SetEvent fills the line, the
 * rows and the wait; the button and a skipped wait both end in Accept, which starts the play.
 * OnUpdate looks every time whether the day is over or complete. The day is asked for anew at each
 * use and not kept, since it can end while the page is open.
 */
#include "game/photo/zurizada/zurizada_info_page.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/events/game_event_manager.h"
#include "game/events/skippable_wait.h"
#include "game/missions/list/mission_progress.h"
#include "game/photo/zurizada/zurizada_line.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/photo/zurizada/zurizada_play.h"
#include "game/photo/zurizada/zurizada_wait.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ZurizadaInfoPage)

static ZurizadaDay* Day() { return GameEntry::GetModule<ZurizadaModule>().Current(); }

void ZurizadaInfoPage::OnCreated() {
  EventInfoPage::OnCreated();
  wait->onSkipped.Add(this, [this](WaitSkip) { Accept(); });
  _acceptBtn->onClick.Add<&ZurizadaInfoPage::Accept>(this);
}

void ZurizadaInfoPage::SetEvent(Ref<IEvent> event) {
  EventInfoPage::SetEvent(std::move(event));
  if (!Day()) return;
  FollowWait(*wait, "ActivityMainView_event");
  line->Show(*Day());
  for (int i = 0; i < std::ssize(rounds); ++i) rounds[std::size_t(i)]->Show(*Day(), i + 1);
}

// The page closes with its day.
void ZurizadaInfoPage::OnUpdate() {
  // Goes before the base class's update, so that the base already finds the day gone if this check
  // ends it.
  if (Day() && Day()->IsTimeUp()) GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  EventInfoPage::OnUpdate();
  if (Day() && Day()->IsComplete()) _acceptBtn->Owner()->SetActive(false);
}

// CheckForAcceptMission has the last word: if it refuses, nothing starts, even after the wait was
// skipped.
void ZurizadaInfoPage::Accept() {
  if (progress->CheckForAcceptMission()) PlayWhatIWearToday().Forget();
}

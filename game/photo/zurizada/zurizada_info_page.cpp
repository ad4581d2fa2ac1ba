#include "game/photo/zurizada/zurizada_info_page.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_time_view.h"
#include "game/events/skippable_wait.h"
#include "game/photo/zurizada/zurizada_line.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/photo/zurizada/zurizada_play.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ZurizadaInfoPage)

static ZurizadaDay* Day() { return GameEntry::ZurizadaModule().Current(); }

void ZurizadaInfoPage::OnCreated() {
  EventInfoPage::OnCreated();
  wait->GetWait = [] { return Day() ? Day()->Wait() : SkippableWait(); };
  wait->EndWait = [](WaitSkip skip) {
    if (Day()) Day()->EndWait(skip, "ActivityMainView_event");
  };
  wait->onSkipped.Add(this, [this](WaitSkip) { Accept(); });
  _acceptBtn->onClick.Add<&ZurizadaInfoPage::Accept>(this);
}

void ZurizadaInfoPage::SetEvent(Ref<IEvent> event) {
  EventInfoPage::SetEvent(std::move(event));
  if (!Day()) return;
  line->Show(*Day());
  for (int i = 0; i < std::ssize(rounds); ++i) rounds[std::size_t(i)]->Show(*Day(), i + 1);
}

// Nothing is left to do on a day that is complete; she may still play when its time is up: it ends at home.
void ZurizadaInfoPage::OnUpdate() {
  EventInfoPage::OnUpdate();
  if (!Day()) return;
  if (Day()->IsTimeUp()) time->Owner()->SetActive(false);
  if (Day()->IsComplete()) _acceptBtn->Owner()->SetActive(false);
}

void ZurizadaInfoPage::Accept() {
  if (!Day() || std::exchange(isAccepted_, true)) return;
  PlayWhatIWearToday().Forget();
}

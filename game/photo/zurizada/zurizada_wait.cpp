/*
 * Ties a WaitView to the wait of the present day: the view reads and ends the wait through two
 * callbacks, while the caption is chosen once, during the call.
 */
#include "game/photo/zurizada/zurizada_wait.h"

#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/events/skippable_wait.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/ui/widgets/game_multilingual_view.h"

static ZurizadaDay* Day() { return GameEntry::GetModule<ZurizadaModule>().Current(); }

void FollowWait(WaitView& view, std::string location) {
  // The day is looked up at each call, because the view can outlast it.
  view.GetWait = [] { return Day() ? Day()->Wait() : SkippableWait(); };
  view.EndWait = [location = std::move(location)](WaitSkip skip) {
    if (Day()) Day()->EndWait(skip, location);
  };
  if (!Day()) return;
  // False if the wait would run past the end of the day: the caption then says so, and the label
  // is hidden.
  const bool isInTime = Day()->Wait().end <= Day()->endTime();
  const char* text = !isInTime ? "txt_Zurizada_DayEndsFirst"
                     : Day()->Data().missionData.eventState != ZurizadaMissionEventState::New
                         ? "txt_Zurizada_AgainIn"
                         : "txt_Zurizada_NextLookIn";
  SceneObject& clock = *view.rematchTimeRoot;
  GameMultilingualView& caption = *clock.Find("caption")->Get<GameMultilingualView>();
  caption.key = text;
  caption.OnLocalize();
  clock.Find("label")->SetActive(isInTime);
}

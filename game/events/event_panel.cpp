/*
 * Gives event popups their shared ways to close, and fills the stage from an event's scene with
 * whatever parts the template has.
 */
#include "game/events/event_panel.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/events/event_time_view.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(EventPanel)

void EventPanel::OnCreated() {
  closesOnBack = true;
  closeBtn->onClick.Add<&EventPanel::ClosePanel>(this);
  QzButton& beside = *maskBtn->GetOrAdd<QzButton>();
  beside.m_ScaleEnable = beside.m_SoundEnable = false;
  beside.onClick.Add(this, [this] {
    if (isShowEnd()) ClosePanel();  // a hasty tap was meant for what had been there
  });
}

void EventPanel::ShowScene(const EventScene& scene) {
  // A line needs both the part in this template and a value in the scene; if either is missing,
  // the template's own look stays.
  if (place && !scene.place.empty()) place->Show(scene.place);
  if (person && !scene.person.empty()) person->Show(scene.person);
  if (title && !scene.title.empty()) title->SetText(scene.title);
  if (info && !scene.info.empty()) info->SetText(scene.info);
}

#include "game/events/event_panel.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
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

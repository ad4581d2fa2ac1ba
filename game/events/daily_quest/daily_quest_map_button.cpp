// The button of today's tasks also tells which day it is.
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/daily_quest/daily_quest.h"

class DailyQuestMapButton : public Component {
 public:
  Ref<SceneObject> badge;
  COMPONENT(Component, badge)

 protected:
  void OnUpdate() override {  // also at midnight
    const DailyQuestConfig* today = GameEntry::GetModule<DailyQuestModule>().Today();
    const int day = today ? today->Day : 0;
    if (day == std::exchange(day_, day)) return;
    badge->SetActive(day > 0);
    badge->GetInChildren<Text>(true)->SetText(std::to_string(day));
  }

 private:
  int day_ = 0;
};
REGISTER_TYPE(DailyQuestMapButton)

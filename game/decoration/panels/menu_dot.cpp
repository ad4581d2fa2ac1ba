#include "game/decoration/panels/menu_dot.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/room_deco_module.h"
#include "game/events/activity_manager.h"

REGISTER_TYPE(RoomDecoRedPoint)

static RoomDecoModule& Studios() { return GameEntry::GetModule<RoomDecoModule>(); }

void RoomDecoRedPoint::OnDisabled() { Tween::CancelAll(dot.Get()); }

void RoomDecoRedPoint::Refresh() {
  if (Studios().IsIntroduced()) {
    DecoIncome& income = Studios().income;
    if (income.IsFull() && !income.WasToldFull()) {
      income.MarkToldFull();
      GameEntry::GetModule<ActivityManager>().AddNotificationData(
          {.mainId = "room_deco_passive_income_notification",
           .type = AcNotificationType::RoomDecoPassiveIncome});
    }
    const bool hasNews = !Studios().keys.Pending().IsEmpty();
    dot->SetActive(hasNews || income.NeedsDot());
  }
  Tween::After(dot.Get(), 1, [this] { Refresh(); });
}

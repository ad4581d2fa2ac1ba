// The banner that tells of a done task of the sample event.
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/ac_notification.h"
#include "game/events/event_mission.h"
#include "game/events/game_event_manager.h"
#include "game/events/sample/sample_event.h"

// Shows a mission's text and reward while it is in the state UnclaimedAni, and leads to its event.
// The task is looked up afresh on each call by the ids in data, and is null when the event isn't
// found. GetDes() and GetIconConfig() don't check for that, so they may be called only while
// IsCanShow() holds.
class SampleBanner : public AcNotificationBase {
 public:
  bool IsCanShow() const override { return Task() && Task()->state() == EEventMisState::UnclaimedAni; }
  std::string GetTitle() const override {
    return GameMultilingualModule::GetLocalizationText("txt_SampleEvent");
  }
  std::string GetDes() const override { return Task()->des(); }
  const IPropItemConfig* GetIconConfig() const override { return Task()->Reward().propConfig(); }
  void JumpGo() override { GameEntry::GetModule<GameEventManager>().OpenEventExpend(data.mainId); }

 private:
  Ref<EventMission> Task() const {
    const Ref<IEvent> event = GameEntry::GetModule<GameEventManager>().GetEventData(data.mainId);
    return event ? event->FindMission(data.subId) : nullptr;
  }
};
AC_NOTIFICATION(SampleEvent::banner, SampleBanner)

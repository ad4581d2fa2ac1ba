// The banner that tells of a done task of "get the look". A tap collects what it brings.
#include "game/core/start/game_entry.h"
#include "game/events/ac_notification.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/get_the_look.h"

// Knows its task only by the ids in data and looks it up each time, so a banner that has outlived
// its run isn't shown.
class GTLBanner : public AcNotificationBase {
 public:
  bool IsCanShow() const override { return Task() && Task()->state() == EEventMisState::UnclaimedAni; }
  std::string GetTitle() const override {
    const GTLEvent* look = GetTheLookModule::Get().Current();
    return look ? look->CollectionName() : std::string();
  }
  // Needs the run and the task that IsCanShow asks for.
  std::string GetDes() const override { return Task()->des(); }
  const IPropItemConfig* GetIconConfig() const override { return Task()->Reward().propConfig(); }
  void JumpGo() override {
    GameEventManager& events = GameEntry::GetModule<GameEventManager>();
    // Set before the page opens, which then leads to this task.
    events.popupData.curEventMissionId = data.subId;
    events.OpenEventExpend(data.mainId);
  }

 private:
  Ref<EventMission> Task() const {
    const GTLEvent* look = GetTheLookModule::Get().Current();
    // A later run has another id, so its tasks aren't mistaken for this one.
    return look && look->eventId() == data.mainId ? look->FindMission(data.subId) : nullptr;
  }
};
AC_NOTIFICATION(AcNotificationType::GetTheLook, GTLBanner)

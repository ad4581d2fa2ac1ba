// ActivityManager: what tells the player that something waits for her. Dots lead from the menu to an event's card, and stay
// until she has looked. Banners tell it while she rests at home, one after the other (ac_notification.h); what waits to
// be collected comes first, by content/tables/events/notificationOrderConfigs.txt.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/event.h"
#include "game/core/start/framework_module.h"
#include "game/core/tables/static_data.h"

ENUM(AcNotificationType, int, None = 0, GetTheLook = 1, FashionWeek = 2, Maze = 3, DailyActivityReward = 4,
     Hidden = 5, FortuneWheel = 6, Festival = 7, RoomDeco = 8, RoomDecoPassiveIncome = 9, OOTD = 10,
     Sorting = 11, EngagementOffer = 12, Zodiac = 13, DailyQuest = 14)

class IEvent;

struct NotificationData {  // a banner that waits
  std::string mainId;      // of the event, or a fixed name for what belongs to none
  std::string subId;       // of its task or its reward
  AcNotificationType type = AcNotificationType::None;
};

struct NotificationOrderConfig : GameStaticData {
  AcNotificationType notificationType = AcNotificationType::None;
  int order = 0;  // lower ones come first
  RECORD_OF(GameStaticData, notificationType, order)
};
struct NotificationOrderConfigJson {
  Dict<std::string, NotificationOrderConfig> notificationOrderConfigs;
  RECORD(notificationOrderConfigs)
};

class ActivityManager : public FrameworkModule {
 public:
  void InitModule() override {}
  void LaterInit() override;

  // ---- dots of events
  // Events without a card get none, since nobody could take it away.
  bool IsRedTip(std::string_view eventId) const;                          // an empty id: of any event
  void AddRedTip(const IEvent& event);                                    // it has begun
  void AddEventMisRedTip(const IEvent& event, const std::string& subId);  // something in it can be collected
  void RemoveRedTip(std::string_view eventId);                            // she has looked into it
  void DropRedTipsOfOthers(const std::vector<Ref<IEvent>>& events);       // whose runs are gone

  // ---- banners
  Event<> OnNotification;  // there is one more
  void AddNotificationData(NotificationData data);
  void ClearNotificationDataByType(AcNotificationType type);  // she sees it, or has seen it
  void ClearNotificationData();
  bool HasNotification() const { return !waiting_.empty(); }
  NotificationData TakeNotification();  // the next one; there must be one

 private:
  std::vector<NotificationData> waiting_;  // in the order in which they show
  bool isLevelNew_ = false;                // since she was last home
};

// AcNotificationBase: a banner at home, a ticket that tells what is ready and leads there. Each kind of event has one:
//
//   class MazeBanner : public AcNotificationBase {
//     bool IsCanShow() const override { return Maze().IsActive(); }
//     std::string GetTitle() const override { return GameMultilingualModule::GetLocalizationText("txt_Feature_OOTD"); }
//     ...
//   };
//   AC_NOTIFICATION(AcNotificationType::Maze, MazeBanner)
//
// Whoever has something to tell calls ActivityManager::AddNotificationData.
#pragma once
#include <memory>

#include "game/core/start/registry.h"
#include "game/events/activity_manager.h"

class IPropItemConfig;

class AcNotificationBase {
 public:
  virtual ~AcNotificationBase() = default;
  NotificationData data;

  virtual bool IsCanShow() const { return true; }  // asked when its turn has come: else nobody ever sees it
  virtual std::string GetTitle() const = 0;
  virtual std::string GetDes() const = 0;
  virtual std::string GetButtonText() const;  // "Collect"
  virtual const IPropItemConfig* GetIconConfig() const { return nullptr; }
  virtual void JumpGo() = 0;

  static std::unique_ptr<AcNotificationBase> Make(
      const NotificationData& data);  // null: nobody knows this kind
};

struct BannerKind {
  AcNotificationType type;
  std::unique_ptr<AcNotificationBase> (*make)();
};

#define AC_NOTIFICATION(type, Class)                                                    \
  [[maybe_unused]] static const bool is##Class##Registered = Registry<BannerKind>::Add( \
      {type, []() -> std::unique_ptr<AcNotificationBase> { return std::make_unique<Class>(); }});

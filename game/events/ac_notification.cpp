#include "game/events/ac_notification.h"

#include "engine/base/dict.h"
#include "game/core/start/unowned.h"
#include "game/core/tables/multilingual_module.h"

using MakeBanner = std::unique_ptr<AcNotificationBase> (*)();

static Dict<AcNotificationType, MakeBanner>& Kinds() {
  static Dict<AcNotificationType, MakeBanner> kinds;
  return kinds;
}

static const bool isAsked = Unowned::Register("banners", [] {
  Unowned::Names names;
  for (const AcNotificationType type : AllOf<AcNotificationType>())
    if (type != AcNotificationType::None && !Kinds().Find(type)) names.emplace_back(NameOf(type));
  return names;
});

bool AcNotificationBase::Register(AcNotificationType type, MakeBanner make) {
  Kinds()[type] = make;
  return true;
}

std::unique_ptr<AcNotificationBase> AcNotificationBase::Make(const NotificationData& data) {
  const MakeBanner* make = Kinds().Find(data.type);
  if (!make) return nullptr;
  std::unique_ptr<AcNotificationBase> banner = (*make)();
  banner->data = data;
  return banner;
}

std::string AcNotificationBase::GetButtonText() const {
  return GameMultilingualModule::GetLocalizationText("txt_General_ButtonContent_001");
}

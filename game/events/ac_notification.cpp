/*
 * Turns a waiting notification into the banner that shows it: its type is looked up among the
 * kinds that AC_NOTIFICATION registers, and that kind builds the object.
 */
#include "game/events/ac_notification.h"

#include "game/core/start/unowned.h"
#include "game/core/tables/multilingual_module.h"

static const BannerKind* Find(AcNotificationType type) {
  return Registry<BannerKind>::Find(type, &BannerKind::type);
}

// Lists each type but None that no kind claims; for those Make returns null.
static Unowned::Names WithoutOwner() {
  Unowned::Names names;
  for (const AcNotificationType type : AllOf<AcNotificationType>())
    if (type != AcNotificationType::None && !Find(type)) names.emplace_back(NameOf(type));
  return names;
}
static const bool isAsked = Registry<Unowned>::Add({"banners", &WithoutOwner});

std::unique_ptr<AcNotificationBase> AcNotificationBase::Make(const NotificationData& data) {
  const BannerKind* const kind = Find(data.type);
  if (!kind) return nullptr;
  std::unique_ptr<AcNotificationBase> banner = kind->make();
  // Kinds are built without arguments, so a banner can answer questions about its event only from
  // here on.
  banner->data = data;
  return banner;
}

std::string AcNotificationBase::GetButtonText() const {
  return GameMultilingualModule::GetLocalizationText("txt_General_ButtonContent_001");
}

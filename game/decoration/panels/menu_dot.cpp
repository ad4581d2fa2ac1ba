#include "game/decoration/panels/menu_dot.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/common/home.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/panels/income_panels.h"
#include "game/decoration/room_deco_module.h"
#include "game/events/ac_notification.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(RoomDecoRedPoint)

static RoomDecoModule& Studios() { return GameEntry::RoomDecoModule(); }

void RoomDecoRedPoint::OnDisabled() { Tween::CancelAll(dot.Get()); }

void RoomDecoRedPoint::Refresh() {
  if (Studios().IsIntroduced()) {
    DecoIncome& income = Studios().income;
    if (income.IsFull() && !income.WasToldFull()) {
      income.MarkToldFull();
      GameEntry::ActivityManager().AddNotificationData(
          {.mainId = "RoomDeco", .subId = "income", .type = AcNotificationType::RoomDecoPassiveIncome});
    }
    const bool hasNews = !Studios().keys.Pending().IsEmpty();
    dot->SetActive(hasNews || income.NeedsDot());
  }
  Tween::After(dot.Get(), 1, [this] { Refresh(); });
}

class IncomeBanner : public AcNotificationBase {
 public:
  bool IsCanShow() const override { return Studios().income.IsFull() && !Studios().income.IsResting(); }
  std::string GetTitle() const override { return GameMultilingualModule::GetLocalizationText("txt_Menu_Studio"); }
  std::string GetDes() const override {
    return GameMultilingualModule::GetLocalizationText("txt_RoomDeco_Notification_SubletIncome");
  }
  const IPropItemConfig* GetIconConfig() const override {
    return GameEntry::PropManager().GetItemConfig(PropID::SoftCurrency);
  }
  void JumpGo() override {
    if (const Ref<GameReward> reward = Studios().income.Claim(ClaimSource::Banner))
      DecoSubletPayMultiPanel::Present(reward).Forget();
  }
};
AC_NOTIFICATION(AcNotificationType::RoomDecoPassiveIncome, IncomeBanner)

// The banner at home that tells what her keys have just opened; its button leads there.
#include "game/common/home.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/room_deco_module.h"
#include "game/events/ac_notification.h"
#include "game/ui/panels/ui_manager.h"

namespace {

class StudioParcel : public IPropItemConfig {  // she sees a present, and what is in it when she comes
 public:
  explicit StudioParcel(const DecoKeyStep* step) : step_(step) {}
  const std::string& ConfigId() const override { return What().ConfigId(); }
  PropCategory GetCategory() const override { return What().GetCategory(); }
  std::string GetIcon() const override {
    return OpensStudio() ? "room_deco/icon/icon_gift_02" : "room_deco/icon/icon_gift_01";
  }
  std::string GetName() const override { return What().GetName(); }
  std::string GetDescription() const override { return What().GetDescription(); }
  bool IsThere() const { return step_; }
  bool OpensStudio() const { return step_ && (step_->opensStudio || step_->placements.empty()); }

 private:
  const IPropItemConfig& What() const {
    if (OpensStudio()) return *step_->studio;
    return *step_->placements.front();
  }
  const DecoKeyStep* step_;
};

class KeysBanner : public AcNotificationBase {
 public:
  bool IsCanShow() const override { return parcel_.IsThere(); }
  std::string GetTitle() const override { return Text("Title"); }
  std::string GetDes() const override { return Text("Des"); }
  std::string GetButtonText() const override {
    return GameMultilingualModule::GetLocalizationText("txt_RoomDeco_Notification_Go");
  }
  const IPropItemConfig* GetIconConfig() const override { return parcel_.IsThere() ? &parcel_ : nullptr; }
  void JumpGo() override {
    for (const char* layer : {"TopLayer", "PopupLayer"}) GameEntry::UIManager().CloseAllUIByLayer(layer);
    Home::Open(GameStateType::Decoration);
  }

 private:
  std::string Text(const std::string& which) const {
    const std::string kind = parcel_.OpensStudio() ? "Studio_" : "Placement_";
    return GameMultilingualModule::GetLocalizationText("txt_RoomDeco_Notification_" + kind + which);
  }
  StudioParcel parcel_{GameEntry::RoomDecoModule().keys.PendingStep()};
};
AC_NOTIFICATION(AcNotificationType::RoomDeco, KeysBanner)

}  // namespace

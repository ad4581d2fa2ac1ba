// The banners at home about her studios: her keys have opened something, and the button leads there; or the jar is full, and the button
// empties it.
#include "game/common/home.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/panels/income_panels.h"
#include "game/decoration/room_deco_module.h"
#include "game/events/ac_notification.h"
#include "game/ui/panels/ui_manager.h"

namespace {

// Puts the shared beginning before a key: "Go" is looked up as "txt_RoomDeco_Notification_Go".
std::string Text(const std::string& key) {
  return GameMultilingualModule::GetLocalizationText("txt_RoomDeco_Notification_" + key);
}

// Passes on the id, category, name and description of a studio or place, but shows a gift as its
// icon. It holds a plain pointer, so what it points to must outlive it. Made by default or from
// null it is empty, and then only IsThere() and GetIcon() may be called, since the others follow
// the pointer unchecked.
class Parcel : public IPropItemConfig {  // she sees a present, and what is in it when she comes
 public:
  Parcel() = default;
  explicit Parcel(const DecoStudio* studio) : what_(studio), icon_("room_deco/icon/icon_gift_02") {}
  explicit Parcel(const DecoPlacement* place) : what_(place), icon_("room_deco/icon/icon_gift_01") {}
  bool IsThere() const { return what_; }

  const std::string& ConfigId() const override { return what_->ConfigId(); }
  PropCategory GetCategory() const override { return what_->GetCategory(); }
  std::string GetIcon() const override { return icon_; }
  std::string GetName() const override { return what_->GetName(); }
  std::string GetDescription() const override { return what_->GetDescription(); }

 private:
  const IPropItemConfig* what_ = nullptr;
  std::string icon_;
};

class KeysBanner : public AcNotificationBase {
 public:
  // The pending step is read once, here; title, text and icon all rest on that, even if the keys
  // change while the banner lives.
  KeysBanner() {
    const DecoKeyStep* step = GameEntry::GetModule<RoomDecoModule>().keys.PendingStep();
    // A step without placements counts as one that opens a studio, which also keeps front() below
    // from an empty list. Of several placements the first stands for all.
    opensStudio_ = step && (step->opensStudio || step->placements.empty());
    if (step) parcel_ = opensStudio_ ? Parcel(step->studio) : Parcel(step->placements.front());
  }
  bool IsCanShow() const override { return parcel_.IsThere(); }
  std::string GetTitle() const override { return Text(opensStudio_ ? "Studio_Title" : "Placement_Title"); }
  std::string GetDes() const override { return Text(opensStudio_ ? "Studio_Des" : "Placement_Des"); }
  std::string GetButtonText() const override { return Text("Go"); }
  const IPropItemConfig* GetIconConfig() const override { return parcel_.IsThere() ? &parcel_ : nullptr; }
  void JumpGo() override {
    // What lies open in these two layers is closed before the home changes to decoration, so that
    // nothing covers it.
    for (const char* layer : {"TopLayer", "PopupLayer"})
      GameEntry::GetModule<UIManager>().CloseAllUIByLayer(layer);
    Home::Open(GameStateType::Decoration);
  }

 private:
  Parcel parcel_;
  bool opensStudio_ = false;
};
AC_NOTIFICATION(AcNotificationType::RoomDeco, KeysBanner)

class IncomeBanner : public AcNotificationBase {
 public:
  // Asked afresh on each call, unlike the keys banner, which keeps what it found when it was made.
  bool IsCanShow() const override { return Income().IsFull() && !Income().IsResting(); }
  std::string GetTitle() const override { return Text("SubletIncome"); }
  std::string GetDes() const override { return Text("SubletIncome_Des"); }
  const IPropItemConfig* GetIconConfig() const override { return home_.IsThere() ? &home_ : nullptr; }
  void JumpGo() override {
    SendUIInteraction("slide_notification", "passive_income_notification", "requireClick");
    // The claim is made here, and the panel only presents its result; without a reward nothing
    // opens.
    if (const Ref<GameReward> reward = Income().Claim(ClaimSource::Banner))
      DecoSubletPayMultiPanel::Present(reward).Forget();
  }

 private:
  static DecoIncome& Income() { return GameEntry::GetModule<RoomDecoModule>().income; }
  // The main studio as it was when the banner was made. If none is found the banner can still
  // show, only without an icon.
  Parcel home_{GameEntry::GetModule<RoomDecoModule>().elements.Studio(RoomDecoSaveData::Read().MainStudio())};
};
AC_NOTIFICATION(AcNotificationType::RoomDecoPassiveIncome, IncomeBanner)

}  // namespace

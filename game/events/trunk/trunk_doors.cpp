// The ways to the trunk: it introduces itself after a mission, then its button flies to its place; it comes once more when it is
// full, has a banner for each find, and its pieces lead there wherever clothes are shown.
#include "game/common/home_doors.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/ac_notification.h"
#include "game/events/trunk/trunk.h"
#include "game/events/trunk/trunk_popup.h"

static EngagementOfferModule& Trunk() { return GameEntry::GetModule<EngagementOfferModule>(); }

// trunk_popup.cpp writes the same two popup keys as literals when it marks them as shown. Change
// them in both places, or WasShown here never sees those marks.
static constexpr const char *door = "EngagementOffer", *preview = "Engagement_Preview",
                            *full = "Engagement_PurchaseEnable";

// Nobody fills a trunk in its last hours: it doesn't begin to ask for it then.
static bool IsTooLate() {
  // With 2 days set and an end on the 10th at noon, it is too late from just after noon on the
  // 8th. It needs a current event, so ShowPreview asks IsRealActive first.
  return GameGlobalUtil::Now().AddDays(GeneralDataMgr::GetInt("Trunk_Least_Days")) >
         Trunk().CurEvent()->endTime();
}

// A full trunk is left to ShowFull. The order of the tests matters: those after IsRealActive use
// the current event without a null check.
static Task<PopupShowResult> ShowPreview() {
  if (HomePopups::WasShown(preview) || !Trunk().IsRealActive() || Trunk().CurEvent()->IsAllComplete() ||
      IsTooLate())
    co_return PopupShowResult::NotShow;
  co_return co_await HomeDoors::Open(door);
}

// Opens the same door as the preview but under its own key, so having seen the preview doesn't
// hold this one back. The panel sets the key once it shows the trunk full.
static Task<PopupShowResult> ShowFull() {
  if (HomePopups::WasShown(full) || !Trunk().IsRealActive() || !Trunk().CurEvent()->IsAllComplete())
    co_return PopupShowResult::NotShow;
  co_return co_await HomeDoors::Open(door);
}
HOME_POPUP(full, ShowFull)

static bool HasNewFind() {
  // Without a trunk the loop runs over an empty list and there is no dot. A find counts as new
  // until the panel marks it.
  const EngagementEvent* trunk = Trunk().CurEvent();
  for (const Ref<EventMission>& task : trunk ? trunk->GetEventMissions() : std::vector<Ref<EventMission>>())
    if (EngagementEvent::IsDone(*task) && !trunk->IsFound(*task)) return true;
  return false;
}

// Compares with the reward of each task, finished or not, since the trunk sells them all together.
static bool IsSelling(std::string_view dressId) {
  if (!Trunk().IsRealActive()) return false;
  for (const Ref<EventMission>& task : Trunk().CurEvent()->GetEventMissions())
    if (task->Config().reward.rewardId == dressId) return true;
  return false;
}

// The callbacks can be asked at a time without a trunk, so isKnown then gives null and endTime an
// empty date. isKnown points into the save record itself, not at a copy.
static const bool hasDoor = HomeDoors::Register(
    {.name = door,
     .isOn = [] { return Trunk().IsRealActive(); },
     .open = &EngagementOfferMainPanel::Show,
     .isKnown = [] { return Trunk().CurEvent() ? &Trunk().CurEvent()->Record().isButtonFlyPlayed : nullptr; },
     .popup = preview,
     .introduce = &ShowPreview,
     .hasDot = &HasNewFind,
     .endTime = [] { return Trunk().CurEvent() ? Trunk().CurEvent()->endTime() : DateTime(); },
     .pieces = {.isActive = &IsSelling},
     .tellsPieces = true,
     .report = "progress_activity_pack_icon",
     .source = "requiredClick"});

class TrunkBanner : public AcNotificationBase {
 public:
  // IsRealActive comes first because Find uses the current event unchecked. GetIconConfig in turn
  // relies on Find having a task, so it is only for a banner that may be shown.
  bool IsCanShow() const override { return Trunk().IsRealActive() && Find(); }
  std::string GetTitle() const override { return TextOf("text_Engagement_Notification_Title"); }
  std::string GetDes() const override { return TextOf("text_Engagement_Notification_Des"); }
  std::string GetButtonText() const override { return TextOf("text_Engagement_Notification_Button"); }
  const IPropItemConfig* GetIconConfig() const override { return Find()->Reward().propConfig(); }
  void JumpGo() override { HomeDoors::Open(door, "requiredClick").Forget(); }

 private:
  static std::string TextOf(std::string_view key) { return GameMultilingualModule::GetLocalizationText(key); }
  // Null if the trunk has no such mission, or if she has already seen it fly in; then the banner
  // has nothing left to tell.
  Ref<EventMission> Find() const {
    const Ref<EventMission> task = Trunk().CurEvent()->FindMission(data.subId);
    return task && !Trunk().CurEvent()->IsFound(*task) ? task : nullptr;
  }
};
AC_NOTIFICATION(AcNotificationType::EngagementOffer, TrunkBanner)

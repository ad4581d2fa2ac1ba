// TopStylistWalkInTimeline: on her way to the first battle of an event, her phone shows the invitation. A button above it leads on.
#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/ui/text.h"
#include "game/characters/role/role.h"
#include "game/common/home.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/events/walk_in.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

// The time is read once, when the panel is created, and doesn't run on while she looks at it. Back
// is swallowed, so she can't leave the screen that way.
class TopStylistPhoneScreen : public UIPanel {
 public:
  Ref<Text> time;  // of her own day
  COMPONENT(UIPanel, time)

 protected:
  void OnCreated() override {
    const DateTime now = GameGlobalUtil::Now();
    // Minutes are padded to two digits: five past nine is 9:05.
    time->SetText(Format("{0}:{1:00}", now.Hour(), now.Minute()));
  }
  bool OnBackButtonPress() override { return true; }
};
REGISTER_TYPE(TopStylistPhoneScreen)

class TopStylistTimelinePlayer : public AnsweredPanel<> {
 public:
  Ref<QzButton> continueButton;
  // Ends when Answer is called, by the button or by Back; ReadMessages waits for it.
  Task<bool> Answered() { return answer_.Task(); }
  COMPONENT(UIPanel, continueButton)

 protected:
  void OnCreated() override {
    continueButton->onClick.Add(this, [this] { Answer(true); });
  }
  bool OnBackButtonPress() override {
    // Back counts as the button, so the wait in ReadMessages can end either way.
    Answer(true);
    return true;
  }
};
REGISTER_TYPE(TopStylistTimelinePlayer)

class TopStylistWalkInTimeline : public ChallengeWalkInTimeline {
 public:
  // Listed among the operations below, so it can be called by name; it only passes the call on to
  // OnTypingStart.
  void PhoneScreenShown() { OnTypingStart(); }
  COMPONENT(ChallengeWalkInTimeline)

 protected:
  Task<> ReadMessages() override {
    if (Role* herself = Home::Player()) herself->Play("selfie_cam06_loop", 0.2f);
    UIManager& panels = GameEntry::GetModule<UIManager>();
    // A copy, so that the panel closed at the end is the one opened here, even if the field
    // changes during the waits.
    const std::string screen = phone;
    // Opened first and awaited, so that the panel with the button comes up after it.
    co_await panels.OpenUI(screen);
    const Ref<TopStylistTimelinePlayer> player =
        co_await panels.OpenUI<TopStylistTimelinePlayer>("ui/top_stylist/TopStylistTimelinePlayer");
    // If that panel didn't open there is nothing to wait for, and the phone screen closes straight
    // away.
    if (player) co_await player->Answered();
    panels.CloseUI(screen);
  }
};
REGISTER_TYPE(TopStylistWalkInTimeline)
OPERATIONS(TopStylistWalkInTimeline, OnPickupPhone, OnPhoneEnterScreen, PhoneScreenShown)

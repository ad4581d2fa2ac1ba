// PiggyBankCollectPopup: gems fall into the piggy, and she becomes ready, or full. Then she flies to her button at home.
#pragma once
#include "game/events/piggy_bank/piggy_bank_event.h"
#include "game/ui/panels/ui_panel.h"

class PiggyBankIcon;
class PiggyBankUIProgress;
class Text;

ENUM(CollectStatus, int, NotFull = 0, ToFull = 1, Overflow = 2, ToBreak = 3)

struct PiggyBankContentInfo {
  CollectStatus status = CollectStatus::NotFull;
  std::string animName;
  // The bar's start counts from the beginning of the scene, as the animation does. Start and
  // duration of the bar together should fit into animDuration, since nothing waits for the bar.
  float animDuration = 0, progressStartTime = 0, progressDuration = 0;  // seconds
  RECORD(status, animName, animDuration, progressStartTime, progressDuration)
};

class PiggyBankCollectContent : public Component {
 public:
  Ref<SceneObject> piggy;  // what flies to the button
  Ref<PiggyBankIcon> icon;
  Ref<Text> amountText, extraText;
  Ref<PiggyBankUIProgress> progress;

  // The event is held by reference and its config is read again when the bar starts, so it must
  // outlive that moment.
  Task<> Play(const PiggyBankEvent& event, PiggyBankEvent::Gain gain, PiggyBankContentInfo info);
  COMPONENT(Component, piggy, icon, amountText, extraText, progress)
};

class PiggyBankCollectPopup : public UIPanel {
 public:
  Ref<SceneObject> contentParent;
  // Searched by status, and the first match counts; a status that is missing here gets no scene.
  std::vector<PiggyBankContentInfo> statusInfos;

  static Task<> Show(Ref<PiggyBankEvent> piggy, PiggyBankEvent::Gain gain, bool fliesToButton);
  static CollectStatus StatusOf(const PiggyBankEvent::Gain& gain);
  COMPONENT(UIPanel, contentParent, statusInfos)

 protected:
  // Closes nothing: the popup goes by itself when its scene has ended.
  bool OnBackButtonPress() override { return true; }

 private:
  Task<> Play(Ref<PiggyBankEvent> piggy, PiggyBankEvent::Gain gain, bool fliesToButton);
};

// WalkIn: the player leaves her room for the studio in which she is dressed. She may get messages on her way.
//
//   const WalkEnd end = co_await WalkIn::Play({});                 // the short walk
//   co_await WalkIn::Play({.scene = "ootd/ootd_walkin", .phone = "ui/OOTDDialogPlayer", .messages = ...});
//
// At its end, also when she skips it or when something of it is missing, the stage is covered and she is where she belongs.
#pragma once
#include "engine/motion/cut_scene.h"
#include "game/events/challenge_dialog_player.h"

class QzButton;

enum class WalkEnd {
  Walked,
  Skipped,
  TurnedBack,  // she has put her phone away, and stays at home
};

struct WalkIn {
  std::string scene = "ootd/ootd_walk_to_dressup";  // in content/templates/timeline
  std::string view;   // of the stage, on which it plays; empty: it begins where she stands
  std::string phone;  // the panel of her messages; they come when its ChallengeWalkInTimeline says so
  std::vector<PhoneMessage> messages;
  std::string wallpaper;  // of her phone, where its panel has room for it
  bool canSkip = true;
  std::function<void(int)> onLine;  // the first, second, third message begins

  static Task<WalkEnd> Play(WalkIn walk);
};

// The way past it, above all that it shows.
class ChallengeEnterControl : public UIPanel {
 public:
  Ref<QzButton> _skipButton;
  COMPONENT(UIPanel, _skipButton)
};

// Beside a cut-scene in which she gets messages: it waits while she reads them, and goes on where she puts the phone away.
class ChallengeWalkInTimeline : public Component {
 public:
  float putsPhoneDown = 8;  // seconds from its start
  std::string phone;
  std::vector<PhoneMessage> messages;
  std::string wallpaper;
  std::function<void(int)> onLine;
  bool hasTurnedBack = false;

  void OnPickupPhone();  // she has it in her hand from now on
  void OnPhoneEnterScreen();
  void OnTypingStart();
  COMPONENT(Component, putsPhoneDown)

 protected:
  void OnDestroyed() override;
  virtual Task<> ReadMessages();  // on the panel of her phone; ends when she puts it away

 private:
  Task<> Read();
  Ref<SceneObject> inHand_;
};

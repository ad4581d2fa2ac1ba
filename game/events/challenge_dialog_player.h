// ChallengeDialogPlayer: messages on the player's phone. Each types itself in; a tap completes it, and goes on to the next one.
//
//   co_await ChallengeDialogPlayer::Play("ui/OOTDDialogPlayer", {{.text = "Brunch at eleven!"}, {.isHers = true, .text = ...}});
//
// Its template holds the phone, and an original of the messages of either side.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/ui/pointer_event.h"
#include "game/ui/panels/ui_panel.h"

class ChallengeDialogItem;
class LoadablePicture;
class QzButton;

struct PhoneMessage {
  bool isHers = false;  // the player's
  std::string text;
};

class ChallengeDialogPlayer : public UIPanel, public PointerClickHandler, public DragHandler {
 public:
  // Called when somebody begins to write.
  using OnLine = std::function<void(bool isHers, bool isLast)>;

  Ref<SceneObject> _image;                     // the phone
  Ref<SceneObject> _root;                      // all messages, in a window
  Ref<SceneObject> _anchorLeft, _anchorRight;  // whose they are
  Ref<ChallengeDialogItem> _clientItemTemp, _playerItemTemp;
  Ref<QzButton> backButton;        // may be absent
  Ref<LoadablePicture> wallpaper;  // may be absent
  float gap = 46;                  // between two messages
  float fromBelow = 900;           // so far the phone comes up

  // Ends when she has read them all, and also when the panel goes for another reason. False: she turned back.
  static Task<bool> Play(std::string panel, std::vector<PhoneMessage> messages, OnLine onLine = {},
                         std::string wallpaper = {});

  void OnPointerClick(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  COMPONENT(UIPanel, _image, _root, _anchorLeft, _anchorRight, _clientItemTemp, _playerItemTemp, backButton,
            wallpaper, gap, fromBelow)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  Routine PlayLines(std::vector<PhoneMessage> messages, OnLine onLine);
  Ref<ChallengeDialogItem> Add(const PhoneMessage& message);
  void GoOn();
  void TurnBack();

  Ref<ChallengeDialogItem> current_;
  float height_ = 0;  // of all messages so far
  float newest_ = 0;  // so far up they have moved
  bool isAnswered_ = false, hasTurnedBack_ = false;
  TaskSource<bool> end_;
};

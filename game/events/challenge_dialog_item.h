// ChallengeDialogItem: one message on a phone, as large as its words.
#pragma once
#include <string>

#include "engine/scene/component.h"

class DialogText;

class ChallengeDialogItem : public Component {
 public:
  Ref<SceneObject> _root, _dialogBg;
  Ref<DialogText> _content;
  Ref<SceneObject> _headIcon;    // the player's own head; none in messages of others
  Ref<SceneObject> _continueGo;  // invites to tap; without it the next message comes by itself

  void Show(const std::string& words);
  void Reveal();
  void InviteTap();
  void Rest();  // it is answered
  bool IsTyping() const;
  bool GoesOnAlone() const { return !_continueGo; }
  float Height() const;
  COMPONENT(Component, _root, _dialogBg, _content, _headIcon, _continueGo)
};

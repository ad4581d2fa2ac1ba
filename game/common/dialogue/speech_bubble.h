// SpeechBubble: a line of a dialogue with the name of who speaks it, or the choice that she has.
#pragma once
#include "engine/scene/component.h"
#include "game/common/dialogue/dialogue_config.h"

class DialogText;
class QzButton;

class SpeechBubble : public Component {
 public:
  Ref<SceneObject> leftName, rightName;  // the plate on the speaker's side
  Ref<SceneObject> words;                // what a choice has not
  Ref<DialogText> content;
  Ref<SceneObject> rootContinue;  // the sign that a tap goes on
  Ref<QzButton> button1, button2;
  std::function<void(const DialogSelectionData&)> onChoose;

  void Show(const DialogConfigData& line, DialogSideType side, const std::string& name);
  void Hide();
  void Reveal();
  bool IsTyping() const;
  void InviteTap();
  COMPONENT(Component, leftName, rightName, words, content, rootContinue, button1, button2)

 protected:
  void OnCreated() override;

 private:
  const DialogConfigData* line_ = nullptr;
  DialogSideType side_ = DialogSideType::None;
};

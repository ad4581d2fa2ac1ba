// DialogText: what somebody says types itself in. The lines stand from the start, so no word jumps.
#pragma once
#include "engine/scene/component.h"

class Text;

class DialogText : public Component {
 public:
  float secondsPerLetter = 0.018f;

  void Say(std::string_view text);  // a key of the dialogues, or the words themselves
  void Reveal();                    // all of it, now
  bool IsTyping() const { return isTyping_; }
  COMPONENT(Component, secondsPerLetter)

 protected:
  void OnUpdate() override;

 private:
  float letters_ = 0;
  bool isTyping_ = false;
};

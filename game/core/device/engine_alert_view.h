// EngineAlertView: a question that covers the game, in place of the system's own on a phone.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"

class Button;
class Text;

class EngineAlertView : public Component {
 public:
  static Ref<EngineAlertView> Open(const std::string& title, const std::string& message,
                                   const std::vector<std::string>& buttons,
                                   std::function<void(int)> clickAction);

  Ref<Text> title, message;
  Ref<Button> button;  // the first one; the others are its copies
  COMPONENT(Component, title, message, button)

 private:
  void AddButton(Button& view, const std::string& label, int index);
  std::function<void(int)> clickAction_;
};

// A player who presses whatever can be pressed.
#pragma once
#include "engine/input/input.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/event_system.h"
#include "tests/game/whole_game.h"

class Monkey : public WholeGame {
 protected:
  static void Press(Vector2 place) {
    Input::Feed({.kind = InputEvent::FingerDown, .position = place});
    Frames(2);
    Input::Feed({.kind = InputEvent::FingerUp, .position = place});
    Frames(20);
  }
  static std::vector<QzButton*> Reachable() {
    std::vector<QzButton*> buttons = Scenes::FindComponents<QzButton>();
    std::erase_if(buttons, [](const QzButton* button) {
      return !button->IsInteractable() ||
             !EventSystem::IsOver(*button->Owner(), button->Owner()->Rect()->WorldBounds().Center());
    });
    return buttons;
  }
};

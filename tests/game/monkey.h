// A player who presses whatever can be pressed.
#pragma once
#include "engine/base/random.h"
#include "engine/input/input.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/event_system.h"
#include "tests/game/whole_game.h"

// Feeds finger events at the centre of buttons drawn by `dice`, so a press takes the way of a real
// touch instead of calling onClick. Reachable lists the candidates, PressOne draws one and returns
// its path, and PressAround gathers the paths in `way` for the messages of failing tests.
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
    // A button counts only if a touch at its centre would reach it: one that is disabled, or
    // covered there by something else, is dropped.
    std::erase_if(buttons, [](const QzButton* button) {
      return !button->IsInteractable() ||
             !EventSystem::IsOver(*button->Owner(), button->Owner()->Rect()->WorldBounds().Center());
    });
    return buttons;
  }

  // One of all the buttons; without one she taps somebody's words away. What she pressed, or nothing.
  std::string PressOne() {
    const std::vector<QzButton*> buttons = Reachable();
    if (buttons.empty()) {
      Frames(40);
      Press(Screen::Size() / 2);
      return {};
    }
    const SceneObject& button = *buttons[std::size_t(dice.Range(0, int(buttons.size())))]->Owner();
    const std::string path = button.Path();
    Press(button.Rect()->WorldBounds().Center());
    return path;
  }
  void PressAround(int count) {
    for (; count > 0; --count)
      if (const std::string pressed = PressOne(); !pressed.empty()) way += "\n  " + pressed;
  }
  bool GoHome() {
    for (int i = 1; i < 100 && !Home::IsIdle(); ++i) {
      Frames(30);
      if (i % 4 == 0)
        PressAround(1);  // somebody asks whether she really wants to leave
      else
        Input::Feed({.kind = InputEvent::Back});
      Frames(30);
    }
    return Home::IsIdle();
  }
  static void OpenTheGame() {  // anew
    // The old frames end before the reset, and the reset comes before the scene is loaded. Then it
    // waits, 2000 frames at most, until there is a player and no loading view is left.
    EndAllFrames();
    RuntimeResetter::InitOnLoad();
    Scenes::Load("Init");
    for (int i = 0; i < 2000 && (!Home::Player() || !Scenes::FindComponents<GameLoadingView>().empty()); ++i)
      Frames(1);
    Frames(30);
  }
  void Seed(const char* variable) {
    const char* seed = std::getenv(variable);
    dice.Seed(seed ? std::uint64_t(std::atoi(seed)) : 7);
    // The game's own chance is seeded from the same dice, so one number settles both and a run can
    // be repeated.
    GameRandom().Seed(dice.Next());
  }

  Random dice;
  std::string way;  // what she has pressed
};

// Input: fingers, the back key, the wheel and typed text, as they stand in this frame.
//
// The window, or a script that plays the game, feeds events; they take effect together at the start of the
// frame's input step. The mouse is finger 0. Positions are screen pixels, origin bottom left.
#pragma once
#include <string>
#include <vector>

#include "engine/base/math.h"

struct InputEvent {
  enum Kind { FingerDown, FingerMove, FingerUp, FingerLost, Wheel, Back, Text, Erase, Submit } kind;
  int finger = 0;
  Vector2 position;  // of a finger, or where the wheel turned
  float amount = 0;  // of the wheel: up is positive
  std::string text = {};
};

struct Finger {
  int id = 0;
  Vector2 start, position, movement;      // movement since the last frame
  bool wentDown = false, wentUp = false;  // in this frame; a quick tap may do both
  bool isLost = false;                    // it went up because the window lost the focus: that taps nothing
};

namespace Input {

void Feed(InputEvent event);
void Sample();  // begins the frame's input: takes over what was fed
void Cancel();  // the window lost focus: every finger goes up
void Clear();

const std::vector<Finger>& Fingers();          // those that are down, or went up in this frame
const std::vector<InputEvent>& OtherEvents();  // wheel, keys and text of this frame

// True for one update, and separately for one fixed step, so that neither misses or repeats a press.
bool BackWentDown();
void TakeBack();  // the back key has been answered: nobody else hears of it
bool PointerWentDown();
bool PointerWentUp();
bool PointerIsHeld();
bool AnyTouch();
Vector2 PointerPosition();
void BeginFixedStep();  // the frame calls these around a fixed step
void EndFixedStep();

bool IsMultiTouch();
void SetMultiTouch(bool allowed);  // off: only the first finger counts

}  // namespace Input

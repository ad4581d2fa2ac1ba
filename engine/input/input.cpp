/*
 * Collects events as they come and turns them into a steady picture of the frame. Feed only
 * queues; Sample drops the fingers that went up last time, applies the queue in order and sums up
 * the presses. The queries then read that state until the next Sample. Presses are held twice, for
 * the frame and for the next fixed step, and Now picks the set.
 */
#include "engine/input/input.h"

#include <algorithm>
#include <utility>

struct Presses {
  bool back = false, down = false, up = false;
};

struct InputState {
  std::vector<InputEvent> fed, other;
  std::vector<Finger> fingers;
  Presses frame, untilFixedStep;
  bool inFixedStep = false;
  bool multiTouch = true;
  Vector2 pointer;
};
static InputState& State() {
  static InputState state;
  return state;
}

static Finger* FindFinger(int id) {
  // Fingers that went up are skipped, so an id can go down again in the same frame as a new entry.
  for (Finger& finger : State().fingers)
    if (finger.id == id && !finger.wentUp) return &finger;
  return nullptr;
}

static void Apply(const InputEvent& event) {
  InputState& state = State();
  Finger* finger = FindFinger(event.finger);
  switch (event.kind) {
    case InputEvent::FingerDown:
      // A finger that is already down is not added twice. Without multi-touch, one that went up in
      // this frame still blocks others until the next Sample.
      if (finger || (!state.multiTouch && !state.fingers.empty())) return;
      state.fingers.push_back({event.finger, event.position, event.position, {}, true, false});
      break;
    case InputEvent::FingerMove:
    case InputEvent::FingerUp:
    case InputEvent::FingerLost:
      if (!finger) break;
      // Adds up, since one frame may bring several moves: from 10 to 14 to 20 gives 10.
      finger->movement += event.position - finger->position;
      finger->position = event.position;
      finger->wentUp = event.kind != InputEvent::FingerMove;
      finger->isLost = event.kind == InputEvent::FingerLost;
      break;
    case InputEvent::Back:
      state.frame.back = true;
      break;
    default:
      break;
  }
  // Relies on the order of InputEvent::Kind, where the finger events come first.
  if (event.kind <= InputEvent::FingerLost) {
    // Outside the check for a known finger, so the pointer also follows a mouse with no button
    // down.
    if (event.finger == 0) state.pointer = event.position;
  } else {
    state.other.push_back(event);
  }
}

namespace Input {

void Feed(InputEvent event) { State().fed.push_back(std::move(event)); }

void Sample() {
  InputState& state = State();
  std::erase_if(state.fingers, [](const Finger& finger) { return finger.wentUp; });
  for (Finger& finger : state.fingers) {
    finger.wentDown = false;
    finger.movement = {};
  }
  state.other.clear();
  state.frame = {};
  for (const InputEvent& event : std::exchange(state.fed, {})) Apply(event);
  for (const Finger& finger : state.fingers) {
    state.frame.down |= finger.wentDown;
    state.frame.up |= finger.wentUp;
  }
  // Added and not replaced, because several frames may pass before a fixed step: a press in the
  // first must still be there in the third.
  state.untilFixedStep.back |= state.frame.back;
  state.untilFixedStep.down |= state.frame.down;
  state.untilFixedStep.up |= state.frame.up;
}

void Cancel() {
  // Only queues the events; the fingers go up in the next Sample.
  for (const Finger& finger : State().fingers) Feed({InputEvent::FingerLost, finger.id, finger.position});
}
void Clear() { State() = {}; }

const std::vector<Finger>& Fingers() { return State().fingers; }
const std::vector<InputEvent>& OtherEvents() { return State().other; }

static const Presses& Now() { return State().inFixedStep ? State().untilFixedStep : State().frame; }
bool BackWentDown() { return Now().back; }
void TakeBack() { State().frame.back = State().untilFixedStep.back = false; }
bool PointerWentDown() { return Now().down; }
bool PointerWentUp() { return Now().up; }
bool PointerIsHeld() {
  return std::ranges::any_of(State().fingers, [](const Finger& finger) { return !finger.wentUp; });
}
bool AnyTouch() { return !State().fingers.empty(); }
Vector2 PointerPosition() { return State().pointer; }

void BeginFixedStep() { State().inFixedStep = true; }
void EndFixedStep() {
  State().inFixedStep = false;
  // If a frame runs two fixed steps, the second finds no press left and can't repeat it.
  State().untilFixedStep = {};
}

bool IsMultiTouch() { return State().multiTouch; }
void SetMultiTouch(bool allowed) { State().multiTouch = allowed; }

}  // namespace Input

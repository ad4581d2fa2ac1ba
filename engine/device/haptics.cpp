/*
 * Plays named vibration clips from a JSON table, or a single pulse, on the first haptic device.
 * The first Play or Pulse calls Open, which reads the table and looks for a motor. Start then runs
 * Feel as a coroutine if there is a motor, and raises onPlayed even without one. After Close, the
 * next call opens everything again.
 */
#include "engine/device/haptics.h"

#include <SDL.h>

#include "engine/base/dict.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/task.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/device/window.h"

struct HapticPulse {
  float pause = 0, seconds = 0;  // it begins after the pause
  float strength = 0;            // 0 to 1
  RECORD(pause, seconds, strength)
};
REGISTER_TYPE(HapticPulse)

struct HapticClips {
  Dict<std::string, std::vector<HapticPulse>> clips;
  RECORD(clips)
};
REGISTER_TYPE(HapticClips)

struct HapticState {
  HapticClips known;
  Event<const std::string&> onPlayed;
  SDL_Haptic* motor = nullptr;
  bool isOpen = false;
};
static HapticState& State() {
  static HapticState state;
  return state;
}

static void Open() {
  HapticState& state = State();
  // Set before anything can fail, so a missing table or motor isn't looked for again at every
  // call.
  state.isOpen = true;
  std::string text;
  if (Files::Read(GameFolders().readOnly + "/settings/haptics.json", text))
    Guarded("haptics.json", [&] { ReadJson(text, state.known); });
  if (Window::Mode() != WindowMode::Visible || SDL_InitSubSystem(SDL_INIT_HAPTIC) != 0) return;
  if (SDL_NumHaptics() > 0) state.motor = SDL_HapticOpen(0);
  if (state.motor) SDL_HapticRumbleInit(state.motor);
}

// Takes the pulses by value: the coroutine goes on after Start has returned, when the list made in
// Pulse is gone.
static Task<> Feel(std::vector<HapticPulse> pulses) {
  for (const HapticPulse& pulse : pulses) {
    if (pulse.pause > 0) co_await RealSeconds(pulse.pause);
    // Asked anew for each pulse, since Close may have cleared the motor during a wait.
    if (State().motor)
      SDL_HapticRumblePlay(State().motor, pulse.strength, static_cast<Uint32>(pulse.seconds * 1000));
    // The next pause counts from the end of this pulse: after 0.1 seconds, a pause of 0.2 starts
    // the next at 0.3.
    co_await RealSeconds(pulse.seconds);
  }
}

static void Start(const std::vector<HapticPulse>& pulses, const std::string& name) {
  if (State().motor) Feel(pulses).Forget();
  State().onPlayed(name);
}

namespace Haptics {

void Play(const std::string& clip) {
  if (!State().isOpen) Open();
  // An unknown clip plays nothing and raises no event.
  if (const std::vector<HapticPulse>* pulses = State().known.clips.Find(clip)) Start(*pulses, clip);
}

void Pulse(float strength, float sharpness) {
  if (!State().isOpen) Open();
  // Sharper means shorter: sharpness 0 gives 40 ms, 0.5 gives 25 and 1 gives 10.
  Start({{.seconds = 0.04f - 0.03f * sharpness, .strength = strength}}, "Pulse");
}

Event<const std::string&>& OnPlayed() { return State().onPlayed; }

void Close() {
  HapticState& state = State();
  if (state.motor) SDL_HapticClose(state.motor);
  state.motor = nullptr;
  state.isOpen = false;
  state.onPlayed.Clear();
}

}  // namespace Haptics

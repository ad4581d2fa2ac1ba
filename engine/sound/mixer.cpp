/*
 * Sums the playing voices into stereo samples and moves each along its clip. With a device, its
 * thread calls Render; without one, Advance makes the same walk with no output, so sounds still
 * end in time. One mutex in State guards groups and voices, taken through Change or a lock_guard.
 * One thread can't take it twice, so while a Change lives, its thread may call no function here
 * that locks.
 */
#include "engine/sound/mixer.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <deque>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/log.h"

namespace {

struct Group {
  std::string name;
  float decibels = 0;
  float gain = 1;
};

struct State {
  std::mutex mutex;
  std::deque<Group> groups;
  std::vector<std::shared_ptr<PlayingSound>> voices;
  SDL_AudioDeviceID device = 0;
  bool isPaused = false;
  double unheard = 0;  // samples that the last frame was too short for
};
State& TheState() {
  static State& state = *new State;  // the device's thread may outlive static objects
  return state;
}

// Changes of volume are spread over the samples: a jump would be heard as a click.
void MixVoice(PlayingSound& voice, float target, float* samples, int count) {
  const AudioClip& clip = voice.clip;
  if (voice.isStopped || voice.isPaused) target = 0;
  if (voice.gain < 0) voice.gain = target;
  // The buffer after a pause still plays, fading to 0; from the next one on the position stands
  // still.
  if (voice.isPaused && voice.gain == 0 && !voice.isStopped) return;
  const float step = (target - voice.gain) / static_cast<float>(count);
  float gain = voice.gain;
  while (count > 0 && !voice.hasEnded) {
    // Runs to the end of the clip at most. A looping clip of 1000 pairs at 900, asked for 300,
    // gives 100, wraps to 0 and gives 200 more.
    const int length = static_cast<int>(std::min<std::size_t>(count, clip.Count() - voice.position));
    if (samples) {
      const std::int16_t* from = voice.reader->Read(voice.position, length);
      for (int i = 0; i < length; ++i, gain += step) {
        *samples++ += from[2 * i] * gain;
        *samples++ += from[2 * i + 1] * gain;
      }
    }
    count -= length;
    voice.position += length;
    if (voice.position < clip.Count()) continue;
    voice.position = 0;
    voice.hasEnded = !voice.isLooping;
  }
  // Set outright, as the ramp may miss it by rounding and doesn't run without output.
  voice.gain = target;
  if (voice.isStopped) voice.hasEnded = true;
}

void MixAll(float* samples, int count) {
  State& state = TheState();
  const std::lock_guard lock(state.mutex);
  for (const auto& voice : state.voices)
    MixVoice(*voice, voice->volume * state.groups[voice->group].gain, samples, count);
  std::erase_if(state.voices, [](const auto& voice) { return voice->hasEnded; });
}

}  // namespace

namespace Mixer {

int FindGroup(std::string_view name) {
  State& state = TheState();
  const std::lock_guard lock(state.mutex);
  for (std::size_t i = 0; i < state.groups.size(); ++i)
    if (state.groups[i].name == name) return static_cast<int>(i);
  // Groups are only ever appended, so an index once handed out stays good.
  state.groups.push_back({std::string(name)});
  return static_cast<int>(state.groups.size() - 1);
}

void SetGroupVolume(int group, float decibels) {
  const Change change;
  TheState().groups[group].decibels = decibels;
  // -20 decibels give a gain of 0.1 and -6 about 0.5; at -80 and below it is 0.
  TheState().groups[group].gain = decibels <= silence ? 0 : std::pow(10.0f, decibels / 20);
}
float GroupVolume(int group) {
  const Change change;
  return TheState().groups[group].decibels;
}

void Play(std::shared_ptr<PlayingSound> voice) {
  voice->reader = voice->clip.Read();  // before the lock: it takes a moment
  const Change change;
  TheState().voices.push_back(std::move(voice));
}

Change::Change() { TheState().mutex.lock(); }
Change::~Change() { TheState().mutex.unlock(); }

void Open() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return LogInfo("no sound: {0}", SDL_GetError());
  SDL_AudioSpec wanted{};
  wanted.freq = AudioClip::sampleRate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 1024;
  wanted.callback = [](void*, Uint8* bytes, int length) {
    // A pair is two floats, 8 bytes: 8192 bytes ask for 1024 pairs.
    Render(reinterpret_cast<float*>(bytes), length / static_cast<int>(2 * sizeof(float)));
  };
  TheState().device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (TheState().device == 0) return LogInfo("no sound: {0}", SDL_GetError());
  SDL_PauseAudioDevice(TheState().device, 0);
}

void Close() {
  State& state = TheState();
  // Closed before the lock is taken: SDL waits for the callback, which may itself be waiting for
  // the mutex.
  if (state.device != 0) SDL_CloseAudioDevice(state.device);
  state.device = 0;
  state.isPaused = false;  // whoever opens it next begins anew
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
  const Change change;
  for (const auto& voice : state.voices) voice->hasEnded = true;
  state.voices.clear();
}

void SetPaused(bool isPaused) {
  TheState().isPaused = isPaused;
  if (TheState().device != 0) SDL_PauseAudioDevice(TheState().device, isPaused);
}

void Advance(float seconds) {
  State& state = TheState();
  if (state.device != 0 || state.isPaused) return;
  state.unheard += seconds * AudioClip::sampleRate;
  // 0.001 seconds make 44.1 pairs: 44 are played now and 0.1 waits for the next frame.
  const int count = static_cast<int>(state.unheard);
  state.unheard -= count;
  if (count > 0) MixAll(nullptr, count);
}

void Render(float* samples, int count) {
  std::fill(samples, samples + 2 * count, 0.0f);
  MixAll(samples, count);
  // Samples are summed at 16-bit scale. Two voices at 30000 make 60000, or 1.83, which is cut to
  // 1.
  for (int i = 0; i < 2 * count; ++i) samples[i] = std::clamp(samples[i] / 32768, -1.0f, 1.0f);
}

}  // namespace Mixer

// Mixer: plays sounds together. Each belongs to a group, such as music or effects, whose volume is set in
// decibels. Where there is no sound device, sounds take their time all the same, with the frames.
//
// The device asks for samples on a thread of its own; everything here may be called while it does.
#pragma once
#include <memory>
#include <string_view>

#include "engine/sound/audio_clip.h"
#include "engine/sound/sound_reader.h"

// One playing of a clip.
struct PlayingSound {
  AudioClip clip;
  int group = 0;
  bool isLooping = false;

  float volume = 1;  // these may change while it plays: see Mixer::Change
  bool isPaused = false;
  bool isStopped = false;

  std::unique_ptr<SoundReader> reader;  // the mixer's own from here on
  std::size_t position = 0;
  float gain = -1;  // as it was last heard; below 0: not yet
  bool hasEnded = false;
};

namespace Mixer {

constexpr float silence = -80;  // decibels; 0 is full volume

int FindGroup(std::string_view name);  // made when it is first asked for
void SetGroupVolume(int group, float decibels);
float GroupVolume(int group);

void Play(std::shared_ptr<PlayingSound> voice);
struct Change {  // while one lives, the mixer keeps its hands off all voices
  Change();
  ~Change();
  Change(const Change&) = delete;
};

void Open();                    // the device
void Close();                   // and ends every sound
void SetPaused(bool isPaused);  // while the game is in the background
void Advance(float seconds);    // each frame, for the sounds that nobody hears

void Render(float* samples, int count);  // what the device asks for: the next `count` pairs

}  // namespace Mixer

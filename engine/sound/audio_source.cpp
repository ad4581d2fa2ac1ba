/*
 * Starts sounds on the mixer and keeps a shared handle to each, so that volume, pause and stop
 * reach them while they play. Start builds each voice; the other methods set flags on the voices
 * under a Mixer::Change, because the device's thread reads them, and the mixer acts on them at its
 * next mix.
 */
#include "engine/sound/audio_source.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/operation.h"

REGISTER_TYPE(AudioSource)
OPERATIONS(AudioSource, Play, Stop, Pause, UnPause)

std::shared_ptr<PlayingSound> AudioSource::Start(AudioClip sound, bool isLooping) {
  auto voice = std::make_shared<PlayingSound>();
  voice->clip = std::move(sound);
  voice->group = Mixer::FindGroup(group);
  voice->isLooping = isLooping;
  voice->volume = isMuted_ ? 0 : volume_;
  isPaused_ = false;
  {
    // Locked because the mixer writes hasEnded. The block must close before Mixer::Play, which
    // takes the same lock.
    const Mixer::Change change;
    std::erase_if(voices_, [](const auto& old) { return old->hasEnded; });
  }
  voices_.push_back(voice);
  Mixer::Play(voice);
  return voice;
}

void AudioSource::Play() {
  if (main_) {
    const Mixer::Change change;
    main_->isStopped = true;
  }
  main_ = clip ? Start(clip, loop) : nullptr;
}

void AudioSource::PlayOneShot(AudioClip sound) {
  if (sound) Start(std::move(sound), false);
}

void AudioSource::Stop() {
  const Mixer::Change change;
  // The mixer holds its own share of each voice, so these can fade out after the list is cleared.
  for (const auto& voice : voices_) voice->isStopped = true;
  voices_.clear();
  main_ = nullptr;
}

void AudioSource::SetPaused(bool isPaused) {
  const Mixer::Change change;
  isPaused_ = isPaused;
  for (const auto& voice : voices_) voice->isPaused = isPaused;
}

bool AudioSource::IsPlaying() const {
  const Mixer::Change change;
  return !isPaused_ && std::any_of(voices_.begin(), voices_.end(),
                                   [](const auto& voice) { return !voice->hasEnded && !voice->isStopped; });
}

void AudioSource::SetVolume(float volume) {
  volume_ = std::clamp(volume, 0.0f, 1.0f);
  ApplyVolume();
}

void AudioSource::SetMuted(bool isMuted) {
  isMuted_ = isMuted;
  ApplyVolume();
}

void AudioSource::ApplyVolume() {
  const Mixer::Change change;
  for (const auto& voice : voices_) voice->volume = isMuted_ ? 0 : volume_;
}

// AudioSource: the component that plays sounds. An object may have several.
//
//   source->clip = clip;
//   source->Play();               // from the start, instead of what Play began before
//   source->PlayOneShot(steps);   // beside everything else
#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "engine/sound/mixer.h"

class AudioSource : public Component {
 public:
  AudioClip clip;
  bool loop = false;         // heard from the next Play on
  std::string group;         // of the mixer
  bool playOnAwake = false;  // when it is switched on
  COMPONENT(Component, clip, loop, group, playOnAwake)

  void Play();
  void PlayOneShot(AudioClip sound);
  void Stop();  // all of it
  void Pause() { SetPaused(true); }
  void UnPause() { SetPaused(false); }
  bool IsPlaying() const;  // anything, unless it is paused

  float Volume() const { return volume_; }  // 0 to 1
  void SetVolume(float volume);
  bool IsMuted() const { return isMuted_; }
  void SetMuted(bool isMuted);

 protected:
  void OnEnabled() override {
    if (playOnAwake) Play();
  }
  void OnDisabled() override { Stop(); }

 private:
  std::shared_ptr<PlayingSound> Start(AudioClip sound, bool isLooping);
  void SetPaused(bool isPaused);
  void ApplyVolume();

  std::shared_ptr<PlayingSound> main_;  // what Play began
  std::vector<std::shared_ptr<PlayingSound>> voices_;
  float volume_ = 1;
  bool isMuted_ = false, isPaused_ = false;
};

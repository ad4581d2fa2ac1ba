// SoundManagerClip: one channel of the game's sound. It loads a sound by its asset id and plays it when it is
// there. A channel that is given another sound meanwhile forgets the first.
#pragma once
#include <string>

#include "engine/sound/audio_source.h"
#include "game/assets/module/asset_manager.h"

class SoundManagerClip : public AudioSource {
 public:
  static constexpr float FadeOutSpeed = 0.5f;  // of the volume, in a second
  static constexpr float FadeInSpeed = 2;
  COMPONENT(AudioSource)

  bool IsFree() const;                                   // nothing plays, is paused or on its way
  const std::string& ClipPath() const { return path_; }  // the asset id last given to it

  void PlaySoundClip(const std::string& clipPath, bool isLooping);
  void FadeInSoundClip(const std::string& clipPath);  // music: what plays now fades out first
  void StopClip();                                    // also a sound that is still on its way
  void PauseClip();
  void UnPauseClip();
  void ReleaseLastClip();

 protected:
  void OnDestroyed() override;

 private:
  Routine LoadAndPlay(bool isLooping);
  Routine ChangeMusic();
  void Begin(const std::string& clipPath, Routine routine);
  void Fade(float to, float seconds);

  std::string path_;
  AssetLoadHandle<AudioClip> handle_;  // of the sound that the channel holds
  RoutineHandle loading_;
  int fade_ = 0;
  bool isPaused_ = false;
};

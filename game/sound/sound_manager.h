// GameSoundManager: the game's music and effects, by asset id.
//
//   GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/points");
//   GameEntry::GetModule<GameSoundManager>().PlayBGM("audio/bgm/home");
//
// Music plays on one channel, and changes by fading. Each effect takes a channel that is free.
#pragma once
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "game/core/start/framework_module.h"
#include "game/sound/sound_manager_clip.h"

ENUM(SoundType, int, BGM = 0, SFX = 1)  // each a group of the mixer

class GameSoundManager : public FrameworkModule {
 public:
  bool IsBuildIn() const override { return true; }
  void InitModule() override;

  // Nothing happens when that music plays already, or is on its way.
  void PlayBGM(const std::string& clipName);
  void StopBGM() { StopAllSoundsOnLayer(SoundType::BGM); }

  // The channel, which can be stopped; none when the sound is not on this device yet.
  Ref<SoundManagerClip> PlaySfx(const std::string& clipName) {
    return PlaySound(clipName, SoundType::SFX, false);
  }
  Ref<SoundManagerClip> PlaySound(const std::string& clipName, SoundType layer, bool isLooping);
  void StopSFX(const std::string& clipName);
  void StopLoopSFX();
  void StopAllSoundsOnLayer(SoundType layer);
  bool IsPlaying(const std::string& clipName, SoundType layer);
  float GetClipLength(const std::string& clipName, SoundType layer);  // seconds; 0: no channel has it

  void SetLayerVolume(SoundType layer, float decibels);
  void MuteBGM() { SetLayerVolume(SoundType::BGM, Mixer::silence); }
  void CancelMuteBGM() { SetLayerVolume(SoundType::BGM, 0); }
  void MuteSFX() { SetLayerVolume(SoundType::SFX, Mixer::silence); }
  void CancelMuteSFX() { SetLayerVolume(SoundType::SFX, 0); }

  void ReleaseAllFreeClips();  // gives back the sounds that have ended

 private:
  void OnPauseGameMusic(bool isPaused);  // the player's own switches stay as they are
  std::vector<Ref<SoundManagerClip>>& Channels(SoundType layer);
  SoundManagerClip& FreeChannel(SoundType layer);

  Ref<SceneObject> player_;  // carries all channels
  std::vector<Ref<SoundManagerClip>> layers_[2];
};

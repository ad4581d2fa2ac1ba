/*
 * Runs at most one load routine per channel: Begin stops the old one before it starts the next. A
 * load belongs first to the routine's local Loading, then to handle_, and whoever holds it
 * releases it.
 */
#include "game/sound/sound_manager_clip.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"

REGISTER_TYPE(SoundManagerClip)

namespace {

// A load that no channel has taken over yet. A routine that is stopped gives it back.
struct Loading {
  AssetLoadHandle<AudioClip> load;
  explicit Loading(const std::string& path) : load(AssetManager::LoadAssetAsync<AudioClip>(path)) {}
  ~Loading() { load.Release(); }
  // Leaves an empty handle behind, so the destructor can't release what the channel now holds.
  AssetLoadHandle<AudioClip> Take() { return std::exchange(load, {}); }
};

}  // namespace

bool SoundManagerClip::IsFree() const { return loading_.IsDone() && !IsPlaying() && !isPaused_; }

void SoundManagerClip::Begin(const std::string& clipPath, Routine routine) {
  StopRoutine(loading_);
  // Set before the routine starts, because its body reads path_ first.
  path_ = clipPath;
  isPaused_ = false;
  loading_ = StartRoutine(std::move(routine));
}

void SoundManagerClip::PlaySoundClip(const std::string& clipPath, bool isLooping) {
  ReleaseLastClip();
  Begin(clipPath, LoadAndPlay(isLooping));
}

void SoundManagerClip::FadeInSoundClip(const std::string& clipPath) { Begin(clipPath, ChangeMusic()); }

Routine SoundManagerClip::LoadAndPlay(bool isLooping) {
  Loading loading(path_);
  co_await loading.load.Task();
  if (loading.load.Status() != AsyncResultStatus::Succeeded) co_return;
  handle_ = loading.Take();
  clip = *handle_.Content();
  loop = isLooping;
  Play();
}

Routine SoundManagerClip::ChangeMusic() {
  Loading loading(path_);
  if (IsPlaying()) {
    // From full volume the fade takes 1 / 0.5 = 2 seconds, from half volume 1. The load has begun
    // already and goes on meanwhile.
    const float seconds = Volume() / FadeOutSpeed;
    Fade(0, seconds);
    co_await Seconds(seconds);
  }
  ReleaseLastClip();
  co_await loading.load.Task();
  // The old music is gone by now, so a failed load leaves silence.
  if (loading.load.Status() != AsyncResultStatus::Succeeded) co_return;
  handle_ = loading.Take();
  clip = *handle_.Content();
  loop = true;
  SetVolume(0);
  Play();
  {
    const ExpectedLog expected;
    LogInfo("Play Audio BGM");
  }
  // 1 / 2: half a second from silence to full volume.
  Fade(1, 1 / FadeInSpeed);
}

void SoundManagerClip::Fade(float to, float seconds) {
  Tween::Cancel(fade_);
  fade_ = Tween::Value(Owner(), Volume(), to, seconds, [this](float volume) { SetVolume(volume); });
}

void SoundManagerClip::StopClip() {
  StopRoutine(loading_);
  Stop();
}

void SoundManagerClip::PauseClip() {
  // Keeps IsFree false, or a paused channel could be given away.
  isPaused_ = true;
  Pause();
}

void SoundManagerClip::UnPauseClip() {
  isPaused_ = false;
  UnPause();
}

void SoundManagerClip::ReleaseLastClip() {
  Stop();
  clip = {};
  handle_.Release();
  handle_ = {};
}

void SoundManagerClip::OnDestroyed() {
  Tween::Cancel(fade_);
  ReleaseLastClip();
}

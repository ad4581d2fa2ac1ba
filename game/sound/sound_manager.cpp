/*
 * Shares out sound channels, components on one lasting scene object, between a music layer and an
 * effects layer. A play request finds or makes a channel, which then loads and plays by itself;
 * the stop, query and release calls walk a layer's channels, mostly matching them by asset id.
 * Volume belongs to the mixer group of a layer, not to its channels.
 */
#include "game/sound/sound_manager.h"

#include "engine/scene/scene_object.h"
#include "game/core/analytics/qeb_core.h"
#include "game/core/log/log_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/sound/ui_sound.h"

GAME_MODULE(GameSoundManager)

void GameSoundManager::InitModule() {
  // Called by hand once, so that the saved switches take effect before the first pause event.
  OnPauseGameMusic(false);
  UISound::OnPlay().Add(this, [this](const std::string& clipName) { PlaySfx(clipName); });
  QebCore::PauseGameMusicEvent.Add<&GameSoundManager::OnPauseGameMusic>(this);
}

void GameSoundManager::OnPauseGameMusic(bool isPaused) {
  const StorageData& storage = GameEntry::GetModule<StorageManager>().StorageData();
  // The condition reads as (isPaused || !Music): with music switched off, the end of a pause still
  // gives silence.
  SetLayerVolume(SoundType::BGM, isPaused || !storage.Music ? Mixer::silence : 0);
  SetLayerVolume(SoundType::SFX, isPaused || !storage.Sound ? Mixer::silence : 0);
}

void GameSoundManager::SetLayerVolume(SoundType layer, float decibels) {
  Mixer::SetGroupVolume(Mixer::FindGroup(NameOf(layer)), decibels);
}

std::vector<Ref<SoundManagerClip>>& GameSoundManager::Channels(SoundType layer) {
  std::vector<Ref<SoundManagerClip>>& channels = layers_[static_cast<int>(layer)];
  // Drops refs that have become null, so callers may dereference each entry.
  std::erase(channels, nullptr);
  return channels;
}

SoundManagerClip& GameSoundManager::FreeChannel(SoundType layer) {
  // Music takes its first channel even while that is busy, so there is never a second. Effects get
  // a new channel when none is free, and the list grows to the largest number heard at once.
  for (const Ref<SoundManagerClip>& channel : Channels(layer))
    if (channel->IsFree() || layer == SoundType::BGM) return *channel;
  if (!player_) {
    player_ = SceneObject::Create("SoundManagerPlayer");
    player_->SurviveSceneChanges();
  }
  SoundManagerClip& made = *player_->Add<SoundManagerClip>();
  made.group = NameOf(layer);
  Channels(layer).emplace_back(&made);
  return made;
}

void GameSoundManager::PlayBGM(const std::string& clipName) {
  LogUtil::LogInfo(clipName);
  SoundManagerClip& channel = FreeChannel(SoundType::BGM);
  // A channel keeps its path after it stops, so the path alone would keep stopped music from
  // starting again.
  if (channel.ClipPath() != clipName || channel.IsFree()) channel.FadeInSoundClip(clipName);
}

Ref<SoundManagerClip> GameSoundManager::PlaySound(const std::string& clipName, SoundType layer,
                                                  bool isLooping) {
  // Asked before a channel is taken: a sound that never begins would never give it back.
  if (!AssetManager::IsAssetPrepared(clipName)) {
    LogUtil::LogWarning(typeid(GameSoundManager), "PlaySoundClip", clipName + ": skip because not prepared");
    return nullptr;
  }
  SoundManagerClip& channel = FreeChannel(layer);
  channel.PlaySoundClip(clipName, isLooping);
  // Once the sound ends the channel may be given to another one, so a ref that is kept for long
  // may point to a different sound.
  return &channel;
}

void GameSoundManager::StopSFX(const std::string& clipName) {
  for (const auto& channel : Channels(SoundType::SFX))
    if (channel->ClipPath() == clipName) channel->StopClip();
}

void GameSoundManager::StopLoopSFX() {
  for (const auto& channel : Channels(SoundType::SFX))
    if (channel->loop) channel->StopClip();
}

void GameSoundManager::StopAllSoundsOnLayer(SoundType layer) {
  for (const auto& channel : Channels(layer)) channel->StopClip();
}

bool GameSoundManager::IsPlaying(const std::string& clipName, SoundType layer) {
  for (const auto& channel : Channels(layer))
    if (channel->ClipPath() == clipName && channel->IsPlaying()) return true;
  return false;
}

float GameSoundManager::GetClipLength(const std::string& clipName, SoundType layer) {
  float length = 0;
  // When several channels hold the clip, the last one found gives the length.
  for (const auto& channel : Channels(layer))
    if (channel->ClipPath() == clipName && channel->clip) length = channel->clip.Length();
  return length;
}

void GameSoundManager::ReleaseAllFreeClips() {
  for (const SoundType layer : AllOf<SoundType>())
    for (const auto& channel : Channels(layer))
      if (channel->IsFree()) channel->ReleaseLastClip();
}

// The debug panel's rows for music.
#include <cmath>

#include "engine/sound/mixer.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/sound/sound_manager.h"

static float soundVolume = 1;

// Turns the slider's factor into decibels: 1 gives 0, 0.5 about -6 and 0.1 gives -20. The
// logarithm has no finite value at 0, so from there down the mixer's silence is used.
static void SetVolume(float volume) {
  soundVolume = volume;
  GameEntry::GetModule<GameSoundManager>().SetLayerVolume(
      SoundType::BGM, volume > 0 ? 20 * std::log10(volume) : Mixer::silence);
}

START_UP_STEP("GameSoundManager.AddDebug", [] {
  DebugLayer::Config().AddSlider(
      MakeRef<DebugLayerSliderData>("Sound", [] { return soundVolume; }, &SetVolume));
  DebugLayer::Config().GetTab("Sound")->AddDefaultPrefabs("Sound")->AddButton(
      "bgm1", [] { GameEntry::GetModule<GameSoundManager>().PlayBGM("audio/bgm/home"); });
})

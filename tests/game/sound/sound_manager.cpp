/*
 * Plays effects and music from silent sound files made for the test, through the asset system that
 * the game uses. The fixture writes the files and their catalogue, boots the assets and then
 * starts the sound manager with music switched off. Time moves only through Pass, in frames of a
 * quarter second, so loads, fades and the ends of sounds happen at moments that a test chooses.
 */
#include "game/sound/sound_manager.h"

#include "engine/assets/asset_catalogue.h"
#include "engine/base/json.h"
#include "engine/loop/frame.h"
#include "engine/scene/scene_object.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/core/analytics/qeb_core.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "tests/game/core/core_test.h"
#include "tools/sounds/sound_file.h"

namespace {

struct SoundManagerTest : CoreTest {
  SoundManagerTest() {
    AssetCatalogue shipped;
    std::string assets;
    for (const auto& [name, seconds] :
         {std::pair("tap", 0.5), {"points", 1.0}, {"home", 20.0}, {"ootd", 20.0}}) {
      const std::string file = Format("sounds/{0}.ogg", name);
      // Samples for one of two channels at 44100 a second: "tap" with its 0.5 seconds gets 22050.
      const std::vector<float> silence(static_cast<std::size_t>(seconds * 44100));
      Files::Write(folder + "/" + file, SoundFile({silence, silence}));
      shipped.assets.push_back({{name}, "AudioClip", file, -1});
      assets += Format("{0}{{\"id\": \"{1}\"}}", assets.empty() ? "" : ", ", name);
    }
    // Listed like the others, but its file is never written: the name is known and the load fails.
    shipped.assets.push_back({{"damaged"}, "AudioClip", "sounds/damaged.ogg", -1});
    Files::Write(folder + "/asset_system/shipped_assets.json", WriteJson(shipped));
    Files::Write(folder + "/asset_system/asset_configurations.json",
                 Format("{{\"assets\": [{0}, {{\"id\": \"damaged\"}}]}}", assets));
    Files::Write(folder + "/settings/qz/game_settings.json",
                 R"({"AssetSystemSettings": {}, "GameAssetLogicSettings": {}})");
    // Not awaited here: the boot needs frames to go on, which the loop at the end supplies.
    BootAssets().Forget();
    storage.InitModule();
    storage.Edit().Music = false;
    sounds.InitModule();
    while (!GameAssetLogic::Instance().IsRunning()) Pass(0.25);
  }
  static Task<> BootAssets() {
    co_await GameAssetLogic::Instance().InitializeAsync();
    co_await GameAssetLogic::Instance().StartUpAsync();
  }
  // This runs while keptSounds still holds the manager; frames are ended before the mixer closes.
  ~SoundManagerTest() override {
    EndAllFrames();
    Mixer::Close();
  }
  static void Pass(double seconds) {
    // Rounds up to whole frames: 0.75 makes 3, and 0.8 would make 4.
    for (; seconds > 0; seconds -= 0.25) RunFrame(0.25);
  }
  static float MusicVolume() { return Mixer::GroupVolume(Mixer::FindGroup("BGM")); }

  StorageManager& storage = GameEntry::GetModule<StorageManager>();
  GameSoundManager& sounds = *new GameSoundManager;
  // Declared after sounds, since members are set up in this order; it keeps the manager alive as
  // long as the fixture.
  Ref<GameSoundManager> keptSounds{&sounds};
};

TEST_F(SoundManagerTest, AChannelIsFreeAgainAfterItsSoundAndAfterAFailedLoad) {
  const auto first = sounds.PlaySfx("tap");
  const auto second = sounds.PlaySfx("tap");
  EXPECT_TRUE(first->IsPlaying());
  EXPECT_NE(first, second);
  // Both taps last half a second, so both channels are free again.
  Pass(1);
  // The channel is handed out before the load has failed. That "points" gets the same one next
  // shows that the failure gave it back.
  EXPECT_EQ(sounds.PlaySfx("damaged"), first);
  EXPECT_EQ(sounds.PlaySfx("points"), first);
  EXPECT_FLOAT_EQ(sounds.GetClipLength("points", SoundType::SFX), 1);
  Pass(1.25);
  // "points" lasts 1 second and 1.25 have passed, so its clip is free to go; a length of 0 means
  // that it's no longer loaded.
  sounds.ReleaseAllFreeClips();
  EXPECT_FLOAT_EQ(sounds.GetClipLength("points", SoundType::SFX), 0);
}

TEST_F(SoundManagerTest, MusicFadesOverAndCanAlwaysBeAskedForAgain) {
  const auto isPlaying = [this](const char* name) { return sounds.IsPlaying(name, SoundType::BGM); };
  sounds.PlayBGM("damaged");
  // The failed load before it must not keep this music from starting.
  sounds.PlayBGM("home");
  Pass(0.75);
  EXPECT_TRUE(isPlaying("home"));
  sounds.PlayBGM("ootd");
  Pass(1.5);
  EXPECT_FLOAT_EQ(sounds.GetClipLength("ootd", SoundType::BGM), 20);
  sounds.PlayBGM("home");  // changed its mind while the first still fades
  Pass(3);
  EXPECT_TRUE(isPlaying("home"));
  sounds.StopBGM();
  // Stopping counts at once, without a frame in between.
  EXPECT_FALSE(isPlaying("home"));
  sounds.PlayBGM("home");
  Pass(0.25);
  EXPECT_TRUE(isPlaying("home"));
}

TEST_F(SoundManagerTest, AnAdvertisementsEndLeavesThePlayersSwitchesAlone) {
  EXPECT_FLOAT_EQ(MusicVolume(), Mixer::silence);
  // Music is off in the settings, so the end of a pause must not turn it on.
  QebCore::PauseGameMusicEvent(true);
  QebCore::PauseGameMusicEvent(false);
  EXPECT_FLOAT_EQ(MusicVolume(), Mixer::silence);
  storage.Edit().Music = true;
  QebCore::PauseGameMusicEvent(true);
  EXPECT_FLOAT_EQ(MusicVolume(), Mixer::silence);
  QebCore::PauseGameMusicEvent(false);
  // With music on, the same end brings the volume back to 0, which is full volume here, not
  // silence.
  EXPECT_FLOAT_EQ(MusicVolume(), 0);
}

}  // namespace

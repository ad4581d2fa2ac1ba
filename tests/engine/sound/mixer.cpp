/*
 * Renders sound into a buffer and judges it by its last sample. Clips hold one constant value, so
 * the expected loudness is plain multiplication: sample, source volume and group volume, summed
 * over the voices.
 */
#include "engine/sound/mixer.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/device/files.h"
#include "engine/loop/frame.h"
#include "engine/scene/scene_object.h"
#include "engine/sound/audio_source.h"
#include "tools/sounds/sound_file.h"

namespace {

class MixerTest : public testing::Test {
 protected:
  ~MixerTest() override {
    // A test may leave this group quiet, so it goes back to 0 for the next one.
    Mixer::SetGroupVolume(Mixer::FindGroup("music"), 0);
    EndAllFrames();
    Mixer::Close();
    Files::Delete(path);
  }

  AudioClip Clip(double seconds, float sample) {  // the same throughout
    const std::vector<float> samples(static_cast<std::size_t>(seconds * 44100), sample);
    Files::Write(path, SoundFile({samples, samples}));
    return AudioClip::Open(path, error);
  }
  float Heard(int count = 441) {  // the last sample of the next stretch
    std::vector<float> samples(2 * count);
    Mixer::Render(samples.data(), count);
    return samples.back();
  }

  const std::string path = testing::TempDir() + "sound-" + std::to_string(getpid()) + ".ogg";
  std::string error;
};

TEST_F(MixerTest, OtherFilesAreRefused) {
  Files::Write(path, "OggS and nothing more");
  EXPECT_FALSE(AudioClip::Open(path, error));
  EXPECT_NE(error, "");
  EXPECT_FALSE(AudioClip::Open(path + "x", error));
}

TEST_F(MixerTest, ASourcePlaysPausesAndEnds) {
  const auto clip = Clip(0.1, 0.5f);
  ASSERT_TRUE(clip) << error;
  EXPECT_FLOAT_EQ(clip.Length(), 0.1f);
  const Ref<SceneObject> object = SceneObject::Create("speaker");
  AudioSource& source = *object->Add<AudioSource>();
  source.group = "music";
  source.clip = clip;
  source.Play();
  source.PlayOneShot(clip);
  EXPECT_NEAR(Heard(), 1, 0.02);  // both
  source.SetVolume(0.5f);
  // The first stretch after a change is thrown away, and the second one judged.
  Heard();
  EXPECT_NEAR(Heard(), 0.5, 0.01);
  source.Pause();
  EXPECT_FALSE(source.IsPlaying());
  // Twice the clip's length goes by in the pause, and both voices still have something left to
  // play afterwards.
  for (int i = 0; i < 20; ++i) Heard();
  EXPECT_FLOAT_EQ(Heard(), 0);
  source.UnPause();
  EXPECT_TRUE(source.IsPlaying());

  Mixer::SetGroupVolume(Mixer::FindGroup("music"), Mixer::silence);
  Heard();
  EXPECT_FLOAT_EQ(Heard(), 0);
  Mixer::SetGroupVolume(Mixer::FindGroup("music"), -20);
  Heard();
  // Two voices of 0.5 at volume 0.5, and -20 decibels is a tenth: 0.05.
  EXPECT_NEAR(Heard(), 0.05, 0.005);
  Mixer::Advance(0.1f);  // nobody listens, but time goes on
  EXPECT_FALSE(source.IsPlaying());

  source.loop = true;
  source.Play();
  // A hundred rounds of the clip.
  Mixer::Advance(10);
  EXPECT_TRUE(source.IsPlaying());
  object->SetActive(false);
  EXPECT_FALSE(source.IsPlaying());
}

}  // namespace

#include "engine/sound/mixer.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/device/files.h"
#include "engine/loop/frame.h"
#include "engine/scene/scene_object.h"
#include "engine/sound/audio_source.h"

namespace {

class MixerTest : public testing::Test {
 protected:
  ~MixerTest() override {
    Mixer::SetGroupVolume(Mixer::FindGroup("music"), 0);
    EndAllFrames();
    Mixer::Close();
    Files::Delete(path);
  }

  // Seconds of the same sample throughout.
  AudioClip Clip(double seconds, std::int16_t sample, int channels = 2) {
    std::string samples;
    const auto number = [](std::string& out, unsigned value, int size) {
      for (int i = 0; i < size; ++i) out += static_cast<char>(value >> (8 * i));
    };
    for (int i = 0; i < static_cast<int>(seconds * 44100) * channels; ++i)
      number(samples, std::uint16_t(sample), 2);
    std::string file = "RIFF____WAVELIST";
    number(file, 3, 4);
    file += "odd_fmt ";
    for (const auto& [value, size] :
         {std::pair(16, 4), {1, 2}, {channels, 2}, {44100, 4}, {176400, 4}, {4, 2}, {16, 2}})
      number(file, value, size);
    file += "data";
    number(file, samples.size() + 1000, 4);  // a file that was cut off
    Files::Write(path, file + samples);
    return AudioClip::Open(path, error);
  }
  float Heard(int count = 441) {  // the last sample of the next stretch
    std::vector<float> samples(2 * count);
    Mixer::Render(samples.data(), count);
    return samples.back();
  }

  const std::string path = testing::TempDir() + "sound-" + std::to_string(getpid()) + ".wav";
  std::string error;
};

TEST_F(MixerTest, OtherFilesAreRefused) {
  EXPECT_FALSE(Clip(0.1, 1, 1));
  EXPECT_NE(error, "");
  EXPECT_FALSE(AudioClip::Open(path + "x", error));
}

TEST_F(MixerTest, ASourcePlaysPausesAndEnds) {
  const auto clip = Clip(0.1, 16384);
  ASSERT_TRUE(clip) << error;
  EXPECT_FLOAT_EQ(clip.Length(), 0.1f);
  const Ref<SceneObject> object = SceneObject::Create("speaker");
  AudioSource& source = *object->Add<AudioSource>();
  source.group = "music";
  source.clip = clip;
  source.Play();
  source.PlayOneShot(clip);
  EXPECT_NEAR(Heard(), 1, 0.001);  // both
  source.SetVolume(0.5f);
  Heard();
  EXPECT_NEAR(Heard(), 0.5, 0.001);
  source.Pause();
  EXPECT_FALSE(source.IsPlaying());
  for (int i = 0; i < 20; ++i) Heard();
  EXPECT_FLOAT_EQ(Heard(), 0);
  source.UnPause();
  EXPECT_TRUE(source.IsPlaying());

  Mixer::SetGroupVolume(Mixer::FindGroup("music"), Mixer::silence);
  Heard();
  EXPECT_FLOAT_EQ(Heard(), 0);
  Mixer::SetGroupVolume(Mixer::FindGroup("music"), -20);
  Heard();
  EXPECT_NEAR(Heard(), 0.05, 0.001);
  Mixer::Advance(0.1f);  // nobody listens, but time goes on
  EXPECT_FALSE(source.IsPlaying());

  source.loop = true;
  source.Play();
  Mixer::Advance(10);
  EXPECT_TRUE(source.IsPlaying());
  object->SetActive(false);
  EXPECT_FALSE(source.IsPlaying());
}

}  // namespace

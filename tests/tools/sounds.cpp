/*
 * Mixes sounds from recipe text and checks the samples themselves, along with the messages that
 * faulty recipes give. Most tests need just ReadRecipe and Mix. The last one goes the whole way:
 * the mix becomes a compressed file, the file a clip, and the clip a voice that the Mixer renders.
 * The Mixer's state outlives a single call, so that test closes it at the end.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/device/files.h"
#include "engine/sound/mixer.h"
#include "tools/sounds/mix.h"
#include "tools/sounds/recipe.h"
#include "tools/sounds/sound_file.h"

namespace {
// An empty result means the recipe was read without a fault, so a comparison with a message also
// fails when nothing is thrown.
std::string Complaint(const std::string& recipe) {
  try {
    ReadRecipe(recipe);
  } catch (const std::exception& error) {
    return error.what();
  }
  return "";
}
}  // namespace

TEST(Sounds, ARecipeWithAFaultNamesItsLine) {
  const std::string start = "voice lead vibes\nsection one\nchords Dmaj9 | G\n";
  EXPECT_EQ(Complaint(start + "lead sings D5:4 | E5:3\nplay one"), "line 4: a bar has 3 beats: E5:3");
  EXPECT_EQ(Complaint(start + "flute sings D5:4\nplay one"), "line 4: no voice is called \"flute\"");
  EXPECT_EQ(Complaint("voice lead vibes\nlength 1\nat 0 lead H5 1 1"), "line 3: \"H5\" is no note or chord");
  EXPECT_EQ(Complaint(start), "neither \"length\" nor \"play\" says how long it is");
}

TEST(Sounds, ALoopHasNoSeam) {
  // One note, struck shortly before the end: it must go on at the beginning as if nothing had happened.
  const Stereo sound = Mix(ReadRecipe("length 1\nloop\nvoice tone flute room 0.3\nat 0.8 tone A3 0.5 1"));
  // The index wraps, so the step at the last sample is the jump back to the first.
  const auto step = [&](size_t i) {
    return std::abs(sound.left[(i + 1) % sound.left.size()] - sound.left[i % sound.left.size()]);
  };
  float usual = 0;
  for (size_t i = sound.left.size() - 4000; i < sound.left.size() - 1; i++) usual = std::max(usual, step(i));
  // Silence would pass the seam check below with no step at all.
  EXPECT_GT(usual, 0.001f);
  EXPECT_LE(step(sound.left.size() - 1), usual * 1.2f);
}

TEST(Sounds, NothingClipsHoweverManyPlay) {
  std::string recipe = "length 1\nloudness -3\nvoice piano keys\n";
  for (int i = 0; i < 40; i++) recipe += "at 0.1 piano A3 0.8 1\n";
  const Stereo sound = Mix(ReadRecipe(recipe));
  const auto [least, most] = std::minmax_element(sound.left.begin(), sound.left.end());
  EXPECT_GT(*least, -1);
  EXPECT_LT(*most, 1);
  // A mix that is merely turned far down must not pass either.
  EXPECT_GT(*most, 0.5);
}

TEST(Sounds, ACompressedLoopIsHeardAsItWasWrittenAndGoesOnWithoutAGap) {
  const Stereo sound = Mix(
      ReadRecipe("length 1.3\nloop\nvoice tone flute room 0.3\nat 0 tone A3 0.5 1\nat 0.9 tone D4 0.5 1"));
  const std::string path = testing::TempDir() + "music-" + std::to_string(getpid()) + ".ogg";
  Files::Write(path, SoundFile(sound));
  std::string error;
  const auto voice = std::make_shared<PlayingSound>();
  voice->clip = AudioClip::Open(path, error);
  ASSERT_EQ(voice->clip.Count(), sound.left.size()) << error;
  voice->group = Mixer::FindGroup("music");
  voice->isLooping = true;
  Mixer::Play(voice);
  Mixer::Advance(0.5f);  // nobody listens yet
  size_t at = voice->position;
  float loudest = 0, furthest = 0;
  for (int i = 0; i < 100; i++) {  // more than twice around
    std::vector<float> heard(2 * 1024);
    Mixer::Render(heard.data(), 1024);
    // Left and right samples alternate: k moves by two and compares the left one, while `at`
    // counts frames.
    for (size_t k = 0; k < heard.size(); k += 2, at++) {
      const float written = sound.left[at % sound.left.size()];
      loudest = std::max(loudest, std::abs(written));
      furthest = std::max(furthest, std::abs(heard[k] - written));
    }
  }
  // The compression loses a little, so the samples can't be compared for equality.
  EXPECT_LT(furthest, loudest / 10);
  Mixer::Close();
  Files::Delete(path);
}

/*
 * Checks that a capture which can't draw returns false and leaves the picture already stored at
 * its path untouched, neither emptied nor replaced.
 */
#include "game/debug/transparency_capture.h"

#include "engine/device/files.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, WithoutDrawingNoCapturedPictureIsWrittenOver) {
  const std::string folder = GameFolders().persistent + "/capture", path = folder + "/sofa.png";
  ASSERT_TRUE(Files::MakeFolder(folder) && Files::Write(path, "the last one"));
  EXPECT_FALSE(TransparencyCapture::Capture("capture", "sofa.png"));
  std::string kept;
  EXPECT_TRUE(Files::Read(path, kept));
  EXPECT_EQ(kept, "the last one");
}

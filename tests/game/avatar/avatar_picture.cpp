// The player's picture on the disk.
#include "game/avatar/avatar_picture.h"

#include "engine/device/files.h"
#include "engine/draw/gpu.h"
#include "engine/draw/picture.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, ARunWithoutDrawingKeepsTheOlderPicture) {
  EXPECT_FALSE(AvatarPicture::Load()) << "she has none yet";
  // An unusual size, by which the older picture is known again when it is loaded below.
  const std::string path = GameFolders().persistent + "/avatar.png", older = EncodePng(Picture(23, 33));
  ASSERT_TRUE(Files::Write(path, older));
  // Two at once, neither waiting for the other: both must come to an end although nothing is
  // drawn.
  const Task<> first = AvatarPicture::Capture(), second = AvatarPicture::Capture();
  Frames(60);
  EXPECT_TRUE(first.IsDone() && second.IsDone());
  std::string now;
  EXPECT_TRUE(Files::Read(path, now) && now == older);
  ASSERT_TRUE(AvatarPicture::Load());
  EXPECT_EQ(AvatarPicture::Load()->Width(), 23);
  // A file that is there but can't be decoded counts as no picture.
  ASSERT_TRUE(Files::Write(path, "no picture"));
  EXPECT_FALSE(AvatarPicture::Load());
}

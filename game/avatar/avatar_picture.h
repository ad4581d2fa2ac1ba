// AvatarPicture: the player from head to toe on clear ground, as a file that lasts. Whoever shows her before she stands
// at home takes it from here.
#pragma once
#include <memory>

#include "engine/base/task.h"

class Texture;

struct AvatarPicture {
  // As she looks now; a newer one takes the place of those that wait. "AvatarCaptured" tells when it is on the disk.
  static Task<> Capture();
  static std::shared_ptr<const Texture> Load();  // null without one
};

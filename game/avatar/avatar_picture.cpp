/*
 * Draws the player into a PNG in the persistent folder and reads it back as a texture. Capture()
 * waits, draws, reads the pixels back and leaves encoding and writing to the disk writer; Load()
 * goes the other way. Colours are divided by alpha for the file and multiplied again on loading,
 * so the two must change together.
 */
#include "game/avatar/avatar_picture.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/device/disk_writer.h"
#include "engine/device/files.h"
#include "engine/draw/gpu.h"
#include "engine/draw/picture.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/home.h"
#include "game/core/basics/global_event.h"

constexpr PortraitFrame wholeFigure{.middle = 0.9f, .half = 1, .turn = 0, .width = 460, .height = 662};

static std::string Path() { return GameFolders().persistent + "/avatar.png"; }

Task<> AvatarPicture::Capture() {
  static int last = 0;
  const int capture = ++last;
  co_await Seconds(0.4f);  // her hair has fallen into place
  // Of several calls within 0.4 seconds only the newest goes on: the first took 1, the second made
  // last 2, so the first ends here. The player may also have gone during the wait.
  if (capture != last || !Home::Player()) co_return;
  Picture picture = DrawPerson(*Home::Player(), wholeFigure)->Read();
  const bool isClear = std::ranges::all_of(picture.pixels, [](std::uint8_t level) { return level == 0; });
  if (isClear) co_return;  // nothing is drawn in this run: the older one is better
  DivideAlpha(picture);
  DiskWriter::Run([picture = std::move(picture), path = Path()](
                      std::string& error) { return Files::Write(path, EncodePng(picture), &error); },
                  [](const std::string& error) {
                    if (!error.empty()) return LogWarning("The player's picture isn't kept: {0}", error);
                    // Sent only after a successful write, so whoever hears it can load the new
                    // file.
                    GlobalEvent::DispatchEvent("AvatarCaptured");
                  },
                  &last);
}

std::shared_ptr<const Texture> AvatarPicture::Load() {
  std::string file;
  Picture picture;
  if (!Files::Read(Path(), file) || !DecodePng(file, picture)) return nullptr;
  MultiplyAlpha(picture);
  return std::make_shared<Texture>(picture);
}

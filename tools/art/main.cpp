// Draws the game's art and packs it:
//   draw_art CONTENT BUILT_CONTENT CACHE
// reads CONTENT/art and the item icons in BUILT_CONTENT, writes BUILT_CONTENT/sprites. Only what changed is
// drawn again. Whatever can't be drawn is named, and the rest is built all the same.
#include <cstdio>
#include <filesystem>

#include "drawing.h"
#include "files.h"
#include "sources.h"
#include "sprite_file.h"

namespace {
// Changes whenever a sprite or what is said about it does.
std::string Fingerprint(const std::vector<Picture>& pictures) {
  std::string all = ToolStamp();
  for (const Picture& picture : pictures) {
    all += picture.name + ' ' + HashText(picture.svg.empty() ? ReadFile(picture.file) : picture.svg);
    for (const Edges& e : {picture.border, picture.outset}) {
      for (const double edge : {e.left, e.bottom, e.right, e.top}) all += ' ' + std::to_string(edge);
    }
    all += ' ' + std::to_string(picture.scale) + '\n';
  }
  return HashText(all);
}

int Run(const std::string& content, const std::string& built, const std::string& cache) {
  Problems problems;
  const std::vector<Picture> pictures = FindPictures(content, built, problems);

  const std::string folder = built + "/sprites", stamp = cache + "/../sprites.stamp";
  const std::string fingerprint = Fingerprint(pictures);
  const bool built_before =
      std::filesystem::exists(folder + "/sprites.json") && std::filesystem::exists(stamp);
  if (problems.empty() && built_before && ReadFile(stamp) == fingerprint) return 0;

  // From here on the sprites are no longer what it stands for, also when something fails.
  std::filesystem::remove(stamp);
  const std::vector<Pixels> drawn = DrawAll(pictures, cache, problems);
  WriteSprites(pictures, drawn, folder);
  for (const std::string& problem : problems) std::fprintf(stderr, "%s\n", problem.c_str());
  if (!problems.empty()) return 1;
  WriteFile(stamp, fingerprint);
  return 0;
}
}  // namespace

int main(int count, char** arguments) {
  if (count != 4) {
    std::fprintf(stderr, "draw_art CONTENT BUILT_CONTENT CACHE\n");
    return 2;
  }
  try {
    return Run(arguments[1], arguments[2], arguments[3]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}

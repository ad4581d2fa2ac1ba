#include <cstdio>

#include "collection.h"
#include "painted_room.h"

int main(int argc, char** argv) {
  const std::string root = PROJECT_FOLDER, built = root + "/build/content";
  const Collection collection(root + "/content/furniture", root + "/content/style/style.json", built);
  for (int i = 1; i < argc; ++i) {
    const PaintedRoom painted = Paint(collection.Build(argv[i]), {{0, 108, 550}}, .1f, built + "/textures");
    std::printf("%s: %zu triangles\n", argv[i], painted.triangles.size() / 3);
  }
}

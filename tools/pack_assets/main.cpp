// pack_assets RULES CONTENT REMOTE
#include <cstdio>

#include "tools/pack_assets/packing.h"

int main(int count, char** arguments) {
  if (count != 4) {
    std::fprintf(stderr, "pack_assets RULES CONTENT REMOTE\n");
    return 2;
  }
  try {
    PackAssets(arguments[1], arguments[2], arguments[3]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}

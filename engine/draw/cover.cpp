#include "engine/draw/cover.h"

#include <algorithm>
#include <cstring>

Cover FindCover(const void* pixels, int width, int height) {
  constexpr int cell = 48;   // pixels; smaller ones leave out little more
  constexpr int around = 4;  // a pixel beside a colour shows some of it when the picture is drawn smaller
  constexpr std::uint32_t alpha = 0xFF000000;
  Cover cover;
  std::uint32_t least = alpha;
  std::size_t above = 0;  // parts in the row of cells before
  for (int top = 0; top < height; top += cell) {
    const int bottom = std::min(top + cell, height);
    const float y = float(top) / float(height), rowHeight = float(bottom) / float(height) - y;
    const std::size_t first = cover.parts.size();
    bool goesOn = false;
    for (int left = 0; left < width; left += cell) {
      const int right = std::min(left + cell, width);
      const int from = std::max(0, left - around), to = std::min(width, right + around);
      std::uint32_t most = 0;
      for (int row = std::max(0, top - around); row < std::min(height, bottom + around); ++row) {
        const char* const start =
            static_cast<const char*>(pixels) + std::size_t(row) * std::size_t(width) * 4;
        for (int column = from; column < to; ++column) {
          std::uint32_t pixel;
          std::memcpy(&pixel, start + column * 4, 4);
          most |= pixel;
          least &= pixel;
        }
      }
      const float end = float(right) / float(width);
      if (goesOn && (most & alpha)) cover.parts.back().width = end - cover.parts.back().x;
      if (!goesOn && (most & alpha)) {
        const float x = float(left) / float(width);
        cover.parts.push_back({x, y, end - x, rowHeight});
      }
      goesOn = most & alpha;
    }
    // One that is as wide as the one above becomes one with it.
    const std::size_t count = cover.parts.size() - first;
    if (count == 1 && above == 1) {
      Rect& before = cover.parts[first - 1];
      if (before.x == cover.parts.back().x && before.width == cover.parts.back().width) {
        before.height = y + rowHeight - before.y;
        cover.parts.pop_back();
      }
    }
    above = count;
  }
  cover.isOpaque = (least & alpha) == alpha;
  return cover;
}

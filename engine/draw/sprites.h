// The pictures of the interface, packed into pages. The list is read at once, a page when it is first drawn.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/math.h"

struct Insets {
  float left = 0, bottom = 0, right = 0, top = 0;
};

struct Sprite {
  std::string name;
  int page = 0;
  float x = 0, y = 0, width = 0, height = 0;  // on the page, whose top row is the first
  float scale = 1;                            // pixels of the page per authored unit
  Insets border;                              // pixels that keep their size when the sprite is stretched
  Insets outset;                              // authored units that shadows reach beyond the frame

  bool IsSliced() const { return border.left + border.right + border.bottom + border.top > 0; }
  Vector2 Size() const {  // of the frame without its shadow, in authored units
    return {width / scale - outset.left - outset.right, height / scale - outset.bottom - outset.top};
  }
};

namespace Sprites {

constexpr int PageSize = 2048;

void Load(const std::string& folder);  // with sprites.json and its pages
void Unload();
const Sprite* Find(std::string_view name);  // null when there is none; valid until Unload
int PageCount();
const std::uint8_t* PagePixels(int page);  // null when its file is missing or too short

}  // namespace Sprites

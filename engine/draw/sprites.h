// The pictures of the interface. Their list is read at once; each picture is unpacked when it is drawn (atlas.h).
//
// What is fetched by itself, such as the icon of a piece, lies in a file of its own, NAME.sprite: a line with what the list
// says of others, and behind it the packed pixels. Such a sprite is there as soon as its file is.
#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

struct Insets {
  float left = 0, bottom = 0, right = 0, top = 0;
};

struct Sprite {
  std::string name;
  std::size_t start = 0, size = 0;  // of its packed pixels; a size of 0: it has a file of its own
  float width = 0, height = 0;      // in pixels
  float scale = 1;                  // pixels per authored unit
  Insets border;                    // pixels that keep their size when the sprite is stretched
  Insets outset;                    // authored units that shadows reach beyond the frame

  bool IsSliced() const { return border.left + border.right + border.bottom + border.top > 0; }
  Vector2 Size() const {  // of the frame without its shadow, in authored units
    return {width / scale - outset.left - outset.right, height / scale - outset.bottom - outset.top};
  }
};

namespace Sprites {

void Load(const std::string& folder);  // with sprites.json and sprites.pack
// Where a sprite's own file lies, empty when it isn't here. Until somebody knows better: beside the list.
void SetFinder(std::function<std::string(std::string_view name)> finder);
void Unload();
bool AreLoaded();
const Sprite* Find(std::string_view name);                // null when there is none here; valid until Unload
std::vector<std::uint32_t> Unpack(const Sprite& sprite);  // the top row first; empty when it is damaged

}  // namespace Sprites

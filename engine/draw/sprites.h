// The pictures of the interface. Their list is read at once; each picture is unpacked when it is drawn (atlas.h).
//
// Icons of things that are fetched one by one lie in files of their own, NAME.sprite: what the list says of others, in
// a line, and behind it the packed pixels. Those that ship are found like all others.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

struct Insets {
  float left = 0, bottom = 0, right = 0, top = 0;
};

struct Sprite {
  std::string name;
  std::string file;                 // its own; empty: it lies among the others
  std::size_t start = 0, size = 0;  // of its packed pixels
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
void AddFetched(const std::string& folder);  // all in `folder`/sprites/icons: what a bundle has brought
void Unload();
bool AreLoaded();
const Sprite* Find(std::string_view name);                // null when there is none here; valid until Unload
std::vector<std::uint32_t> Unpack(const Sprite& sprite);  // the top row first; empty when it is damaged

}  // namespace Sprites

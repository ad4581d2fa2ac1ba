// One texture with everything flat: the pages of sprites, and the glyphs drawn so far. So a whole screen is
// drawn at once.
#pragma once
#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/draw/font.h"
#include "engine/draw/gpu.h"

struct AtlasGlyph {
  std::uint16_t x = 0, y = 0, width = 0, height = 0;  // in the layer, whose top row is the first
  std::int16_t left = 0, top = 0;                     // of the upper left corner, from the glyph's origin
  std::uint8_t layer = 0;
};

class Atlas {
 public:
  static constexpr int Size = 2048;

  void Open();  // for the loaded sprites
  void BeginFrame();
  const Texture& Content() const { return texture_; }

  int LayerOf(int page);  // brings the page to the GPU when it is first used
  // Sizes are rounded a little, so that nearly equal glyphs are drawn once.
  AtlasGlyph Find(const GlyphLook& look);
  int WhiteLayer() const { return layer_; }  // its upper left 4 x 4 pixels are white

 private:
  void StartLayer(int layer);
  AtlasGlyph Add(const GlyphPicture& picture);

  Texture texture_;
  std::vector<bool> hasPage_;
  std::unordered_map<std::uint64_t, AtlasGlyph> glyphs_;
  int layer_ = 0;  // that new glyphs go to; the other one of two is older
  int x_ = 0, y_ = 0, rowHeight_ = 0;
};

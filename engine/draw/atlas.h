// One texture with everything flat that is shown: sprites, icons and letters. So a whole screen is drawn at once.
//
// Each is unpacked into it when it is first used: memory holds what is shown, however many sprites there are. Large
// ones, of which a few would fill it, get a texture of their own and lose it when nobody shows them any more.
#pragma once
#include <compare>
#include <cstdint>
#include <map>
#include <unordered_map>
#include <vector>

#include "engine/draw/font.h"
#include "engine/draw/gpu.h"

struct Sprite;

struct AtlasPiece {              // a sprite, or a copy of it
  const Texture* own = nullptr;  // where it is, when it stands alone
  int layer = 0;
  float x = 0, y = 0, width = 0, height = 0;
};

struct AtlasGlyph {
  std::uint16_t x = 0, y = 0, width = 0, height = 0;  // in the layer, whose top row is the first
  std::int16_t left = 0, top = 0;                     // of the upper left corner, from the glyph's origin
  std::uint8_t layer = 0;
};

class Atlas {
 public:
  static constexpr int Size = 1280;

  Atlas();
  void BeginFrame();
  bool IsShort() const { return isShort_; }  // something found no room; the next frame makes it
  const Texture& Content();                  // with all that was asked for until now

  // A sprite that is shown `shrink` times smaller than it is gets a copy of a half, a quarter or an eighth: read
  // pixel by pixel, the whole one would flicker.
  AtlasPiece Find(const Sprite& sprite, float shrink = 1);
  AtlasPiece FindMask(const Sprite& sprite);  // never stands alone
  // Sizes are rounded a little, so that nearly equal glyphs are drawn once.
  AtlasGlyph Find(const GlyphLook& look);
  AtlasPiece White() const { return {.layer = current_, .x = 1, .y = 1, .width = 2, .height = 2}; }

 private:
  struct Layer {
    std::vector<std::uint32_t> pixels;  // its rows so far
    int changedFrom = 0, changedTo = 0;
  };
  struct CopyKey {
    const Sprite* sprite;
    int halvings;
    bool isMask;
    auto operator<=>(const CopyKey&) const = default;
  };
  struct Copy {
    AtlasPiece piece;
    Texture own;
    int lastFrame = 0;  // that showed it
  };
  struct Glyph {
    AtlasGlyph glyph;
    int lastFrame = 0;
  };
  void Clear(Layer& layer);
  bool AddLayer();
  float ShownPart(int layer) const;  // how much of a layer the last frame used
  void FreeLargeOnes();
  // Finds room for pixels that have an edge of one around them; false when there is none before the next frame.
  bool Add(const std::vector<std::uint32_t>& pixels, int width, int height, int& x, int& y);
  AtlasPiece Find(const CopyKey& key);
  bool Make(Copy& copy, const CopyKey& key);

  Texture texture_;
  int textureLayers_ = 0;
  std::vector<Layer> layers_{2};
  int current_ = 0;  // the layer that grows
  std::unordered_map<std::uint64_t, Glyph> glyphs_;
  std::map<CopyKey, Copy> copies_;
  int x_ = 0, y_ = 0, rowHeight_ = 0;
  int frame_ = 0;
  bool isShort_ = false;
  bool wasShort_ = false;  // so that the frame began again with an empty layer
};

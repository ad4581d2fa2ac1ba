#include "engine/draw/atlas.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/draw/sprites.h"

static_assert(Atlas::Size == Sprites::PageSize);

void Atlas::Open() {
  hasPage_.assign(Sprites::PageCount(), false);
  texture_ = Texture(Size, Size, Sprites::PageCount() + 2);
  glyphs_.clear();
  StartLayer(Sprites::PageCount());
}

void Atlas::StartLayer(int layer) {
  layer_ = layer;
  constexpr int white = 4;
  x_ = white + 1;
  y_ = rowHeight_ = 0;
  const std::vector<std::uint8_t> pixels(white * white * 4, 255);
  texture_.Write(0, 0, layer, white, white, pixels.data(), white);
}

// Glyphs come and go. When the layer fills up, new ones go to the other layer, whose glyphs are forgotten; what
// is still in use is drawn again there. This is done between frames: a frame's glyphs must stay where they are.
void Atlas::BeginFrame() {
  constexpr int nearlyFull = Size * 3 / 4;
  if (y_ < nearlyFull) return;
  const int other = layer_ == int(hasPage_.size()) ? layer_ + 1 : layer_ - 1;
  std::erase_if(glyphs_, [&](const auto& entry) { return entry.second.layer == other; });
  StartLayer(other);
}

int Atlas::LayerOf(int page) {
  if (page < 0 || page >= int(hasPage_.size())) return layer_;
  if (!hasPage_[page]) {
    hasPage_[page] = true;
    if (const std::uint8_t* pixels = Sprites::PagePixels(page))
      texture_.Write(0, 0, page, Size, Size, pixels, Size);
  }
  return page;
}

AtlasGlyph Atlas::Find(const GlyphLook& look) {
  constexpr float largest = 500;
  const auto steps = [](float value, int perPixel) { return std::uint64_t(std::lround(value * perPixel)); };
  const std::uint64_t size = steps(std::min(look.size, largest), 16), shift = steps(look.shift, 4),
                      outline = std::min<std::uint64_t>(255, steps(look.outline, 16)),
                      blur = std::min<std::uint64_t>(63, steps(look.blur, 1));
  const std::uint64_t key = look.glyph | std::uint64_t(look.face) << 16 | std::uint64_t(look.isSlanted) << 19 |
                            shift << 20 | size << 23 | outline << 37 | blur << 46;
  const auto [entry, isNew] = glyphs_.try_emplace(key);
  if (isNew) {
    entry->second = Add(Fonts::Draw({look.face, look.glyph, size / 16.0f, shift / 4.0f, outline / 16.0f,
                                     float(blur), look.isSlanted}));
  }
  return entry->second;
}

AtlasGlyph Atlas::Add(const GlyphPicture& picture) {
  AtlasGlyph glyph;
  glyph.layer = std::uint8_t(layer_);
  constexpr int gap = 1;  // empty all around, for glyphs that are drawn between pixels
  const int width = picture.width + 2 * gap, height = picture.height + 2 * gap;
  if (!picture.width || width > Size) return glyph;
  if (x_ + width > Size) {
    x_ = 0;
    y_ += rowHeight_;
    rowHeight_ = 0;
  }
  if (y_ + height > Size) return glyph;

  std::vector<std::uint8_t> pixels(std::size_t(width) * height * 4);
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x)
      std::memset(&pixels[((y + gap) * width + x + gap) * 4], picture.coverage[y * picture.width + x], 4);
  texture_.Write(x_, y_, layer_, width, height, pixels.data(), width);

  glyph.x = std::uint16_t(x_ + gap);
  glyph.y = std::uint16_t(y_ + gap);
  glyph.width = std::uint16_t(picture.width);
  glyph.height = std::uint16_t(picture.height);
  glyph.left = std::int16_t(picture.left);
  glyph.top = std::int16_t(picture.top);
  x_ += width;
  rowHeight_ = std::max(rowHeight_, height);
  return glyph;
}

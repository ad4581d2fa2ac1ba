/*
 * Packs glyphs, sprites and masks into the layers of one texture, row by row, and gives large
 * sprites a texture of their own. The Find methods look a thing up by its key, mark it as used in
 * this frame and, when it is new, draw it into the current layer's pixels through Add. Content
 * then sends the changed rows to the texture, so it has to come after the Finds of a frame.
 * BeginFrame comes before them and alone forgets what a layer holds: it picks another layer when
 * the current one is nearly full or something found no room.
 */
#include "engine/draw/atlas.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/draw/sprites.h"

Atlas::Atlas() { Clear(layers_[current_]); }

// Starts the current layer anew with a white block of 4 x 4 pixels in its first corner; packing
// goes on to the right of it. Only these rows exist at first, and Add makes more as it needs them.
// As the place for the next picture is reset too, the layer passed in must be the current one.
void Atlas::Clear(Layer& layer) {
  constexpr int white = 4;
  layer.pixels.assign(std::size_t(Size) * white, 0);
  for (int y = 0; y < white; ++y) std::fill_n(&layer.pixels[std::size_t(y) * Size], white, 0xFFFFFFFF);
  layer.changedFrom = 0;
  layer.changedTo = white;
  x_ = white;
  y_ = 0;
  rowHeight_ = white;
}

float Atlas::ShownPart(int layer) const {
  float area = 0;
  // Counts what was used in this frame or the one before. BeginFrame has just raised the number,
  // so for it that means the last frame.
  for (const auto& [key, glyph] : glyphs_)
    if (glyph.glyph.layer == layer && glyph.lastFrame + 1 >= frame_)
      area += float(glyph.glyph.width) * float(glyph.glyph.height);
  for (const auto& [key, copy] : copies_)
    if (!copy.piece.own && copy.piece.layer == layer && copy.lastFrame + 1 >= frame_)
      area += copy.piece.width * copy.piece.height;
  return area / float(Size * Size);
}

void Atlas::FreeLargeOnes() {
  constexpr int frames = 60;  // what goes may come back at once
  std::erase_if(copies_, [&](const auto& entry) {
    // Something last used in frame 100 is let go in frame 161.
    return entry.second.piece.own && entry.second.lastFrame + frames < frame_;
  });
}

// What is shown comes and goes. When the layer fills up, new things go to the one that was shown least, whose own are
// forgotten; what is still in use is drawn again there. This is done between frames: a frame's things must stay where
// they are.
void Atlas::BeginFrame() {
  constexpr int nearlyFull = Size * 3 / 4;
  constexpr float busy = 0.4f;  // to draw so much again in each frame would cost more than another layer
  ++frame_;
  FreeLargeOnes();
  // A lack of room in the last frame lets Add open a new layer in the middle of this one.
  wasShort_ = std::exchange(isShort_, false);
  if (y_ < nearlyFull && !wasShort_) return;
  int calmest = -1;
  float leastShown = 2;
  for (int layer = 0; layer < int(layers_.size()); ++layer) {
    // The current layer counts as 2, which is not below the start value, so it is never chosen.
    // With a single layer calmest stays -1, but then AddLayer succeeds and the method returns
    // before using it.
    const float shown = layer == current_ ? 2 : ShownPart(layer);
    if (shown >= leastShown) continue;
    calmest = layer;
    leastShown = shown;
  }
  // When even the calmest layer shows more than 0.4 of its area, a new one is added. If no more
  // may be added, the current one goes on, unless it ran short: then the calmest is emptied all
  // the same.
  if (leastShown > busy && (AddLayer() || !wasShort_)) return;
  current_ = calmest;
  // Entries of the layer are forgotten together with its pixels; one left behind would point at
  // whatever is drawn there next.
  std::erase_if(glyphs_, [&](const auto& entry) { return entry.second.glyph.layer == current_; });
  std::erase_if(copies_, [&](const auto& entry) {
    return !entry.second.piece.own && entry.second.piece.layer == current_;
  });
  Clear(layers_[current_]);
}

const Texture& Atlas::Content() {
  // The first frames need one layer, and every layer costs the start. Another one is a new texture.
  const int used =
      int(std::ranges::count_if(layers_, [](const Layer& layer) { return !layer.pixels.empty(); }));
  if (textureLayers_ != used) {
    textureLayers_ = used;
    texture_ = Texture(Size, Size, textureLayers_);
    for (Layer& layer : layers_) {
      layer.changedFrom = 0;
      // Just the rows that exist are sent; the pixels of a layer may be fewer than Size rows.
      layer.changedTo = int(layer.pixels.size() / Size);
    }
  }
  for (int i = 0; i < used; ++i) {
    Layer& layer = layers_[i];
    if (layer.changedFrom >= layer.changedTo) continue;
    texture_.Write(0, layer.changedFrom, i, Size, layer.changedTo - layer.changedFrom,
                   &layer.pixels[std::size_t(layer.changedFrom) * Size], Size);
    // An empty range, from which the min and max in Add start again.
    layer.changedFrom = Size;
    layer.changedTo = 0;
  }
  return texture_;
}

AtlasPiece Atlas::Find(const Sprite& sprite, float shrink) {
  constexpr float smooth = 1.5f;  // up to here the whole one looks well
  constexpr int mostHalvings = 3;
  int halvings = 0;
  // With shrink 4 it goes 4, 2, 1 and gives two halvings, a quarter of the size. More than three
  // are not made, so an eighth is the smallest.
  for (; shrink > smooth && halvings < mostHalvings; shrink /= 2) ++halvings;
  return Find({&sprite, halvings, false});
}

AtlasPiece Atlas::FindMask(const Sprite& sprite) { return Find({&sprite, 0, true}); }

AtlasPiece Atlas::Find(const CopyKey& key) {
  const auto [entry, isNew] = copies_.try_emplace(key);
  entry->second.lastFrame = frame_;
  if (!isNew || Make(entry->second, key)) return entry->second.piece;
  // What could not be made is not remembered, so the next Find tries again.
  copies_.erase(entry);
  return {.layer = current_};
}

// A sprite's pixels, each the mean of `step` x `step`, with an edge where the outermost colours go on.
static std::vector<std::uint32_t> Shrink(const std::vector<std::uint32_t>& whole, int fromWidth,
                                         int fromHeight, int step, int edge) {
  // Places outside the picture give its nearest pixel, which fills both the edge and an incomplete
  // last block.
  const auto from = [&](int x, int y) {
    return &whole[std::size_t(std::clamp(y, 0, fromHeight - 1)) * fromWidth +
                  std::clamp(x, 0, fromWidth - 1)];
  };
  // Rounded up, so no column is lost: 5 pixels at step 2 give 3, and with an edge of 1 the result
  // is 5 wide.
  const int width = (fromWidth + step - 1) / step + 2 * edge,
            height = (fromHeight + step - 1) / step + 2 * edge;
  std::vector<std::uint32_t> pixels(std::size_t(width) * height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      if (step == 1) {
        pixels[std::size_t(y) * width + x] = *from(x - edge, y - edge);
        continue;
      }
      int sum[4] = {};
      for (int down = 0; down < step; ++down)
        for (int across = 0; across < step; ++across) {
          std::uint8_t colour[4];
          std::memcpy(colour, from((x - edge) * step + across, (y - edge) * step + down), 4);
          for (int channel = 0; channel < 4; ++channel) sum[channel] += colour[channel];
        }
      std::uint8_t mean[4];
      for (int channel = 0; channel < 4; ++channel)
        mean[channel] = std::uint8_t(sum[channel] / (step * step));
      std::memcpy(&pixels[std::size_t(y) * width + x], mean, 4);
    }
  return pixels;
}

// Fills the copy for a key, either with its own texture or with a place in the current layer. It
// fails without a GPU, without pixels, or when the layer has no room.
bool Atlas::Make(Copy& copy, const CopyKey& key) {
  constexpr int large = 512 * 512;
  const Sprite& sprite = *key.sprite;
  const std::vector<std::uint32_t> whole =
      Gpu::IsOn() ? Sprites::Unpack(sprite) : std::vector<std::uint32_t>();
  if (whole.empty()) return false;
  const int step = 1 << key.halvings, fromWidth = int(sprite.width), fromHeight = int(sprite.height);
  const int width = (fromWidth + step - 1) / step, height = (fromHeight + step - 1) / step;
  // The size keeps its fraction: 5 pixels at step 2 are 2.5 wide, though 3 are stored, so the last
  // block isn't shown wider than it is.
  copy.piece = {.width = sprite.width / float(step), .height = sprite.height / float(step)};
  // Measured after shrinking: 512 x 512 gets its own texture, 512 x 511 goes into the atlas. Masks
  // go into the atlas at any size.
  if (!key.isMask && width * height >= large) {
    const std::vector<std::uint32_t> pixels =
        step == 1 ? whole : Shrink(whole, fromWidth, fromHeight, step, 0);
    copy.own = Texture(width, height);
    copy.own.Write(0, 0, 0, width, height, pixels.data(), width);
    copy.own.SetCover(FindCover(pixels.data(), width, height));
    // The piece points into the copy itself, so the copy must stay where it is while the piece is
    // in use.
    copy.piece.own = &copy.own;
    return true;
  }
  constexpr int edge = 1;
  int x, y;
  if (!Add(Shrink(whole, fromWidth, fromHeight, step, edge), width + 2 * edge, height + 2 * edge, x, y))
    return false;
  copy.piece.layer = current_;
  // The place skips the edge, which is there so that smoothing at the border meets the sprite's
  // own colours and not its neighbour's.
  copy.piece.x = float(x + edge);
  copy.piece.y = float(y + edge);
  return true;
}

AtlasGlyph Atlas::Find(const GlyphLook& look) {
  constexpr float largest = 500;
  const auto steps = [](float value, int perPixel) {
    return std::uint64_t(std::lround(value * float(perPixel)));
  };
  // Values are rounded to steps so that nearly equal looks share one picture: sizes 24 and 24.03
  // both become 384 sixteenths.
  const std::uint64_t size = steps(std::min(look.size, largest), 16), shift = steps(look.shift, 4),
                      outline = std::min<std::uint64_t>(511, steps(look.outline, 16)),
                      blur = std::min<std::uint64_t>(63, steps(look.blur, 1));
  // Packed without overlap: glyph in bits 0 to 15, face 16 to 18, slant 19, shift 20 to 22, size
  // 23 to 36, outline 37 to 45, blur from 46. The largest size, 500, gives 8000 and fits its 14
  // bits. Face and shift are not limited here: a face must be below 8 and a rounded shift below 8
  // quarters, or they run into their neighbours.
  const std::uint64_t key = look.glyph | std::uint64_t(look.face) << 16 |
                            std::uint64_t(look.isSlanted) << 19 | shift << 20 | size << 23 | outline << 37 |
                            blur << 46;
  const auto [entry, isNew] = glyphs_.try_emplace(key);
  AtlasGlyph& glyph = entry->second.glyph;
  entry->second.lastFrame = frame_;
  if (!isNew || !Gpu::IsOn()) return glyph;

  // Drawn from the rounded values, so the picture doesn't depend on which of several similar looks
  // came first.
  const GlyphPicture picture = Fonts::Draw({look.face, look.glyph, float(size) / 16, float(shift) / 4,
                                            float(outline) / 16, float(blur), look.isSlanted});
  constexpr int edge = 1;  // empty, for glyphs that are drawn between pixels
  const int width = picture.width + 2 * edge, height = picture.height + 2 * edge;
  std::vector<std::uint32_t> pixels(std::size_t(width) * height);
  // The coverage goes into all four bytes of a pixel: 0x80 becomes 0x80808080.
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x)
      pixels[std::size_t(y + edge) * width + x + edge] =
          picture.coverage[y * picture.width + x] * 0x01010101u;
  int x, y;
  // A glyph without a picture takes no room, but its entry stays, so it isn't drawn again at each
  // use.
  if (!picture.width) return glyph;
  if (!Add(pixels, width, height, x, y)) {  // the next frame makes room
    glyphs_.erase(entry);
    return {};
  }
  return glyph = {std::uint16_t(x + edge),       std::uint16_t(y + edge),    std::uint16_t(picture.width),
                  std::uint16_t(picture.height), std::int16_t(picture.left), std::int16_t(picture.top),
                  std::uint8_t(current_)};
}

// A screen may show more than one layer holds, such as two large pictures that don't fit beside each other.
bool Atlas::AddLayer() {
  constexpr std::size_t most = 6;
  if (layers_.size() >= most) return false;
  current_ = int(layers_.size());
  Clear(layers_.emplace_back());
  return true;
}

// Places a picture to the right of the last one, or in a new row below the tallest of the present
// row. From the fresh state, 20 x 30 lands at (4, 0); the next one starts at x = 24 and the row is
// 30 high.
bool Atlas::Add(const std::vector<std::uint32_t>& pixels, int width, int height, int& x, int& y) {
  if (x_ + width > Size) {
    x_ = 0;
    y_ += rowHeight_;
    rowHeight_ = 0;
  }
  // A picture wider than a layer fits nowhere, so no layer is opened for it. Otherwise one is
  // opened here only if the last frame ran short too; a first lack is left to BeginFrame.
  if (width > Size || (y_ + height > Size && !(wasShort_ && AddLayer()))) {
    isShort_ = true;
    return false;
  }
  // Taken after the check above, since AddLayer changes which layer is current and where the next
  // picture goes.
  Layer& layer = layers_[current_];
  const std::size_t needed = std::size_t(y_ + height) * Size;
  if (layer.pixels.size() < needed) layer.pixels.resize(needed);
  for (int row = 0; row < height; ++row)
    std::copy_n(&pixels[std::size_t(row) * width], width, &layer.pixels[std::size_t(y_ + row) * Size + x_]);
  layer.changedFrom = std::min(layer.changedFrom, y_);
  layer.changedTo = std::max(layer.changedTo, y_ + height);
  x = x_;
  y = y_;
  x_ += width;
  rowHeight_ = std::max(rowHeight_, height);
  return true;
}

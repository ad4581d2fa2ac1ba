/*
 * Turns images, pictures, plain rectangles and free triangles into one list of vertices and
 * indices, and splits it into commands where the texture or the masks change or a blur comes
 * between. A shape starts in the units of the current place, is cut there by the fill of an image,
 * goes through OnScreen to pixels, is cut again by the clips in AddPolygon, and ends as triangles
 * in AddCorners. Begin has to come first, since it sets the atlas that the other calls ask for
 * pieces. Clips and masks take the place that holds when they are pushed, so a later SetPlace does
 * not move them.
 */
#include "engine/draw/batch_2d.h"

#include <algorithm>
#include <cmath>

// Clips and masks that were never popped are dropped here too, so they cannot reach into the next
// frame. The vectors are cleared, not replaced, and keep their memory.
void Batch2D::Begin(Atlas& atlas, int width, int height) {
  atlas_ = &atlas;
  width_ = width;
  height_ = height;
  vertices_.clear();
  indices_.clear();
  commands_.clear();
  clips_.Clear();
  fill_.clear();
  masks_.clear();
  usedMasks_.clear();
  command_ = {};
  SetPlace({});
}

// After true, the caller has to repeat its calls from the start, SetPlace, clips and masks
// included. After false, what was collected stands and can be drawn.
bool Batch2D::BeginAgain() {
  if (!atlas_->IsShort()) return false;
  atlas_->BeginFrame();
  Begin(*atlas_, width_, height_);
  return true;
}

void Batch2D::SetPlace(const Matrix4& localToScreen) {
  place_ = localToScreen;
  // The matrix lies column by column: m[0], m[1] is where a unit to the right goes, m[4], m[5] a
  // unit upward, and m[12], m[13] the origin. The lengths of the first two are pixels for a unit.
  const float* m = place_.m;
  const float across = std::sqrt(m[0] * m[0] + m[1] * m[1]), upward = std::sqrt(m[4] * m[4] + m[5] * m[5]);
  scale_ = std::max(across, upward);
  // The tolerance grows with the scale: at 2 pixels for a unit, deviations below 0.0002 still
  // count as upright. A mirrored or unevenly scaled place does not.
  const float small = scale_ * 1e-4f;
  isUpright_ = std::abs(m[1]) < small && std::abs(m[4]) < small && m[0] > 0 && std::abs(m[0] - m[5]) < small;
}

Corner Batch2D::OnScreen(float x, float y, float u, float v) const {
  const float* m = place_.m;
  return {m[0] * x + m[4] * y + m[12], m[1] * x + m[5] * y + m[13], u, v};
}

// ---- From shapes to triangles

void Batch2D::AddCorners(const Corner* corners, int count, const Source& source) {
  const auto first = std::uint32_t(vertices_.size());
  // Texture places are stored as 16 bit fractions of the whole texture: u = 320 in a width of 1280
  // becomes 16384 of 65535. The clamp keeps rounding at the far edge from wrapping around to 0.
  const float across = 65535.0f / float(source.width), down = 65535.0f / float(source.height);
  const auto fraction = [](float value) { return std::uint16_t(std::clamp(value + 0.5f, 0.0f, 65535.0f)); };
  for (int i = 0; i < count; ++i) {
    const Corner& corner = corners[i];
    std::uint32_t color = source.color;
    // The corner's alpha is that of a soft clip edge; it scales only the top byte, where the
    // packed colour keeps its alpha.
    if (corner.alpha < 1) {
      const auto alpha = std::uint32_t(float(color >> 24) * corner.alpha + 0.5f);
      color = (color & 0xFFFFFF) | alpha << 24;
    }
    vertices_.push_back({corner.x, corner.y, fraction(corner.u * across), fraction(corner.v * down), color,
                         std::uint8_t(source.layer), source.effects});
  }
  // A fan around the first corner: four corners give 0, 1, 2 and 0, 2, 3. This covers the shape
  // exactly only if it is convex, which is why fills come as convex parts.
  for (int i = 2; i < count; ++i)
    for (const std::uint32_t corner : {0, i - 1, i}) indices_.push_back(first + corner);
}

void Batch2D::AddPolygon(const Polygon& polygon, const Source& source) {  // in pixels
  if (polygon.count < 3) return;
  float left = INFINITY, right = -INFINITY, bottom = INFINITY, top = -INFINITY;
  for (int i = 0; i < polygon.count; ++i) {
    left = std::min(left, polygon.corners[i].x);
    right = std::max(right, polygon.corners[i].x);
    bottom = std::min(bottom, polygon.corners[i].y);
    top = std::max(top, polygon.corners[i].y);
  }
  if (right <= 0 || top <= 0 || left >= float(width_) || bottom >= float(height_)) return;
  const Rect bounds{left, bottom, right - left, top - bottom};
  if (clips_.Hides(bounds)) return;
  // What no clip edge touches goes through uncut, which spares most of the work for shapes well
  // inside.
  if (clips_.ShowsWhole(bounds)) {
    AddCorners(polygon.corners, polygon.count, source);
    return;
  }
  CutByEdges(polygon, clips_.Edges(), 0,
             [&](const Polygon& part) { AddCorners(part.corners, part.count, source); });
}

void Batch2D::AddQuad(const Rect& place, const Rect& part, const Source& source) {
  if (place.width <= 0 || place.height <= 0) return;
  const float u = part.x + part.width, v = part.y + part.height;
  // Rows of a texture run downward and places upward, so the lower corners get the larger v.
  if (fill_.empty()) {
    Polygon quad;
    quad.Add(OnScreen(place.x, place.y, part.x, v));
    quad.Add(OnScreen(place.Right(), place.y, u, v));
    quad.Add(OnScreen(place.Right(), place.Top(), u, part.y));
    quad.Add(OnScreen(place.x, place.Top(), part.x, part.y));
    AddPolygon(quad, source);
    return;
  }
  Polygon quad;
  quad.Add({place.x, place.y, part.x, v});
  quad.Add({place.Right(), place.y, u, v});
  quad.Add({place.Right(), place.Top(), u, part.y});
  quad.Add({place.x, place.Top(), part.x, part.y});
  // The edges of a fill are in units, so the quad is cut before it goes to the screen. Each entry
  // gives its own polygon, and together they make up the shown part.
  for (const std::vector<Edge>& edges : fill_)
    CutByEdges(quad, edges, 0, [&](Polygon shown) {
      for (Corner& corner : shown.corners) corner = OnScreen(corner.x, corner.y, corner.u, corner.v);
      AddPolygon(shown, source);
    });
}

// A texture of its own, or the atlas. Turned parts would not fit together without cracks.
void Batch2D::AddTexture(const Rect& place, const Rect& part, const Source& source) {
  // Reads the texture of the running command, so UseTexture, or From, has to be called before
  // this.
  const std::vector<Rect>* parts = command_.texture ? &command_.texture->Cover().parts : nullptr;
  if (!parts || parts->empty() || !isUpright_) return AddQuad(place, part, source);
  const float across = float(source.width), down = float(source.height);
  for (const Rect& cover : *parts) {
    // The covered parts are fractions of the texture, and only their overlap with `part` is drawn.
    // If a part covers the middle half of the height, 0.25 to 0.75, a place from 0 to 100 gets a
    // quad from 25 to 75. An empty overlap is dropped by AddQuad.
    const Rect shown =
        Intersection({cover.x * across, cover.y * down, cover.width * across, cover.height * down}, part);
    const float x = (shown.x - part.x) / part.width, top = (shown.y - part.y) / part.height;
    const float width = shown.width / part.width, height = shown.height / part.height;
    AddQuad({place.x + x * place.width, place.Top() - (top + height) * place.height, width * place.width,
             height * place.height},
            shown, source);
  }
}

// ---- Sprites

// A circle's part is cut as one or two convex wedges around the middle.
void Batch2D::SetFill(const Rect& place, const ImageLook& look) {
  const float amount = Clamp01(look.amount);
  fill_.clear();
  if (look.fill == ImageFill::Whole || amount >= 1) return;
  switch (look.fill) {
    case ImageFill::Right:
      // An edge {x, y, d} keeps the points whose x * X + y * Y is at least d. With a place from 0
      // to 300 and an amount of 0.25 this is -X >= -75, so X up to 75 shows.
      fill_ = {{{-1, 0, -(place.x + place.width * amount)}}};
      return;
    case ImageFill::Left:
      fill_ = {{{1, 0, place.Right() - place.width * amount}}};
      return;
    case ImageFill::Up:
      fill_ = {{{0, -1, -(place.y + place.height * amount)}}};
      return;
    case ImageFill::Down:
      fill_ = {{{0, 1, place.Top() - place.height * amount}}};
      return;
    default:
      break;
  }
  const Vector2 middle = place.Center();
  const float turn = look.fill == ImageFill::Clockwise ? 1 : -1;
  // At that part of a turn, through the middle; shows what lies further round, or before.
  const auto edge = [&](float part, float side) {
    // Clockwise, part 0 with side 1 keeps the right of the middle, and part 0.25 with side -1 what
    // lies above it: together the upper right quarter. The other direction mirrors x.
    const float angle = part * 360 * DegreesToRadians;
    const float x = std::cos(angle) * turn * side, y = -std::sin(angle) * side;
    return Edge{x, y, x * middle.x + y * middle.y};
  };
  // Two edges together can bound at most half a turn, so the rest gets a wedge of its own. At 0.75
  // these are the right half and the lower left quarter.
  fill_.push_back({edge(0, 1), edge(std::min(amount, 0.5f), -1)});
  if (amount > 0.5f) fill_.push_back({edge(0.5f, 1), edge(amount, -1)});
}

void Batch2D::AddSliced(const Rect& place, const Sprite& sprite, const AtlasPiece& piece,
                        const Source& source) {
  const Insets& border = sprite.border;
  // Borders shrink when both do not fit. With 40 + 40 pixels at 2 pixels for a unit in a place 30
  // units wide, the factor is 0.75 and each border gets 15 units. The 0.01 avoids dividing by zero
  // without borders.
  const float fitX = std::min(1.0f, place.width * sprite.scale / std::max(0.01f, border.left + border.right));
  const float fitY =
      std::min(1.0f, place.height * sprite.scale / std::max(0.01f, border.bottom + border.top));
  // The atlas may hold a smaller copy of the sprite; `reduced` brings the borders, given in pixels
  // of the full sprite, to the size of that copy.
  const float toX = fitX / sprite.scale, toY = fitY / sprite.scale, reduced = piece.width / sprite.width;
  const float right = piece.x + piece.width, bottom = piece.y + piece.height;
  const float x[4] = {place.x, place.x + border.left * toX, place.Right() - border.right * toX,
                      place.Right()};
  const float y[4] = {place.Top(), place.Top() - border.top * toY, place.y + border.bottom * toY, place.y};
  const float u[4] = {piece.x, piece.x + border.left * reduced, right - border.right * reduced, right};
  const float v[4] = {piece.y, piece.y + border.top * reduced, bottom - border.bottom * reduced, bottom};
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column)
      AddQuad({x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]},
              {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]}, source);
}

void Batch2D::AddTiled(const Rect& place, const Sprite& sprite, const AtlasPiece& piece,
                       const Source& source) {
  const float width = sprite.width / sprite.scale, height = sprite.height / sprite.scale;
  // A step of zero or less would keep the loops below from ending.
  if (width <= 0 || height <= 0) return;
  for (float y = place.Top(); y > place.y; y -= height)
    for (float x = place.x; x < place.Right(); x += width) {
      // Tiles start at the upper left, and the last ones are cut along with their part of the
      // sprite: with tiles of 50 in a width of 120, the third is 20 wide and reads 0.4 of the
      // piece.
      const float w = std::min(width, place.Right() - x), h = std::min(height, y - place.y);
      AddQuad({x, y - h, w, h}, {piece.x, piece.y, w / width * piece.width, h / height * piece.height},
              source);
    }
}

Batch2D::Source Batch2D::From(const AtlasPiece& piece, Color color, std::uint8_t effects) {
  // This may end the running command, so it has to happen before the first vertex of the new shape
  // is added.
  UseTexture(piece.own);
  return {.layer = piece.layer,
          .width = piece.own ? piece.own->Width() : Atlas::Size,
          .height = piece.own ? piece.own->Height() : Atlas::Size,
          .color = PackColor(color),
          .effects = effects};
}

void Batch2D::Image(const Rect& place, const Sprite& sprite, Color color, const ImageLook& look) {
  const Vector2 size = sprite.Size();
  const bool isSliced = sprite.IsSliced() && !look.isStretched && !look.isTiled;
  // The place is meant without the outset, which grows along with a stretched image: at twice the
  // width, an outset of 10 becomes 20. A sliced one keeps it.
  const float growX = isSliced || size.x <= 0 ? 1 : place.width / size.x;
  const float growY = isSliced || size.y <= 0 ? 1 : place.height / size.y;
  const Insets& outset = sprite.outset;
  const Rect whole{place.x - outset.left * growX, place.y - outset.bottom * growY,
                   place.width + (outset.left + outset.right) * growX,
                   place.height + (outset.bottom + outset.top) * growY};
  const bool keepsSize = isSliced || look.isTiled;
  // Screen pixels for a unit of the sprite at its own size. The larger growth counts, so the less
  // shrunk direction stays sharp. A sprite of 2 pixels for a unit, drawn at half size and scale 1,
  // is asked for at a shrink of 4.
  const float pixels = std::max(1e-4f, (keepsSize ? 1 : std::max(growX, growY)) * scale_);
  const AtlasPiece piece = atlas_->Find(sprite, sprite.scale / pixels);
  if (Gpu::IsOn() && piece.width <= 0) return;  // no room in this frame
  const Source source = From(piece, color, look.effects);
  SetFill(place, look);
  if (look.isTiled)
    AddTiled(whole, sprite, piece, source);
  else if (isSliced)
    AddSliced(whole, sprite, piece, source);
  else
    AddTexture(whole, {piece.x, piece.y, piece.width, piece.height}, source);
  // AddQuad obeys whatever is left here, so a later Fill or Picture would be cut too.
  fill_.clear();
}

void Batch2D::Fill(const Rect& place, Color color) {
  const AtlasPiece white = atlas_->White();
  AddQuad(place, {white.x, white.y, white.width, white.height}, From(white, color));
}

void Batch2D::Picture(const Rect& place, const Texture& texture, Color color, const Rect& part,
                      std::uint8_t effects) {
  UseTexture(&texture);
  // Width and height stay 1, so the fractions of `part` serve as texture places directly.
  const Source source{.color = PackColor(color), .effects = effects};
  if (texture.IsUpward())
    AddQuad(place, {part.x, part.Top(), part.width, -part.height}, source);
  else
    AddTexture(place, {part.x, 1 - part.Top(), part.width, part.height}, source);
}

// The colour at a place of a triangle, from those of its corners.
static Color ColorAt(float x, float y, const Polygon& triangle, const Color (&colors)[3]) {
  const Corner &a = triangle.corners[0], &b = triangle.corners[1], &c = triangle.corners[2];
  // Twice the area, with a sign that cancels out in the divisions, so either winding works. For
  // corners (0, 0), (10, 0), (0, 10) the point (5, 0) gets toB = 0.5 and toC = 0, an even mix of
  // the first two colours.
  const float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
  if (area == 0) return colors[0];
  const float toB = ((x - a.x) * (c.y - a.y) - (c.x - a.x) * (y - a.y)) / area;
  const float toC = ((b.x - a.x) * (y - a.y) - (x - a.x) * (b.y - a.y)) / area;
  const auto mix = [&](float Color::*part) {
    return colors[0].*part * (1 - toB - toC) + colors[1].*part * toB + colors[2].*part * toC;
  };
  return {mix(&Color::r), mix(&Color::g), mix(&Color::b), mix(&Color::a)};
}

void Batch2D::Triangles(std::span<const FreeVertex> vertices, std::span<const std::uint16_t> indices,
                        const Sprite* sprite) {
  const AtlasPiece piece = sprite ? atlas_->Find(*sprite) : atlas_->White();
  const Source source = From(piece, {});
  // An incomplete triple at the end is ignored. The indices themselves are not checked against the
  // vertices.
  for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
    Polygon triangle;
    Color colors[3];
    for (int corner = 0; corner < 3; ++corner) {
      const FreeVertex& vertex = vertices[indices[i + corner]];
      triangle.Add(OnScreen(vertex.place.x, vertex.place.y, piece.x + vertex.onSprite.x * piece.width,
                            piece.y + (1 - vertex.onSprite.y) * piece.height));
      colors[corner] = vertex.color;
    }
    const std::size_t first = vertices_.size();
    AddPolygon(triangle, source);
    // The cutting carries no colours along, so they are worked out again from where each new
    // vertex lies; both it and the triangle are in pixels here.
    for (std::size_t k = first; k < vertices_.size(); ++k) {  // clipping may have made other corners
      Color color = ColorAt(vertices_[k].x, vertices_[k].y, triangle, colors);
      color.a *= float(vertices_[k].color >> 24) / 255;  // of a soft edge
      vertices_[k].color = PackColor(color);
    }
  }
}

// ---- Clips, masks, blur

void Batch2D::PushClip(const Rect& place, const Insets& softness) {
  Vector2 corners[4];
  const Vector2 local[4] = {
      {place.x, place.y}, {place.Right(), place.y}, {place.Right(), place.Top()}, {place.x, place.Top()}};
  for (int i = 0; i < 4; ++i) {
    const Corner corner = OnScreen(local[i].x, local[i].y, 0, 0);
    corners[i] = {corner.x, corner.y};
  }
  // Clips cut the shapes themselves, so unlike masks they need no new command.
  clips_.Push(corners, {softness.left * scale_, softness.bottom * scale_, softness.right * scale_,
                        softness.top * scale_});
}

void Batch2D::PopClip() { clips_.Pop(); }

void Batch2D::PushMask(const Rect& place, const Sprite& sprite) {
  // A command takes its masks when it ends, so what was collected before must be closed under the
  // old ones.
  EndCommand();
  Matrix4 toMask = place_;  // only the flat part counts
  // Depth is cut off from x and y, so a place that is flat in depth can still be inverted.
  toMask.m[2] = toMask.m[6] = toMask.m[8] = toMask.m[9] = toMask.m[14] = 0;
  toMask.m[10] = 1;
  toMask = toMask.Inverse();
  const float* m = toMask.m;
  const AtlasPiece piece = atlas_->FindMask(sprite);
  const Insets &border = sprite.border, &outset = sprite.outset;
  const Rect whole{place.x - outset.left, place.y - outset.bottom, place.width + outset.left + outset.right,
                   place.height + outset.bottom + outset.top};
  const float fitX = std::min(1.0f, whole.width * sprite.scale / std::max(0.01f, border.left + border.right));
  const float fitY =
      std::min(1.0f, whole.height * sprite.scale / std::max(0.01f, border.bottom + border.top));
  // The rows take a pixel to units from the mask's lower left corner. At scale 2, moved by 100,
  // pixel 140 gives 0.5 * 140 - 50 = 20. Dividing by the fit makes shrunk borders read more sprite
  // pixels for each unit.
  masks_.push_back({.rows = {{m[0], m[4], m[12] - whole.x, 0}, {m[1], m[5], m[13] - whole.y, 0}},
                    .size = {whole.width, whole.height, sprite.scale / fitX, sprite.scale / fitY},
                    .border = {border.left, border.bottom, border.right, border.top},
                    .sprite = {piece.x, piece.y, piece.width, piece.height},
                    .layer = piece.layer});
}

void Batch2D::PopMask() {
  // Has to come before the pop, or the last shapes would lose their mask.
  EndCommand();
  if (!masks_.empty()) masks_.pop_back();
}

void Batch2D::BlurBehind(float radius) {
  EndCommand();
  commands_.push_back({.blur = radius * scale_});
}

void Batch2D::UseTexture(const Texture* texture) {
  if (command_.texture != texture) EndCommand();
  command_.texture = texture;
}

void Batch2D::EndCommand() {
  command_.count = int(indices_.size()) - command_.first;
  if (command_.count > 0) {
    command_.firstMask = int(usedMasks_.size());
    // Beyond the limit the innermost masks count: of six, the last four are copied. The copy is
    // needed because masks_ changes before End draws.
    command_.maskCount = std::min<int>(mostMasks, int(masks_.size()));
    usedMasks_.insert(usedMasks_.end(), masks_.end() - command_.maskCount, masks_.end());
    // Blending can be left out only if each vertex has full alpha, which a soft clip edge takes
    // away, and no effect. Commands of the atlas always blend.
    command_.isOpaque =
        command_.texture && command_.texture->Cover().isOpaque && masks_.empty() &&
        std::all_of(indices_.begin() + command_.first, indices_.end(), [this](std::uint32_t corner) {
          return vertices_[corner].color >> 24 == 255 && vertices_[corner].effect == 0;
        });
    commands_.push_back(command_);
  }
  // The next command starts with the atlas again, so whatever adds shapes has to name its texture
  // first.
  command_ = {.first = int(indices_.size())};
}

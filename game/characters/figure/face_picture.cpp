/*
 * Paints a face in two steps. ComposeFace mixes the stored planes with a person's colours and lays
 * lids and cheeks over them; AddEyeMakeup then blends a drawing over both eyes of that picture.
 * Colours are held as 0 to 1 and points as 0 to 255, multiplied by alpha throughout.
 */
#include "game/characters/figure/face_picture.h"

#include <algorithm>
#include <array>
#include <cmath>

// A colour laid over another one, both multiplied by alpha.
static void LayOver(float (&paint)[4], Color colour, float form) {
  // The fourth channel is 1, so alpha grows towards 255 with the cover. A paint of 200 under a
  // colour of .5 at cover .5 becomes 100 + 63.75.
  const float cover = colour.a * form, channels[] = {colour.r, colour.g, colour.b, 1};
  for (int i = 0; i < 4; ++i) paint[i] = paint[i] * (1 - cover) + channels[i] * 255 * cover;
}

Picture ComposeFace(const Picture& planes, const FaceColours& colours) {
  Picture face(faceSize, faceSize);
  if (planes.width != faceSize || planes.height != 3 * faceSize) return face;
  const Color own[] = {colours.skin, colours.hair, colours.eyes, colours.lips};
  const std::size_t square = std::size_t(faceSize) * faceSize * 4;
  for (std::size_t i = 0; i < square; i += 4) {
    // The three squares lie one below the other, so the same point is `square` bytes further on in
    // each.
    const std::uint8_t *base = &planes.pixels[i], *share = base + square, *form = share + square;
    float paint[4] = {float(base[0]), float(base[1]), float(base[2]), float(base[3])};
    for (int k = 0; k < 4; ++k) {
      // A base of 20 with a skin red of .8 and a share of 150 gives 20 + 120 = 140. Alpha comes
      // from the base alone.
      paint[0] += own[k].r * float(share[k]);
      paint[1] += own[k].g * float(share[k]);
      paint[2] += own[k].b * float(share[k]);
    }
    if (form[0]) LayOver(paint, colours.lids, float(form[0]) / 255);
    if (form[1]) LayOver(paint, colours.cheeks, float(form[1]) / 255);
    for (int k = 0; k < 4; ++k)
      face.pixels[i + std::size_t(k)] = std::uint8_t(std::clamp(paint[k] + 0.5f, 0.f, 255.f));
  }
  return face;
}

// Between four points of a picture, in points; clear outside of it.
static std::array<float, 4> PointAt(const Picture& picture, float x, float y) {
  std::array<float, 4> point{};
  const int left = int(std::floor(x)), top = int(std::floor(y));
  if (left < 0 || top < 0 || left + 1 >= picture.width || top + 1 >= picture.height) return point;
  for (const auto& [i, k] : {std::pair{0, 0}, {1, 0}, {0, 1}, {1, 1}}) {
    // For x = 2.25 the left column weighs .75 and the right one .25, and likewise for the rows.
    const float share = std::abs(1 - float(i) - x + float(left)) * std::abs(1 - float(k) - y + float(top));
    const std::uint8_t* from = picture.At(left + i, top + k);
    for (std::size_t c = 0; c < 4; ++c) point[c] += share * float(from[c]);
  }
  return point;
}

// Goes back from each point of the face to the point of the drawing it shows, which leaves no gaps
// when the drawing is enlarged. The face must be faceSize square, the drawing square, and eyeWide
// and eyeTall not 0.
void AddEyeMakeup(Picture& face, const Picture& drawing, const EyePlaces& eyes) {
  constexpr float unit = faceSize / 220.0f, left = 190, top = 65;               // of face.svg
  constexpr float drawnLeft = -34, drawnTop = -48, drawnSize = 88, reach = 72;  // of eye_makeup.svg
  const float turn = eyes.eyeTurn * DegreesToRadians, c = std::cos(turn), s = std::sin(turn);
  for (const float side : {-1.0f, 1.0f}) {
    // With the default places her left eye is at (147, 127), the right one at (73, 127). Heights
    // count upwards, but rows downwards, hence the minus.
    const Vector2 middle{300 + side * eyes.eyeX - left, 1325 - eyes.eyeY - top};
    const auto first = [&](float at) { return std::max(0, int((at - reach) * unit)); };
    const auto last = [&](float at) { return std::min(faceSize, int((at + reach) * unit)); };
    for (int y = first(middle.y); y < last(middle.y); ++y) {
      for (int x = first(middle.x); x < last(middle.x); ++x) {
        // `side` mirrors the drawing for the other eye; stretch and turn are undone here and
        // below, in the reverse order.
        const Vector2 from{(float(x) / unit - middle.x) * side / eyes.eyeWide,
                           (float(y) / unit - middle.y) / eyes.eyeTall};
        const float scale = float(drawing.width) / drawnSize;
        const std::array<float, 4> point = PointAt(drawing, (from.x * c + from.y * s - drawnLeft) * scale,
                                                   (from.y * c - from.x * s - drawnTop) * scale);
        std::uint8_t* to = face.At(x, y);
        for (std::size_t k = 0; k < 4; ++k)
          to[k] = std::uint8_t(float(to[k]) * (1 - point[3] / 255) + point[k] + 0.5f);
      }
    }
  }
}

#include "game/characters/figure/face_picture.h"

#include <algorithm>

// A colour laid over another one, both multiplied by alpha.
static void LayOver(float (&paint)[4], Color colour, float form) {
  const float cover = colour.a * form, channels[] = {colour.r, colour.g, colour.b, 1};
  for (int i = 0; i < 4; ++i) paint[i] = paint[i] * (1 - cover) + channels[i] * 255 * cover;
}

Picture ComposeFace(const Picture& planes, const FaceColours& colours) {
  Picture face(faceSize, faceSize);
  if (planes.width != faceSize || planes.height != 3 * faceSize) return face;
  const Color own[] = {colours.skin, colours.hair, colours.eyes, colours.lips};
  const std::size_t square = std::size_t(faceSize) * faceSize * 4;
  for (std::size_t i = 0; i < square; i += 4) {
    const std::uint8_t *base = &planes.pixels[i], *share = base + square, *form = share + square;
    float paint[4] = {float(base[0]), float(base[1]), float(base[2]), float(base[3])};
    for (int k = 0; k < 4; ++k) {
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

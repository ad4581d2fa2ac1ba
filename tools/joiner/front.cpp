/*
 * Turns the flat front of a solid into a picture. FrontOf finds how the cloth lies in the room,
 * FrontLight measures light there on a coarse grid and softens it, and Paint runs over the finer
 * pixels, asking a function for the colour of each. PaintFront gives the finished paint with its
 * print, LightOfFront the light alone. Both take places as shares from 0 to 1, counted from the
 * lower left.
 */
#include "tools/joiner/front.h"

#include <algorithm>

#include "tools/joiner/parallel.h"

constexpr float texel = 2.6f;  // between two measured places, in centimetres

static vec3 CornerAt(const Solid& solid, size_t i) { return solid.corners[solid.triangles[i]].position; }

float AreaOfFront(const Solid& solid) {
  float area = 0;
  for (size_t i = 0; i < solid.frontEnds; i += 3) {
    const vec3 p = CornerAt(solid, i);
    area += glm::length(glm::cross(CornerAt(solid, i + 1) - p, CornerAt(solid, i + 2) - p)) / 2;
  }
  return area;
}

// Needs a front of at least one triangle whose cloth has an area, since the first one is inverted
// below.
Front FrontOf(const Solid& solid) {
  vec2 low(1e9f), high(-1e9f);
  for (uint32_t i = 0; i < solid.frontEnds; ++i) {
    const vec2 p = solid.corners[solid.triangles[i]].cloth;
    low = glm::min(low, p), high = glm::max(high, p);
  }
  // The first triangle tells which way the cloth runs.
  const Corner &a = solid.corners[solid.triangles[0]], &b = solid.corners[solid.triangles[1]],
               &c = solid.corners[solid.triangles[2]];
  // Turns a step on the cloth into shares of the triangle's two edges. With cloth edges (2, 0) and
  // (0, 4), one centimetre across is p / 2 and one up is q / 4.
  const glm::mat2 back = glm::inverse(glm::mat2(b.cloth - a.cloth, c.cloth - a.cloth));
  const vec3 p = b.position - a.position, q = c.position - a.position;
  const vec3 across = p * back[0][0] + q * back[0][1], up = p * back[1][0] + q * back[1][1];
  const vec3 corner = a.position + across * (low.x - a.cloth.x) + up * (low.y - a.cloth.y);
  const vec2 size = high - low, places = size * glm::length(across) / texel;
  return {corner,
          across,
          up,
          a.normal,
          low,
          size,
          glm::clamp(int(places.x), 8, 400),
          glm::clamp(int(places.y), 8, 400)};
}

namespace {

// Light over a front, measured at a grid of places and smooth between them.
class FrontLight {
 public:
  FrontLight(const Front& front, const Lighting& lighting)
      : width_(front.width), height_(front.height), light_(size_t(width_) * size_t(height_)) {
    InParallel(light_.size(), [&](size_t i) {
      const float x = float(int(i) % width_), y = float(int(i) / width_);
      // Neighbours get different turns, so their rays fill each other's gaps once Soften mixes
      // them.
      const float turn = glm::fract(x * .7548f + y * .5698f) * 2 * pi;
      const vec2 share((x + .5f) / float(width_), (y + .5f) / float(height_));
      const vec3 place = front.At(share);
      // A turn of 0 would ask for the slower light of a place alone, hence the .001. Unseen places
      // keep the default light.
      if (lighting.IsSeen(place)) light_[i] = lighting.At(place, front.normal, std::max(turn, .001f));
    });
    for (int pass = 0; pass < 2; ++pass) {  // evens out the chance of the rays
      Soften(1, 0);
      Soften(0, 1);
    }
  }

  Light At(vec2 share) const {
    vec2 p = share * vec2(float(width_), float(height_)) - .5f;
    // Measured places lie at the middles of their cells, hence the half. The upper limit leaves a
    // neighbour to the right and above: with 8 places, share 1 becomes 6.999 and mixes places 6
    // and 7.
    p = glm::clamp(p, vec2(0), vec2(float(width_ - 1), float(height_ - 1)) - .001f);
    const glm::ivec2 i(p);
    const vec2 t = p - vec2(i);
    const Light* row = &light_[size_t(i.y * width_ + i.x)];
    return (row[0] * (1 - t.x) + row[1] * t.x) * (1 - t.y) +
           (row[width_] * (1 - t.x) + row[width_ + 1] * t.x) * t.y;
  }

 private:
  void Soften(int dx, int dy) {
    // The middle and two on either side add up to 1 (.375 + .5 + .125), so softening keeps the
    // brightness.
    static constexpr float share[] = {.375f, .25f, .0625f};
    // The result needs its own memory, because other places still read the old values.
    std::vector<Light> soft(light_.size());
    InParallel(light_.size(), [&](size_t i) {
      const int x = int(i) % width_, y = int(i) / width_;
      Light sum = light_[i] * share[0];
      for (int k : {-2, -1, 1, 2}) {
        const int nx = glm::clamp(x + k * dx, 0, width_ - 1), ny = glm::clamp(y + k * dy, 0, height_ - 1);
        sum = sum + light_[size_t(ny * width_ + nx)] * share[std::abs(k)];
      }
      soft[i] = sum;
    });
    light_ = std::move(soft);
  }

  int width_, height_;
  std::vector<Light> light_;
};

// The cloth at a place of the picture: share of its print, and relief. A texel covers many threads.
vec2 ClothAt(const Picture& recipe, const Front& front, vec2 share, vec2 texelSize, float tile) {
  vec2 sum(0);
  for (int k = 0; k < 16; ++k) {
    // Takes 4 by 4 samples spread over the texel, so that fine threads average out instead of
    // flickering.
    const vec2 within = (vec2(float(k % 4), float(k / 4)) - 1.5f) / 4.f * texelSize;
    const vec2 t = glm::fract((front.low + front.size * (share + within)) / tile);
    const uint8_t* from =
        recipe.At(int(t.x * float(recipe.width)), int((1 - t.y) * float(recipe.height - 1)));
    sum += vec2(from[0], from[2]) / (255 * 16.f);
  }
  return sum;
}

Picture Paint(int width, int height, const std::function<vec3(vec2 share)>& paintAt) {
  Picture picture(width, height);
  InParallel(picture.pixels.size() / 4, [&](size_t i) {
    const int x = int(i) % width, y = int(i) / width;
    const vec3 paint = paintAt((vec2(float(x), float(y)) + .5f) / vec2(float(width), float(height)));
    uint8_t* to = picture.At(x, height - 1 - y);
    const float grain = glm::fract(float(x) * .7548f + float(y) * .5698f);  // no steps in long gradients
    // The grain, 0 to 1, is added before the fraction is cut off: 100.3 becomes 101 in about three
    // of ten pixels and 100 in the others, so the average holds.
    for (int k = 0; k < 3; ++k) to[k] = uint8_t(glm::clamp(paint[k] * 255 + grain, 0.f, 255.f));
    to[3] = 255;
  });
  return picture;
}

}  // namespace

Picture PaintFront(const Front& front, const Lighting& lighting, const Material& material, vec3 eye,
                   const Picture* recipe) {
  const FrontLight light(front, lighting);
  const int finer = recipe ? 4 : 2, width = front.width * finer, height = front.height * finer;
  const vec2 texelSize = 1.f / vec2(float(width), float(height));
  return Paint(width, height, [&](vec2 share) {
    const vec3 position = front.At(share);
    vec3 base = glm::mix(material.colour, material.upper, share.y);
    if (!lighting.IsSeen(position)) return base;
    float relief = 1;
    if (recipe) {
      const vec2 cloth = ClothAt(*recipe, front, share, texelSize, material.tile);
      base = glm::mix(base, material.print, cloth.x);
      // A blue of one half leaves the paint as it is; the ends give .65 and 1.35.
      relief = .65f + .7f * cloth.y;
    }
    return PaintOf(base, light.At(share), {position, front.normal, glm::normalize(eye - position)},
                   material) *
           relief;
  });
}

Picture LightOfFront(const Front& front, const Lighting& lighting, const Material& material, vec3 eye) {
  const FrontLight light(front, lighting);
  return Paint(front.width * 2, front.height * 2, [&](vec2 share) {
    const vec3 base = glm::mix(material.colour, material.upper, share.y), position = front.At(share);
    // Stands for a share of 1, the ground unchanged, in the same scale as below.
    if (!lighting.IsSeen(position)) return vec3(1 / Room::brightest);
    const Place place{position, front.normal, glm::normalize(eye - position)};
    // Divided by `brightest` so that lighter than the ground still fits into a byte. The floor of
    // .02 keeps a black ground from dividing by 0.
    return PaintOf(base, light.At(share), place, material) / glm::max(base, vec3(.02f)) / Room::brightest;
  });
}

// Large flat fronts, as walls and floors are, get a picture of their paint: light every few centimetres, a print
// finer than that.
#pragma once
#include "engine/draw/picture.h"
#include "engine/draw/room_file.h"
#include "tools/joiner/shading.h"

struct Front {
  vec3 corner, across, up, normal;  // `across` and `up` lead one centimetre of cloth on
  vec2 low, size;                   // on the cloth
  int width, height;                // places where light is measured

  vec3 At(vec2 share) const {  // 0 to 1 from the lower left
    return corner + across * (size.x * share.x) + up * (size.y * share.y);
  }
};

Front FrontOf(const Solid& solid);
float AreaOfFront(const Solid& solid);

// With a recipe (red: share of the print; blue: relief) the cloth is painted on, too.
Picture PaintFront(const Front& front, const Lighting& lighting, const Material& material, vec3 eye,
                   const Picture* recipe);

// Only the light, as the paint's share of its ground: the game may change the ground.
Picture LightOfFront(const Front& front, const Lighting& lighting, const Material& material, vec3 eye);

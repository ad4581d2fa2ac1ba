// How much light reaches a place in a room: soft shade, the window's large light and its sun, lamps, neighbours.
#pragma once
#include "tools/joiner/rays.h"

const vec3 toLight = glm::normalize(vec3(-.521f, .501f, .691f));  // as on the clothes

struct Light {
  float open = 1;      // how much of the room is seen from here
  float window = 1;    // how much of the large soft light at the upper left
  float sun = 0;       // how much of the sun through the panes
  vec3 near{0};        // colour of what lies close, and
  float nearness = 0;  // how close it is
  vec3 lamps{0};

  Light operator+(const Light& o) const {
    return {open + o.open, window + o.window,     sun + o.sun,
            near + o.near, nearness + o.nearness, lamps + o.lamps};
  }
  Light operator*(float s) const {
    return {open * s, window * s, sun * s, near * s, nearness * s, lamps * s};
  }
};

class Lighting {
 public:
  explicit Lighting(const Interior& room);
  // Whether a picture of the room, if it is made for one, may show a place or anything of a thing. The rest needs no
  // light, though it stands in its way.
  bool IsSeen(vec3 position) const;
  bool IsSeen(const Solid& solid) const;
  // `turn` turns the rays. It differs from place to place in pictures, whose neighbours then share their rays, so
  // that fewer do; 0 for a place alone.
  Light At(vec3 position, vec3 normal, float turn = 0) const;

 private:
  float Sun(vec3 from, vec3 normal, float turn) const;
  vec3 Lamps(vec3 from, vec3 normal) const;

  vec2 InPicture(vec3 position) const;

  const Interior& room_;
  RoomRays rays_;
  vec3 eye_{0, 0, 1e9f};
  vec2 low_{-1e9f}, high_{1e9f};  // of the picture, where it crosses z = 0
};

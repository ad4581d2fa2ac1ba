#include "shaders.h"

const char* const bendShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 texturePlace;
layout(location = 3) in uvec4 bone;
layout(location = 4) in vec4 weight;
layout(location = 5) in float open;
layout(location = 6) in float streak;
uniform vec4 bones[52];  // dual quaternions
uniform mat4 place, camera, light;
centroid out vec3 vNormal, vLight;
centroid out vec2 vTexture, vShade;

vec3 turned(vec4 q, vec3 v) { return v + 2. * cross(q.xyz, cross(q.xyz, v) + q.w * v); }

void main() {
  vec4 real = vec4(0), dual = vec4(0), first = bones[bone.x * 2u];
  for (int i = 0; i < 4; ++i) {
    uint at = bone[i] * 2u;
    float share = weight[i] * (dot(first, bones[at]) < 0. ? -1. : 1.);
    real += bones[at] * share;
    dual += bones[at + 1u] * share;
  }
  float size = 1. / length(real);
  real *= size;
  dual *= size;
  vec3 moved = turned(real, position) + 2. * (real.w * dual.xyz - dual.w * real.xyz + cross(real.xyz, dual.xyz));
  vec4 world = place * vec4(moved, 1);
  vNormal = mat3(place) * turned(real, normal);
  vTexture = texturePlace;
  vShade = vec2(open, streak);
  vLight = (light * world).xyz * .5 + .5;
  gl_Position = camera * world;
})";

const char* const paintShader = R"(
centroid in vec3 vNormal, vLight;
centroid in vec2 vTexture, vShade;
uniform sampler2D image;
uniform highp sampler2DShadow shadow;
uniform vec3 colour, print, second;
uniform int surface;  // 0 cloth, 1 skin, 2 face, 3 hair
uniform float shine, fuzz, textured;
out vec4 result;

const vec3 cream = vec3(1., .953, .863);

void main() {
  vec3 n = normalize(vNormal);
  // The inside of cloth; a folded-over triangle alone does not count.
  float inside = gl_FrontFacing ? 0. : smoothstep(.05, -.2, n.z);
  if (inside > .5) n = -n;
  float open = vShade.x, streak = vShade.y, relief = 0.;
  vec3 base = colour;
  vec4 texel = texture(image, vTexture);
  if (surface == 2) {
    base = mix(base, texel.rgb, texel.a);
  } else if (textured > 0.) {
    base = mix(mix(base, print, texel.r), second, texel.g);
    relief = (texel.b - .502) * 2.;
  }

  float lit = 0.;
  for (int i = 0; i < 6; ++i) {
    float angle = float(i) * 1.0472 + .5;
    lit += texture(shadow, vec3(vLight.xy + vec2(cos(angle), sin(angle)) * (1.4 + float(i & 1) * 1.6) / 1100., vLight.z - .004 - .004 * (1. - abs(n.z)))) / 6.;
  }
  float key = dot(n, vec3(-.52, .50, .69)), wrapped = smoothstep(-.6 - fuzz * .3, .95, key);
  float light = wrapped * mix(.58, 1., lit) * mix(.30, 1., smoothstep(0., .8, open)) * (1. - .45 * inside);
  light = clamp(light + streak * .20 + relief * .5, 0., 1.2);

  bool flesh = surface == 1 || surface == 2;
  vec3 deep = flesh ? mix(base * vec3(.96, .82, .78), vec3(.37, .10, .13), .34)
            : surface == 3 ? base * vec3(.46, .34, .50)
            : mix(base * base * vec3(.92, .84, .96), vec3(.20, .06, .24), .30);
  vec3 paint = mix(deep, base, smoothstep(.04, .74, light));
  paint = mix(paint, mix(base, cream, .55), smoothstep(.74, 1.1, light) * (surface == 3 ? .08 : .34));
  // Warm light around the edge that faces the window, and a cool bounce from the floor on the other side.
  float edge = 1. - max(n.z, 0.), side = dot(normalize(n.xy + 1e-4), vec2(-.80, .60));
  paint = mix(paint, vec3(1., .925, .84), edge * edge * smoothstep(.2, .95, side) * (surface == 3 ? .22 : .40 + .3 * fuzz) * (.4 + .6 * lit) * open);
  paint = mix(paint, mix(base, vec3(1., .70, .62), .45), edge * edge * smoothstep(.3, 1., -side) * .30 * open * (1. - inside));
  float gloss = max(dot(n, normalize(vec3(-.30, .34, .89))), 0.);
  paint += vec3(1., .94, .86) * (pow(gloss, 22.) * shine * .36 + pow(gloss, 90.) * shine * shine * .55) * lit * (1. - inside);
  result = vec4(clamp(paint, 0., 1.), 1);
})";

const char* const groundVertexShader = R"(
uniform mat4 camera;
uniform vec4 spot;
out vec2 place;
void main() {
  place = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2. - 1.;
  gl_Position = camera * vec4(spot.x + place.x * spot.z, 0, spot.y + place.y * spot.w, 1);
})";

const char* const groundShader = R"(
in vec2 place;
out vec4 result;
void main() {
  float near = max(0., 1. - dot(place, place));
  result = vec4(vec3(.42, .17, .18), 1.) * near * near * .42;
})";

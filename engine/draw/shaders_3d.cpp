#include "engine/draw/shaders_3d.h"

// Normals are given to the paint as the viewer sees them: x to the right, y up, z towards her.
const char* const meshVertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 texturePlace;
layout(location = 3) in uvec4 bone;
layout(location = 4) in vec4 weight;
layout(location = 5) in uvec4 shade;
layout(location = 6) in vec3 fuller;
uniform vec4 bones[128];  // dual quaternions
uniform mat4 place, view, projection, light;
uniform float fullness;
centroid out vec3 vNormal, vLight;
centroid out vec2 vTexture, vShade;

vec3 Turned(vec4 q, vec3 v) { return v + 2.0 * cross(q.xyz, cross(q.xyz, v) + q.w * v); }

void main() {
  vec4 real = vec4(0), dual = vec4(0), first = bones[bone.x * 2u];
  for (int i = 0; i < 4; ++i) {
    uint at = bone[i] * 2u;
    float share = weight[i] * (dot(first, bones[at]) < 0.0 ? -1.0 : 1.0);
    real += bones[at] * share;
    dual += bones[at + 1u] * share;
  }
  float size = 1.0 / length(real);
  real *= size;
  dual *= size;
  vec3 shaped = position + fuller * fullness;
  vec3 shift = 2.0 * (real.w * dual.xyz - dual.w * real.xyz + cross(real.xyz, dual.xyz));
  vec3 moved = Turned(real, shaped) + shift;
  vec4 world = place * vec4(moved, 1);
  vNormal = mat3(view) * mat3(place) * Turned(real, normal) * vec3(1, 1, -1);
  vTexture = texturePlace;
  vShade = vec2(float(shade.x) / 255.0, float(shade.y < 128u ? int(shade.y) : int(shade.y) - 256) / 127.0);
  vLight = (light * world).xyz * 0.5 + 0.5;
  gl_Position = projection * view * world;
})";

const char* const shadowShader = "void main() {}";

const char* const meshShader = R"(
centroid in vec3 vNormal, vLight;
centroid in vec2 vTexture, vShade;
uniform sampler2D image;
uniform sampler2DShadow shadow;
uniform vec4 color, print, second;
uniform vec3 toLight;
uniform int surface;  // 0 cloth, 1 skin, 2 face, 3 hair
uniform float shine, fuzz, textured;
out vec4 result;

const vec3 cream = vec3(1.0, 0.953, 0.863);

void main() {
  vec3 n = normalize(vNormal);
  // The inside of cloth; a folded-over triangle alone does not count.
  float inside = gl_FrontFacing ? 0.0 : smoothstep(0.05, -0.2, n.z);
  if (inside > 0.5) n = -n;
  float open = vShade.x, streak = vShade.y, relief = 0.0;
  vec3 base = color.rgb;
  vec4 texel = texture(image, vTexture);
  if (surface == 2) {
    base = base * (1.0 - texel.a) + texel.rgb;
  } else if (textured > 0.0) {
    base = mix(mix(base, print.rgb, texel.r), second.rgb, texel.g);
    relief = (texel.b - 0.502) * 2.0;
  }

  float lit = 0.0, depth = vLight.z - 0.004 - 0.004 * (1.0 - abs(n.z));
  for (int i = 0; i < 6; ++i) {
    float angle = float(i) * 1.0472 + 0.5, reach = (1.4 + float(i & 1) * 1.6) / 1100.0;
    lit += texture(shadow, vec3(vLight.xy + vec2(cos(angle), sin(angle)) * reach, depth)) / 6.0;
  }
  float key = dot(n, toLight), wrapped = smoothstep(-0.6 - fuzz * 0.3, 0.95, key);
  float light = wrapped * mix(0.58, 1.0, lit) * mix(0.30, 1.0, smoothstep(0.0, 0.8, open)) * (1.0 - 0.45 * inside);
  light = clamp(light + streak * 0.20 + relief * 0.5, 0.0, 1.2);

  // Shade is reddish, never grey.
  bool isFlesh = surface == 1 || surface == 2, isHair = surface == 3;
  vec3 deep = isFlesh ? mix(base * vec3(0.96, 0.82, 0.78), vec3(0.37, 0.10, 0.13), 0.34)
            : isHair ? base * vec3(0.46, 0.34, 0.50)
            : mix(base * base * vec3(0.92, 0.84, 0.96), vec3(0.20, 0.06, 0.24), 0.30);
  vec3 paint = mix(deep, base, smoothstep(0.04, 0.74, light));
  paint = mix(paint, mix(base, cream, 0.55), smoothstep(0.74, 1.1, light) * (isHair ? 0.08 : 0.34));
  // Warm light around the edge that faces the window, and a bounce from the floor on the other side.
  float edge = 1.0 - max(n.z, 0.0), side = dot(normalize(n.xy + 1e-4), vec2(-0.80, 0.60));
  float warm = edge * edge * smoothstep(0.2, 0.95, side) * (isHair ? 0.22 : 0.40 + 0.3 * fuzz);
  paint = mix(paint, vec3(1.0, 0.925, 0.84), warm * (0.4 + 0.6 * lit) * open);
  float bounce = edge * edge * smoothstep(0.3, 1.0, -side) * 0.30;
  paint = mix(paint, mix(base, vec3(1.0, 0.70, 0.62), 0.45), bounce * open * (1.0 - inside));
  float gloss = max(dot(n, normalize(vec3(-0.30, 0.34, 0.89))), 0.0);
  float spark = pow(gloss, 22.0) * shine * 0.36 + pow(gloss, 90.0) * shine * shine * 0.55;
  paint += vec3(1.0, 0.94, 0.86) * spark * lit * (1.0 - inside);
  result = vec4(clamp(paint, 0.0, 1.0), 1) * color.a;
})";

const char* const groundVertexShader = R"(
uniform mat4 place, view, projection;
out vec2 spot;
void main() {
  spot = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
  gl_Position = projection * view * place * vec4(spot.x, 0, spot.y, 1);
})";

const char* const groundShader = R"(
in vec2 spot;
uniform float strength;
out vec4 result;
void main() {
  float near = max(0.0, 1.0 - dot(spot, spot));
  result = vec4(0.42, 0.17, 0.18, 1) * near * near * strength;
})";

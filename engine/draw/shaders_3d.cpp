#include "engine/draw/shaders_3d.h"

static const char* const kind = "uniform int surface;  // 0 cloth, 1 skin, 2 face, 3 hair, 4 fur\n";

// Where a vertex stands once its bones are turned and loose things lag behind.
static const char* const bending = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 texturePlace;
layout(location = 3) in uvec4 bone;
layout(location = 4) in vec4 weight;
layout(location = 5) in uvec4 shade;
uniform vec4 bones[128];  // dual quaternions
uniform mat4 toScreen, toLightMap, toViewer;  // from the space of its figure
uniform vec3 eye;                             // in that space
uniform vec4 swing;  // how far loose things lag behind, in metres, and around her
uniform float _FUR_OFFSET;  // of fur: 0 is the skin, 1 the tips of the hair

vec3 Turned(vec4 q, vec3 v) { return v + 2.0 * cross(q.xyz, cross(q.xyz, v) + q.w * v); }

uniform int hasLegs;
uniform vec4 legs[6];  // hip, knee and ankle of each, and how thick it is there

// How far a joint that has left its place below her moves cloth: ahead until it lies on the leg, and aside as far as that
// stands apart. All the cloth gives way a little, or one strip would carry all the width, and smear its print.
vec2 OffJoint(vec4 joint, vec2 place, vec2 middle) {
  vec2 way = joint.xz - middle, from = (place - middle) * sign(way);
  float hips = distance(legs[0].xz, legs[3].xz) * 0.5, thick = joint.w;
  float ahead = max(abs(way.y) + thick + 0.01 - from.y, 0.0) * 0.95;  // what lay further inside stays there
  ahead *= smoothstep(0.01, 0.04, abs(way.y)) * smoothstep(-0.5 * thick, 0.5 * thick, from.y) *
           (1.0 - smoothstep(thick, thick + 0.10, abs(joint.x - place.x)));
  float aside = max(abs(way.x) - hips, 0.0) * clamp(from.x / (hips + 0.5 * thick), 0.0, 1.0);
  aside = max(aside - 0.5 * max(from.x - hips - thick, 0.0), 0.0);  // a wide skirt has room for her
  return sign(way) * vec2(aside, ahead);
}

vec2 Longer(vec2 a, vec2 b) { return mix(a, b, greaterThan(abs(b), abs(a))); }

// Out of her legs. From a knee, cloth hangs straight down.
vec2 OffLegs(vec3 place) {
  vec2 middle = (legs[0].xz + legs[3].xz) * 0.5, push = vec2(0);
  for (int i = 0; i < 6; i += 3) {
    vec4 hip = legs[i], knee = legs[i + 1], ankle = legs[i + 2];
    float below = knee.y - place.y;
    vec4 here = below > 0.0 ? mix(knee, ankle, min(below / max(knee.y - ankle.y, 0.05), 1.0))
                            : mix(hip, knee, clamp((hip.y - place.y) / max(hip.y - knee.y, 0.05), 0.0, 1.0));
    vec2 off = OffJoint(here, place.xz, middle);
    if (below > 0.0) off = Longer(off, OffJoint(knee, place.xz, middle));
    push = Longer(push, off * smoothstep(0.0, 0.1, hip.y - place.y));
  }
  return push;
}

float pressed;  // how much her legs flatten it: there its layers lie in one another

// In the space of its figure.
vec4 Bend(out vec3 turnedNormal) {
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
  vec3 shift = 2.0 * (real.w * dual.xyz - dual.w * real.xyz + cross(real.xyz, dual.xyz));
  vec3 moved = Turned(real, position + normal * (_FUR_OFFSET * float(shade.w) / 255.0 * 0.01308)) + shift;
  vec2 push = hasLegs > 0 ? OffLegs(moved) : vec2(0);
  moved.xz += push;
  pressed = hasLegs > 0 ? length(push) + 0.03 : 0.0;
  float loose = float(shade.z) / 255.0, angle = swing.w * loose;
  moved.xz = mat2(cos(angle), sin(angle), -sin(angle), cos(angle)) * moved.xz;
  moved.xz *= 1.0 + 6.0 * max(swing.y, 0.0) * loose;  // what flies up flies out
  moved += swing.xyz * vec3(1, 0.5, 1) * loose;
  turnedNormal = Turned(real, normal);
  return vec4(moved, 1);
}
)";

// Where it shows on the screen. Loose hair lies on sleeves that come a little too near, not in them; trimmings lie on
// cloth that her legs press flat.
static const char* const showing = R"(
uniform float sewnOn;  // 0 the cloth itself, 1 the last of its trimmings
vec4 Shown(vec4 at, vec3 turned) {
  vec4 seen = toScreen * at;
  float share = surface == 3 ? 0.024 * float(shade.z) / 255.0 : 0.0;
  if (surface == 0 && dot(turned, eye - at.xyz) > 0.0) share = 0.018 * pressed * sewnOn;
  if (share == 0.0) return seen;
  vec4 nearer = toScreen * vec4(mix(at.xyz, eye, share), 1);
  return vec4(seen.xy, nearer.z / nearer.w * seen.w, seen.w);
}
)";

static const char* const painting = R"(
uniform vec3 toLight;
uniform float shine, fuzz;

struct Light { float level, warm, bounce, spark; };

// Combed strands shine in a ring around the head. `strand` moves the glint of each a little up or down.
float Ring(vec3 n, float strand) {
  vec3 along = normalize(vec3(0, 1, 0) - n * n.y + vec3(0, 0, 0.001));
  float turned = dot(normalize(along + n * strand), normalize(toLight + vec3(0, 0, 1)));
  return 1.0 - turned * turned;
}

Light LightOn(vec3 n, float inside, float open, float lit, float strand) {
  bool isHair = surface == 3;
  float key = dot(n, toLight), wrapped = smoothstep(-0.6 - fuzz * 0.3, 0.95, key);
  Light light;
  light.level = wrapped * mix(0.58, 1.0, lit) * mix(0.30, 1.0, smoothstep(0.0, 0.8, open)) * (1.0 - 0.45 * inside);
  // Warm light around the edge that faces the window, and a bounce from the floor on the other side.
  float edge = 1.0 - max(n.z, 0.0), side = dot(normalize(n.xy + 1e-4), vec2(-0.80, 0.60));
  light.warm = edge * edge * smoothstep(0.2, 0.95, side) * (isHair ? 0.22 : 0.40 + 0.3 * fuzz) * (0.4 + 0.6 * lit) * open * (1.0 - inside);
  light.bounce = edge * edge * smoothstep(0.3, 1.0, -side) * (isHair ? 0.10 : 0.30) * open * (1.0 - inside);
  // Threads shine along the folds: what is not as hard as lacquer glows in long streaks.
  float along = surface == 0 ? mix(0.45, 1.0, smoothstep(0.8, 0.95, shine)) : 1.0;
  vec3 facing = normalize(vec3(n.x, mix(0.34, n.y, along), n.z));
  float gloss = max(dot(facing, normalize(vec3(-0.30, 0.34, 0.89))), 0.0);
  light.spark = (pow(gloss, 22.0) * shine * 0.36 + pow(gloss, 90.0) * shine * shine * 0.55) * lit * (1.0 - inside);
  if (surface == 1 || surface == 2)  // skin is a little moist
    light.spark += (pow(gloss, 9.0) * 0.035 + pow(gloss, 60.0) * 0.06) * lit * open;
  if (isHair) {
    float ring = pow(Ring(n, strand - 0.16), 90.0) * 0.75 + pow(Ring(n, strand * 1.5 + 0.16), 22.0) * 0.17;
    light.spark = ring * shine * smoothstep(-0.2, 0.7, key) * mix(0.4, 1.0, lit) * open * (1.0 - inside);
  }
  return light;
}

// Shade is reddish, never grey; light makes dark paint richer, not chalky.
vec3 Paint(vec3 base, Light light, float relief) {
  bool isFlesh = surface == 1 || surface == 2, isHair = surface == 3;
  float level = clamp(light.level + relief * smoothstep(0.0, 0.6, light.level), 0.0, 1.2);  // shade is calm
  vec3 deep = isFlesh ? mix(base * vec3(0.96, 0.82, 0.78), vec3(0.37, 0.10, 0.13), 0.34)
            : isHair ? base * vec3(0.46, 0.34, 0.50)
            : surface == 4 ? mix(base * vec3(0.80, 0.62, 0.62), vec3(0.34, 0.12, 0.20), 0.22)
            : mix(base * base * vec3(0.92, 0.84, 0.96), vec3(0.20, 0.06, 0.24), 0.30);
  vec3 paint = mix(deep, base, smoothstep(0.04, 0.74, level));
  if (isFlesh)  // light that went through it comes out red where shade begins
    paint += vec3(0.045, -0.008, -0.012) * smoothstep(0.10, 0.42, level) * smoothstep(0.80, 0.50, level);
  const vec3 cream = vec3(1.0, 0.953, 0.863);
  float pale = isFlesh ? mix(0.16, 0.40, smoothstep(0.15, 0.75, dot(base, vec3(0.3, 0.59, 0.11)))) : 0.55;
  vec3 bright = isFlesh ? mix(base * vec3(1.16, 1.08, 1.04), cream, pale) : mix(base, cream, pale);
  paint = mix(paint, bright, smoothstep(0.74, 1.1, level) * (isHair ? 0.08 : 0.34));
  paint = mix(paint, vec3(1.0, 0.925, 0.84), light.warm);
  paint = mix(paint, mix(base, vec3(1.0, 0.70, 0.62), 0.45), light.bounce);
  vec3 glint = vec3(1.0, 0.94, 0.86);
  if (isHair)  // in its own colour, and calmer on fair hair
    glint = mix(glint, min(base * 2.2 + 0.08, vec3(1.0)), 0.6) * (1.0 - 0.45 * dot(base, vec3(0.3, 0.59, 0.11)));
  return clamp(paint + glint * light.spark, 0.0, 1.0);
}
)";

std::string ShadowVertexShader() {
  // The coarse copy lies a little inside of what is drawn, or it would throw blotches on it.
  return std::string(bending) + R"(
void main() {
  vec3 normal;
  vec4 at = Bend(normal);
  gl_Position = toLightMap * (at - vec4(normal * 0.011, 0));
})";
}
const char* const shadowPixelShader = "void main() {}";

// Plain surfaces do without what a pattern needs: its colours cost as much as all the rest.
static std::string Beginning(bool isPrinted) { return isPrinted ? "#define PRINTED\n" : ""; }

std::string MeshVertexShader() {
  return std::string(kind) + bending + showing + R"(
centroid out vec3 vNormal, vLight;
centroid out vec2 vTexture;
centroid out vec3 vShade;
void main() {
  vec3 turned;
  vec4 at = Bend(turned);
  vNormal = mat3(toViewer) * turned;
  vTexture = texturePlace;
  vShade = vec3(float(shade.x) / 255.0, float(shade.y < 128u ? int(shade.y) : int(shade.y) - 256) / 127.0,
                float(shade.w) / 255.0);
  vLight = (toLightMap * at).xyz * 0.5 + 0.5;
  gl_Position = Shown(at, turned);
})";
}

std::string QuickVertexShader(bool isPrinted) {
  return Beginning(isPrinted) + kind + bending + showing + painting + R"(
uniform vec4 color, print, second;
out vec3 vLight, vColor;
#ifdef PRINTED
out vec3 vPrint, vSecond;
out vec2 vTexture;
#endif
void main() {
  vec3 turned;
  vec4 at = Bend(turned);
  vLight = (toLightMap * at).xyz * 0.5 + 0.5;
  gl_Position = Shown(at, turned);
  vec3 n = normalize(mat3(toViewer) * turned);
  vLight.z -= 0.004 + 0.012 * (1.0 - clamp(dot(n, toLight), 0.0, 1.0));  // or it would throw shadows on itself
  float inside = surface == 0 ? smoothstep(0.05, -0.2, n.z) : 0.0;
  if (inside > 0.5) n = -n;
  float streak = float(shade.y < 128u ? int(shade.y) : int(shade.y) - 256) / 127.0;
  Light light = LightOn(n, inside, float(shade.x) / 255.0, 1.0, 0.0);
  vColor = Paint(color.rgb, light, streak * 0.20);
#ifdef PRINTED
  vPrint = Paint(print.rgb, light, streak * 0.20);
  vSecond = Paint(second.rgb, light, streak * 0.20);
  vTexture = texturePlace;
#endif
})";
}

std::string QuickPixelShader(bool isPrinted) {
  return Beginning(isPrinted) + R"(
in vec3 vLight, vColor;
uniform sampler2DShadow shadow;
uniform vec4 color;
uniform vec3 shadeColor;
out vec4 result;
#ifdef PRINTED
in vec3 vPrint, vSecond;
in vec2 vTexture;
uniform sampler2D image;
#endif
void main() {
  vec3 paint = vColor;
  float relief = 0.0;
#ifdef PRINTED
  vec4 texel = texture(image, vTexture);
  paint = mix(mix(vColor, vPrint, texel.r), vSecond, texel.g);
  relief = (texel.b - 0.502) * 0.5;
#endif
  float lit = texture(shadow, vLight);
  result = vec4(clamp(paint * (mix(shadeColor, vec3(1.0), lit) + relief), 0.0, 1.0), 1) * color.a;
})";
}

std::string MeshPixelShader(std::string_view finish) {
  constexpr std::string_view asItIs = "vec4 Finish(vec4 paint) { return paint; }";
  return std::string(kind) + painting + R"(
centroid in vec3 vNormal, vLight;
centroid in vec2 vTexture;
centroid in vec3 vShade;
uniform sampler2D image;
uniform sampler2DShadow shadow;
uniform vec4 color, print, second;
uniform float textured, gaze, wink, _FUR_OFFSET;
uniform vec2 screen;
uniform int softness;  // how often the shadow's edge is looked at
out vec4 result;
vec2 OnScreen() { return gl_FragCoord.xy / screen; }
)" + std::string(finish.empty() ? asItIs : finish) +
         R"(
// Painted eyes move within their lids, and are pressed flat while these close.
vec2 Gazed(vec2 at) {
  vec2 place = fract(at), off = abs(vec2(abs(place.x - 0.5) - 0.17, place.y - 0.577));
  float beside = smoothstep(0.115, 0.062, off.x), above = place.y - 0.60;
  return at + vec2(-gaze * beside * smoothstep(0.066, 0.034, off.y),
                   wink * above * smoothstep(0.150, 0.090, off.x) * smoothstep(0.130, 0.050, abs(above)));
}
// Where the shadow's edge is looked at: opposite places follow one another.
const vec2 around[6] = vec2[](vec2(0.00112, 0.00061), vec2(-0.00239, -0.00131), vec2(0.00006, 0.00273),
                              vec2(-0.00003, -0.00127), vec2(-0.00109, 0.00066), vec2(0.00233, -0.00142));
void main() {
  vec3 n = normalize(vNormal);
  // The inside of cloth; a folded-over triangle alone does not count, but for hair.
  float inside = gl_FrontFacing ? 0.0 : surface == 3 ? 1.0 : smoothstep(0.05, -0.2, n.z);
  if (inside > 0.5) n = -n;
  float relief = 0.0;
  vec3 base = color.rgb;
  vec4 texel = texture(image, surface == 2 ? Gazed(vTexture) : vTexture);
  float cover = 1.0;
  if (surface == 4) {  // only strands that are long enough reach the outer layers
    if (_FUR_OFFSET > 0.0) cover = smoothstep(_FUR_OFFSET - 0.12, _FUR_OFFSET + 0.12, texel.a * 2.0 - 1.0);
    if (cover < 0.05) discard;
    base = texel.rgb / max(texel.a, 0.5) * (1.0 + 0.10 * _FUR_OFFSET * fuzz);
  } else if (surface == 2) {
    base = base * (1.0 - texel.a) + texel.rgb;
  } else if (textured > 0.0) {
    base = mix(mix(base, print.rgb, texel.r), second.rgb, texel.g);
    relief = texel.b - 0.502;
    // Threads show in full light, too; less on white, which would look dirty, and on fur.
    if (surface == 0) {
      float bright = smoothstep(0.45, 0.95, dot(base, vec3(0.3, 0.59, 0.11)));
      base *= 1.0 + relief * mix(0.8, 0.35, bright) * smoothstep(0.6, 0.3, fuzz);
    }
    if (surface == 3 && vShade.z > 0.5 + relief * 1.5) discard;  // strands begin and end one by one
  }
  float lit = 0.0, depth = vLight.z - 0.004 - 0.004 * (1.0 - abs(n.z));
  for (int i = 0; i < softness; ++i)
    lit += texture(shadow, vec3(vLight.xy + around[i], depth)) / float(softness);
  Light light = LightOn(n, inside, vShade.x, lit, relief * 1.2);
  vec3 paint = Paint(base, light, vShade.y * 0.20 + relief * (surface == 3 ? 0.5 : 1.0));
  result = Finish(vec4(paint, 1) * color.a * cover);
})";
}

// Rooms only show what was painted. `kind` counts as RoomPart does.
const char* const roomVertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texturePlace;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 print;
uniform mat4 toScreen;
out vec3 vColor, vPrint;
out vec2 vTexture;
void main() {
  vColor = color.rgb;
  vPrint = print.rgb;
  vTexture = texturePlace;
  gl_Position = toScreen * vec4(position, 1);
})";

const char* const roomPixelShader = R"(
in vec3 vColor, vPrint;
in vec2 vTexture;
uniform int kind;
uniform sampler2D image;
uniform vec4 tint, above, print;  // of a surface, in place of its own paint
uniform sampler2D cloth;
uniform vec4 clothPlace;  // in tiles; nothing without a print
uniform float brightest;
out vec4 result;
void main() {
  vec3 paint = vColor;
  if (kind > 0) {
    vec4 texel = texture(image, vTexture);
    if (kind == 5) {
      result = texel;
      return;
    }
    if (kind == 1) paint = mix(vColor, vPrint, texel.r) * (0.65 + 0.7 * texel.b);
    else if (kind == 2) paint = texel.rgb * vColor;
    else if (kind == 3) paint = texel.rgb;
    else {
      paint = mix(vColor, mix(above.rgb, tint.rgb, vTexture.y), tint.a);
      if (clothPlace.z > 0.0) {
        vec2 place = clothPlace.xy + vec2(vTexture.x, 1.0 - vTexture.y) * clothPlace.zw;
        vec4 weave = texture(cloth, vec2(place.x, -place.y));
        paint = mix(paint, print.rgb, weave.r) * (0.65 + 0.7 * weave.b);
      }
      paint *= texel.rgb * brightest;
    }
  }
  result = vec4(paint, 1);
})";

const char* const groundVertexShader = R"(
uniform mat4 toScreen;
out vec2 spot;
void main() {
  spot = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
  gl_Position = toScreen * vec4(spot.x, 0.004, spot.y, 1);  // or the ground would show through
})";

const char* const groundPixelShader = R"(
in vec2 spot;
uniform float strength;
out vec4 result;
void main() {
  float near = max(0.0, 1.0 - dot(spot, spot));
  result = vec4(0.42, 0.17, 0.18, 1) * near * near * strength;
})";

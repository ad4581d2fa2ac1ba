#include "engine/draw/shaders_2d.h"

std::string FlatVertexShader() {
  return R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 place;
layout(location = 2) in vec4 color;
layout(location = 3) in uvec4 kind;  // layer, effects
uniform vec2 size;
out vec2 texel;
out vec4 tint;
flat out ivec2 paint;
void main() {
  texel = place;
  tint = vec4(color.rgb * color.a, color.a);
  paint = ivec2(kind.xy);
  gl_Position = vec4(position / size * 2.0 - 1.0, 0.0, 1.0);
})";
}

std::string FlatFragmentShader(bool usesAtlas, bool hasMasks) {
  std::string code = usesAtlas ? "#define ATLAS\n" : "";
  if (hasMasks) code += "#define MASKS\n";
  return code + R"(
in vec2 texel;
in vec4 tint;
flat in ivec2 paint;
uniform sampler2DArray atlas;
uniform sampler2D picture;
out vec4 result;

#ifdef ATLAS
vec4 Paint() { return texture(atlas, vec3(texel, paint.x)); }
#else
vec4 Paint() { return texture(picture, texel); }
#endif

#ifdef MASKS
uniform int maskCount;
uniform vec4 maskRows[8], maskSize[4], maskBorder[4], maskSprite[4], maskLayer[4];

float Along(float place, float size, float pixels, float low, float high, float whole) {
  float fromLow = place * pixels, fromHigh = (size - place) * pixels;
  if (fromLow < low) return fromLow;
  if (fromHigh < high) return whole - fromHigh;
  return low + (fromLow - low) / max(size * pixels - low - high, 0.001) * (whole - low - high);
}
float Covered() {
  float alpha = 1.0;
  for (int i = 0; i < maskCount; ++i) {
    vec3 pixel = vec3(gl_FragCoord.xy, 1.0);
    vec2 place = vec2(dot(maskRows[i * 2].xyz, pixel), dot(maskRows[i * 2 + 1].xyz, pixel));
    vec4 size = maskSize[i], border = maskBorder[i], sprite = maskSprite[i];
    bool isInside = all(greaterThanEqual(place, vec2(0))) && all(lessThanEqual(place, size.xy));
    vec2 spot = vec2(Along(place.x, size.x, size.z, border.x, border.z, sprite.z),
                     sprite.w - Along(place.y, size.y, size.w, border.y, border.w, sprite.w));
    vec2 spotOnPage = (sprite.xy + spot) / vec2(textureSize(atlas, 0).xy);
    alpha *= isInside ? texture(atlas, vec3(spotOnPage, maskLayer[i].x)).a : 0.0;
  }
  return alpha;
}
#endif

void main() {
  vec4 color = Paint() * tint;
  if ((paint.y & 1) != 0) color.rgb = vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114)));
  if ((paint.y & 2) != 0) color.a = 0.0;
#ifdef MASKS
  color *= Covered();
#endif
  result = color;
})";
}

const char* const copyShader = R"(in vec2 place;
uniform sampler2D picture;
out vec4 result;
void main() { result = texture(picture, place); })";

// Nine spots of a Gaussian, read as five: between two pixels both count.
const char* const blurShader = R"(in vec2 place;
uniform sampler2D picture;
uniform vec2 step;
out vec4 result;
void main() {
  vec2 near = step * 1.3846, far = step * 3.2308;
  result = texture(picture, place) * 0.2270 +
           (texture(picture, place + near) + texture(picture, place - near)) * 0.3162 +
           (texture(picture, place + far) + texture(picture, place - far)) * 0.0703;
})";

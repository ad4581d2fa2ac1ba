#include "tools/tailor/pictures/icon.h"

namespace {

constexpr int fine = 2;              // drawn larger, then averaged; each point has four samples, too
constexpr float room = 256 / 238.f;  // around the garment

struct Frame {
  vec2 low{1e9f}, high{-1e9f};
};

Frame FrameOf(const Model& model, const Palette& palette, const glm::mat4& view) {
  Frame frame;
  for (const ModelVertex& packed : model.vertices) {
    SurfaceVertex vertex;
    vertex.position = {packed.position[0], packed.position[1], packed.position[2]};
    std::copy(packed.bone, packed.bone + 4, vertex.bone);
    std::copy(packed.weight, packed.weight + 4, vertex.weight);
    Bend(palette, vertex);
    vec2 p(view * vec4(vertex.position, 1));
    frame.low = glm::min(frame.low, p);
    frame.high = glm::max(frame.high, p);
  }
  return frame;
}

// A set of two pieces that lie apart, as underwear does, is shown closer together and so larger.
void MoveTogether(Model& model) {
  constexpr float room = 24;
  std::vector<float> heights;
  for (const ModelVertex& vertex : model.vertices) heights.push_back(vertex.position[1]);
  std::ranges::sort(heights);
  for (size_t i = 1; i < heights.size(); ++i) {
    float apart = heights[i] - heights[i - 1];
    if (apart <= 2 * room) continue;
    for (ModelVertex& vertex : model.vertices)
      if (vertex.position[1] < heights[i]) vertex.position[1] += apart - room;
    return;
  }
}

// Averages the fine picture. Edges were drawn against clear black, so colours are already premultiplied.
Picture Shrink(Picture large) {
  int size = large.width / fine;
  Picture icon(size, size);
  for (int y = 0; y < size; ++y) {
    for (int x = 0; x < size; ++x) {
      int sum[4] = {};
      for (int i = 0; i < fine * fine; ++i) {
        const uint8_t* from = large.At(x * fine + i % fine, y * fine + i / fine);
        for (int k = 0; k < 4; ++k) sum[k] += from[k];
      }
      uint8_t* to = icon.At(x, y);
      for (int k = 0; k < 3; ++k)
        to[k] = sum[3] > 0 ? uint8_t(std::min(255, (sum[k] * 255 + sum[3] / 2) / sum[3])) : 0;
      to[3] = uint8_t((sum[3] + fine * fine / 2) / (fine * fine));
    }
  }
  return icon;
}

}  // namespace

IconMaker::IconMaker(const std::string& textures, int size) : painter_(size * fine, size * fine, textures) {}

Picture IconMaker::Make(Model model, const std::string& category, float turn, float widest) {
  MoveTogether(model);
  model.legs.clear();  // nobody is in it
  bool shoes = category == "Shoes";
  Palette palette = PaletteOf(!shoes ? OnHanger() : model.heel > .5f ? FigurePose() : FlatFeet());
  Shot shot;
  shot.place = glm::rotate(glm::mat4(1), glm::radians(turn + (shoes ? -62 : -9)), vec3(0, 1, 0));
  glm::mat4 view = glm::rotate(glm::mat4(1), glm::radians(shoes ? 14.f : 6.f), vec3(1, 0, 0));
  Frame frame = FrameOf(model, palette, view * shot.place);
  vec2 extent = frame.high - frame.low, middle = (frame.high + frame.low) / 2.f;
  // Long, narrow clothes are drawn a little wider than they are, as on the other icons.
  float wider = glm::clamp(.64f * extent.y / extent.x, 1.f, widest);
  float half = std::max(extent.x * wider, extent.y) / 2 * room;
  shot.view = view;
  shot.projection = glm::ortho(middle.x - half / wider, middle.x + half / wider, middle.y - half,
                               middle.y + half, -3000.f, 3000.f);
  return Shrink(painter_.Paint({&model}, palette, shot));
}

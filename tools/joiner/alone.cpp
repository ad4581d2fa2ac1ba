#include "tools/joiner/alone.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "tools/joiner/front.h"
#include "tools/joiner/painter.h"
#include "tools/tailor/table/picture.h"

namespace {

constexpr float reach = 46;   // of the shade, around the piece
constexpr float lift = .25f;  // above what it lies on

struct Size {
  vec3 low{1e9f}, high{-1e9f};
};

Size SizeOf(const Interior& piece) {
  Size size;
  for (const Thing& thing : piece.things)
    for (const Corner& corner : thing.solid.corners)
      size.low = glm::min(size.low, corner.position), size.high = glm::max(size.high, corner.position);
  return size;
}

// A flat front between two corners: on the floor, or on the wall.
Thing Ground(vec3 from, vec3 to, bool isFloor) {
  const vec3 across(to.x - from.x, 0, 0),
      up = isFloor ? vec3(0, 0, to.z - from.z) : vec3(0, to.y - from.y, 0);
  Thing ground;
  const vec3 normal = isFloor ? vec3(0, 1, 0) : vec3(0, 0, 1);
  for (const vec2 share : {vec2(0, 0), vec2(1, 0), vec2(1, 1), vec2(0, 1)})
    ground.solid.corners.push_back({.position = from + across * share.x + up * share.y,
                                    .normal = normal,
                                    .cloth = share * vec2(glm::length(across), glm::length(up))});
  ground.solid.triangles = {0, 1, 2, 0, 2, 3};
  ground.solid.frontEnds = 6;
  ground.material.colour = ground.material.upper = isFloor ? vec3(.87f, .68f, .58f) : vec3(.95f, .82f, .74f);
  ground.material.isScenery = true;
  return ground;
}

// What it takes to turn the bare paint into the shaded one, as a colour that lies over it; gone at the picture's edge.
Picture Difference(const Picture& bare, const Picture& shaded) {
  Picture shade(bare.width, bare.height);
  for (int y = 0; y < bare.height; ++y)
    for (int x = 0; x < bare.width; ++x) {
      const float across = float(std::min(x, bare.width - 1 - x)) / float(bare.width) * 8,
                  up = float(std::min(y, bare.height - 1 - y)) / float(bare.height) * 8;
      const float within = glm::smoothstep(0.f, 1.f, std::min(across, up));
      float kept = 1;
      for (int i = 0; i < 3; ++i)
        kept = std::min(kept, float(shaded.At(x, y)[i]) / std::max(1.f, float(bare.At(x, y)[i])));
      if (kept > .985f) kept = 1;  // the grain of the paint
      uint8_t* to = shade.At(x, y);
      for (int i = 0; i < 3; ++i) {
        const float more = float(shaded.At(x, y)[i]) - float(bare.At(x, y)[i]) * kept;
        to[i] = uint8_t(glm::clamp((more > 2.5f ? more : 0) * within, 0.f, 255.f));
      }
      to[3] = uint8_t((1 - kept) * within * 255 + .5f);
    }
  return shade;
}

void AddShade(Room& room, const Thing& ground, const Interior& bare, const Interior& furnished, vec3 eye) {
  const Front front = FrontOf(ground.solid);
  const Picture shade = Difference(PaintFront(front, Lighting(bare), ground.material, eye, nullptr),
                                   PaintFront(front, Lighting(furnished), ground.material, eye, nullptr));
  const auto first = uint32_t(room.corners.size());
  for (const Corner& corner : ground.solid.corners) {
    const vec3 p = (corner.position + corner.normal * lift) / 100.f;
    const vec2 place = (corner.cloth - front.low) / front.size;
    room.corners.push_back({{-p.x, p.y, p.z}, {place.x, 1 - place.y}, {255, 255, 255, 255}, {}});
  }
  room.parts.push_back({.kind = RoomPart::Shade,
                        .picture = int(room.pictures.size()),
                        .first = uint32_t(room.triangles.size()),
                        .count = 6});
  for (const uint32_t corner : ground.solid.triangles) room.triangles.push_back(first + corner);
  room.pictures.push_back(EncodePng(shade));
}

}  // namespace

static void Move(Interior& piece, const glm::mat4& way) {
  for (Thing& thing : piece.things)
    for (Corner& corner : thing.solid.corners) {
      corner.position = vec3(way * vec4(corner.position, 1));
      corner.normal = glm::mat3(way) * corner.normal;
    }
  for (Glow& glow : piece.glows) glow.at = vec3(way * vec4(glow.at, 1));
}

Room PaintAlone(Interior piece, const Words& stand, const std::string& textures) {
  const float behind = stand.Number("behind", 0), up = stand.Number("up", 0);
  const glm::mat4 one(1);
  Move(piece, glm::rotate(one, glm::radians(stand.Number("turn", 0)), vec3(0, 1, 0)));
  const float forward = stand.Has("back") ? stand.Number("back", 0) - behind - SizeOf(piece).low.z : 0;
  Move(piece, glm::translate(one, vec3(0, up, forward)));
  const Size size = SizeOf(piece);

  Interior bare;
  bare.things = {Ground({-400, 0, 400}, {400, 0, -behind}, true),
                 Ground({-400, 0, -behind}, {400, 400, -behind}, false)};
  piece.things.insert(piece.things.end(), bare.things.begin(), bare.things.end());
  const vec3 eye(0, 120, 560);
  const std::vector<vec3> eyes = {eye - vec3(220, 0, 0), eye, eye + vec3(220, 0, 0)};
  const size_t enough = size_t(stand.Number("triangles", 600)) * 3;
  const float finest = stand.Number("pixel", 1);
  Room room = Paint(piece, eyes, finest, textures);
  for (float pixel = finest * 1.5f; room.triangles.size() > enough && pixel < 2.5f; pixel *= 1.5f)
    room = Paint(piece, eyes, pixel, textures);  // coarser

  const float left = size.low.x - reach, right = size.high.x + reach, wall = -behind;
  if (size.low.y < 20)
    AddShade(room,
             Ground({left, 0, size.high.z + reach}, {right, 0, std::max(wall, size.low.z - reach)}, true),
             bare, piece, eye);
  if (!stand.Has("wallshade"))
    AddShade(
        room,
        Ground({left, std::max(0.f, size.low.y - reach), wall}, {right, size.high.y + reach, wall}, false),
        bare, piece, eye);
  for (RoomCorner& corner : room.corners) corner.position[1] -= up / 100;  // where it hangs, its place says
  return room;
}

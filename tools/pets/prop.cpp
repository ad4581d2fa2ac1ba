/*
 * Builds the things that the cat plays with out of tilted eggs and strings. MakeProp turns each
 * piece of a description into a panel with its own material, adds a mirrored twin where asked, and
 * joins all panels into one model with four bones. Wool is painted by Wound, which has to undo the
 * mapping by which Egg lays its picture on the ball.
 */
#include "tools/pets/prop.h"

#include <glm/gtc/quaternion.hpp>

#include "tools/pets/skin.h"
#include "tools/tailor/table/colour.h"

namespace {

// A wing is built as the left one; MakeProp hangs its mirrored twin on the right. Other names end
// at the root.
int BoneOf(const Words& words) {
  const std::string bone = words.Text("bone", "");
  return bone == "Wing" ? Prop::WingL : bone == "Body" ? Prop::Body : Prop::Root;
}

Surface Egg(const Words& words) {
  const vec3 at = words.Vector("at"), size = words.Vector("size");
  const glm::quat tilt = glm::angleAxis(glm::radians(words.Number("tilt", 0)), vec3(0, 0, 1));
  // `size` holds half the width, height and depth. A ball of 10 adds up to 30 and gets the finer
  // grid, one of 9 to 27 and the coarse one.
  const bool isLarge = size.x + size.y + size.z > 28;
  Surface egg = Grid(isLarge ? 10 : 5, isLarge ? 16 : 8, [&](vec2 place) {
    const float polar = place.y * 3.14159f, around = place.x * 6.28318f;
    const vec3 way(std::sin(polar) * std::sin(around), std::cos(polar), std::sin(polar) * std::cos(around));
    SurfaceVertex vertex;
    vertex.position = at + tilt * (way * size);
    // Unrolls the ball into a disc: the top lies in the middle, the bottom on the rim, the equator
    // at .707 of the way out. Equal areas of a ball keep equal areas in the picture.
    const vec2 disc = .5f + std::sin(polar / 2) * .5f * vec2(std::sin(around), std::cos(around));
    vertex.cloth = {disc.x, -disc.y};
    Hang(vertex, BoneOf(words));
    return vertex;
  });
  for (SurfaceVertex& vertex : egg.vertices) {
    // Dividing by the square of the size gives the true normal of an egg. That holds along its own
    // axes, so the tilt is undone first and put back afterwards.
    const vec3 away = glm::inverse(tilt) * (vertex.position - at);
    vertex.normal = tilt * glm::normalize(away / (size * size));
  }
  FaceOutwards(egg);
  return egg;
}

Surface String(const Words& words) {
  const SmoothLine line(PointsOf(words.Text("line", "")));
  Surface string = Grid(20, 6, [&](vec2 place) {
    // The direction to cross with is slightly off vertical, so that a string that hangs straight
    // down still gets a side.
    const vec3 along = line.Direction(place.y), side = glm::normalize(glm::cross(along, vec3(0, 1, .01f)));
    const float angle = place.x * 6.28318f;
    const vec4 middle = line.At(place.y);
    SurfaceVertex vertex;
    vertex.normal = side * std::cos(angle) + glm::cross(side, along) * std::sin(angle);
    // The fourth number of the line is the string's radius there.
    vertex.position = vec3(middle) + vertex.normal * middle.w;
    Hang(vertex, Prop::Root);
    return vertex;
  });
  return string;
}

Picture Wound(vec3 colour) {  // thread, wound around a ball in many directions; the latest lies on top
  constexpr int size = 256, windings = 9;
  Picture wool(size, size);
  // Rows can be painted at the same time, since each writes only its own pixels.
  Parallel(size, [&](size_t y) {
    for (int x = 0; x < size; ++x) {
      const vec2 disc = (vec2(x, y) + .5f) / float(size / 2) - 1.f;
      // Turns a pixel back into a point on the ball: .707 from the middle gives 90 degrees, the
      // equator. Corners outside the disc count as its rim.
      const float polar = 2 * std::asin(std::min(glm::length(disc), 1.f)),
                  around = std::atan2(disc.x, disc.y);
      const vec3 p(std::sin(polar) * std::sin(around), std::cos(polar), std::sin(polar) * std::cos(around));
      float thread = 0;
      for (int i = 0; i < windings; ++i) {
        // Spreads the windings' axes evenly: the height falls from .89 to -.89 while each turns
        // 137.5 degrees further than the last.
        const float a = float(i) * 2.39996f, h = 1 - (float(i) + .5f) / (windings / 2.f),
                    r = std::sqrt(1 - h * h);
        const float across = glm::dot(p, vec3(r * std::cos(a), h, r * std::sin(a)));
        const float width = .30f + .05f * float(i % 3);
        // A winding is a band around the ball, at a right angle to its axis. A later one
        // overwrites the thread of those before it, and its edge fades over .05.
        if (std::abs(across) < width)
          thread = std::abs(std::sin(across * 29)) * Ramp(width, width - .05f, std::abs(across));
      }
      const vec3 painted =
          glm::mix(colour * vec3(.62f, .46f, .56f), glm::mix(colour, vec3(1, .95f, .9f), .16f), thread);
      uint8_t* to = wool.At(x, int(y));
      for (int i = 0; i < 3; ++i) to[i] = uint8_t(glm::clamp(painted[i], 0.f, 1.f) * 255);
      to[3] = uint8_t(128 + thread * 60);  // its short hairs
    }
  });
  return wool;
}

}  // namespace

Prop MakeProp(const Description& line) {
  Prop prop;
  std::vector<Panel> panels;
  for (const Piece& piece : line.pieces) {
    const vec3 colour = ColourOf(piece.words.Text("colour", "#FFFFFF"));
    Panel panel;
    panel.tile = 1;
    panel.mesh = piece.kind == "string" ? String(piece.words) : Egg(piece.words);
    if (piece.words.Has("pair")) {
      // Copied before anything is added, so that the twin holds just the one side.
      Surface right = panel.mesh;
      right.Mirror();
      // Mirroring moves the shape but leaves it on the left wing's bone.
      for (SurfaceVertex& vertex : right.vertices)
        if (vertex.bone[0] == Prop::WingL) Hang(vertex, Prop::WingR);
      panel.mesh.Add(right);
    }
    for (int i = 0; i < 3; ++i) panel.material.colour[i] = colour[i];
    panel.material.shine = piece.words.Number("shine", .15f);
    panel.material.fuzz = piece.words.Number("fuzz", 0);
    if (piece.words.Has("wool")) {
      prop.wool = Wound(colour);
      panel.material.surface = ModelSurface::Fur;
      panel.material.texture = "Wool";
      // Wool takes this value whatever `fuzz` says.
      panel.material.fuzz = 1;
    }
    panels.push_back(panel);
  }
  prop.model = ToModel(panels);
  prop.model.shapes.clear();
  AddCopies(prop.model);
  // The order has to match Prop's bone numbers, by which vertices were hung, and the places that
  // are later computed for each bone.
  prop.model.bones = {{"Root", -1, {}},
                      {"Body", Prop::Root, {0, Prop::bodyHeight, 0}},
                      {"WingL", Prop::Root, {}},
                      {"WingR", Prop::Root, {}}};
  return prop;
}

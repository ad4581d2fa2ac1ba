/*
 * Brings a piece under a limit of triangles by simplifying it with a growing error until it fits.
 * Lightening first numbers the places where corners lie together and builds raised positions in
 * which light counts as shape; these only serve to measure the error, while the result refers to
 * the piece's own corners. Lightened then asks it for each part anew at every step, and at the end
 * drops empty parts and unused corners.
 */
#include "tools/joiner/lightening.h"

#include <meshoptimizer.h>

#include <algorithm>
#include <map>

#include "tools/joiner/solid.h"

namespace {

vec3 PositionOf(const RoomCorner& corner) {
  return {corner.position[0], corner.position[1], corner.position[2]};
}

bool CanBeLighter(const RoomPart& part) {
  return part.kind == RoomPart::Plain || part.kind == RoomPart::Cloth;
}

// How much the paints of two corners differ, of 255; cloth must also lie alike.
int Difference(const RoomCorner& a, const RoomCorner& b) {
  // 256 is one more than colours can differ, so it stands apart from a mere difference in paint.
  if (std::abs(a.texture[0] - b.texture[0]) + std::abs(a.texture[1] - b.texture[1]) > .02f) return 256;
  int most = 0;
  for (int i = 0; i < 3; ++i) most = std::max(most, std::abs(int(a.colour[i]) - int(b.colour[i])));
  return most;
}

constexpr float mostOfPodium = .002f;  // which home shows from near

class Lightening {
 public:
  Lightening(const Room& piece, bool hasPodium)
      : piece_(piece), hasPodium_(hasPodium), place_(piece.corners.size()) {
    std::map<std::array<int, 3>, uint32_t> places;
    for (size_t i = 0; i < place_.size(); ++i) {
      // Rounds metres to half millimetres, so that corners split by paint or texture get one
      // number in spite of small errors.
      const glm::ivec3 p(glm::round(PositionOf(piece.corners[i]) * 2000.f));
      place_[i] = places.emplace(std::array{p.x, p.y, p.z}, uint32_t(places.size())).first->second;
    }
    Raise(places.size());
  }

  // Without what is smaller than `error`, in metres.
  std::vector<uint32_t> Part(const RoomPart& part, float error) const {
    const auto first = piece_.triangles.begin() + part.first;
    std::vector<uint32_t> all(first, first + part.count), podium, rest;
    if (!CanBeLighter(part)) return all;
    for (size_t i = 0; i < all.size(); i += 3) {
      std::vector<uint32_t>& to = hasPodium_ && IsPodium(&all[i]) ? podium : rest;
      to.insert(to.end(), &all[i], &all[i] + 3);
    }
    std::vector<uint32_t> few = Simplified(rest, error);
    // The podium goes through the same steps, but its error stops at 2 mm however far the rest has
    // to go.
    podium = Simplified(podium, std::min(error, mostOfPodium));
    few.insert(few.end(), podium.begin(), podium.end());
    return few;
  }

 private:
  std::vector<uint32_t> Simplified(const std::vector<uint32_t>& triangles, float error) const {
    if (triangles.empty()) return {};
    // What may be joined grows with the error: .002 allows a difference in paint of 8, .02 one of
    // 80.
    const std::vector<uint32_t> all = Joined(triangles, int(error * 4000));
    // The simplifier takes its error relative to the size of the mesh, so metres are divided by
    // this scale. The wanted count is 0, which leaves the error as the only limit.
    const float scale = meshopt_simplifyScale(&raised_[0].x, raised_.size(), sizeof(vec3));
    std::vector<uint32_t> few(all.size());
    few.resize(meshopt_simplify(few.data(), all.data(), all.size(), &raised_[0].x, raised_.size(),
                                sizeof(vec3), 0, error / scale, 0, nullptr));
    return few;
  }

  bool IsPodium(const uint32_t* triangle) const {
    constexpr float radius = .46f, height = .1f;
    return std::all_of(triangle, triangle + 3, [&](uint32_t i) {
      const vec3 p = PositionOf(piece_.corners[i]);
      return glm::length(vec2(p.x, p.z)) < radius && p.y < height;
    });
  }

  // Light stands out as relief, so that shade stays where it lies. Corners at one place stay together.
  void Raise(size_t places) {
    constexpr float relief = .008f;
    std::vector<vec3> normals(places, vec3(0));
    std::vector<vec2> light(places, vec2(0));  // sum and count
    for (size_t i = 0; i < piece_.triangles.size(); i += 3) {
      const uint32_t* t = &piece_.triangles[i];
      const vec3 p = PositionOf(piece_.corners[t[0]]);
      const vec3 face =
          glm::cross(PositionOf(piece_.corners[t[2]]) - p, PositionOf(piece_.corners[t[1]]) - p);
      // The cross product is as long as twice the triangle's area, so large faces weigh more in
      // the normal of a place.
      for (int k = 0; k < 3; ++k) normals[place_[t[k]]] += face;
    }
    for (size_t i = 0; i < place_.size(); ++i) {
      const uint8_t* colour = piece_.corners[i].colour;
      // Green counts twice, so white gives 4 * 255 / 1020 = 1.
      light[place_[i]] += vec2(float(colour[0] + 2 * colour[1] + colour[2]) / 1020, 1);
    }
    for (size_t i = 0; i < place_.size(); ++i) {
      const vec3 normal = normals[place_[i]];
      // Normal and light are those of the whole place, not of one corner. Otherwise corners at one
      // place would rise differently and tear the surface open.
      const float length = glm::length(normal), bright = light[place_[i]].x / light[place_[i]].y;
      const vec3 p = PositionOf(piece_.corners[i]);
      // Her podium, in front, and the opening in which she stands count more than what hangs on the wall.
      const float near = glm::smoothstep(-1.2f, -.5f, p.z) + 5 * glm::smoothstep(1.1f, .8f, std::abs(p.x));
      const vec3 lifted = length > 0 ? p + normal / length * (relief * bright) : p;
      // What is larger here loses less at the same error. `near` goes up to 6, which makes the
      // scale 1 + .7 * 6 = 5.2, so about a fifth of the change is allowed there.
      raised_.push_back(lifted * (1 + .7f * near));
    }
  }

  // One corner for all at a place whose paint differs by less than `most`: edges between them can go.
  std::vector<uint32_t> Joined(const std::vector<uint32_t>& triangles, int most) const {
    std::map<uint32_t, std::vector<uint32_t>> places;
    std::vector<uint32_t> joined;
    for (uint32_t i : triangles) {
      std::vector<uint32_t>& here = places[place_[i]];
      auto same = std::ranges::find_if(
          here, [&](uint32_t k) { return Difference(piece_.corners[k], piece_.corners[i]) <= most; });
      // The first corner found at a place stands for later ones like it, and they take on its
      // paint.
      joined.push_back(same != here.end() ? *same : here.emplace_back(i));
    }
    return joined;
  }

  const Room& piece_;
  const bool hasPodium_;
  std::vector<uint32_t> place_;  // of each corner: the same number where they lie at the same place
  std::vector<vec3> raised_;
};

void DropUnusedCorners(Room& room) {
  std::vector<uint32_t> number(room.corners.size());
  // Gives used corners new numbers in the order in which triangles need them, and ~0 to those that
  // no triangle uses.
  std::vector<RoomCorner> used(meshopt_optimizeVertexFetchRemap(number.data(), room.triangles.data(),
                                                                room.triangles.size(), number.size()));
  for (size_t i = 0; i < number.size(); ++i)
    if (number[i] != ~0u) used[number[i]] = room.corners[i];
  for (uint32_t& i : room.triangles) i = number[i];
  room.corners = std::move(used);
}

}  // namespace

Room Lightened(const Room& piece, size_t triangles, bool hasPodium) {
  if (piece.triangles.size() <= triangles * 3) return piece;
  const Lightening lightening(piece, hasPodium);
  Room light = piece;
  // Each round starts from the whole piece, so errors do not add up. It grows by 6 percent a round
  // and ends at 20 cm, after about eighty rounds, even if the limit is not reached.
  for (float error = .002f; light.triangles.size() > triangles * 3 && error < .2f; error *= 1.06f) {
    light.triangles.clear();
    for (RoomPart& part : light.parts) {
      const RoomPart& whole = piece.parts[size_t(&part - light.parts.data())];
      const std::vector<uint32_t> few = lightening.Part(whole, error);
      part.first = uint32_t(light.triangles.size()), part.count = uint32_t(few.size());
      light.triangles.insert(light.triangles.end(), few.begin(), few.end());
    }
  }
  // Only now may parts go: the loop finds the whole part by its position in the list.
  std::erase_if(light.parts, [](const RoomPart& part) { return part.count == 0; });
  DropUnusedCorners(light);
  return light;
}

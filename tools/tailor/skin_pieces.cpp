#include "tools/tailor/skin_pieces.h"

#include <algorithm>
#include <map>
#include <set>

#include "tools/tailor/body/body.h"

namespace {

const std::string plainSkin = "skin";

vec3 PlaceOf(const Model& body, uint16_t vertex) {
  const float(&at)[3] = body.vertices[vertex].position;
  return {at[0], at[1], at[2]};
}

// The piece below the first border that a place lies beyond.
std::string Named(const std::string& limb, float along, std::initializer_list<float> borders) {
  const auto passed = std::ranges::count_if(borders, [&](float border) { return along > border; });
  return limb + "_0" + std::to_string(passed + 1) + "00";
}

std::string PieceOf(const Model& body, const uint16_t* corner) {
  const vec3 p = (PlaceOf(body, corner[0]) + PlaceOf(body, corner[1]) + PlaceOf(body, corner[2])) / 3.f;
  const std::string side = p.x > 0 ? "L_" : "R_";
  const int bone = body.vertices[corner[0]].bone[0], left = bone >= ClavicleR ? bone - toRight : bone;
  if (left == ArmL || left == ForearmL) {
    constexpr float wrist = 288;
    return AlongArm(p) > wrist ? plainSkin : Named(side + "Arm", AlongArm(p), {95, 200});
  }
  if (left == ThighL || left == ShinL) return Named(side + "Leg", -p.y, {-520, -420, -320, -215});
  const bool isTrunk = left == Hips || left == Spine || left == Chest || left == ClavicleL || left == ArmpitL;
  return isTrunk ? Named("UpperBody", -p.y, {-930, -865, -800, -730}) : plainSkin;
}

// The triangles of one list, sorted by piece; where each piece lies goes into the parts.
void Sort(const Model& body, std::vector<uint16_t>& triangles, std::map<std::string, ModelPart>& parts,
          uint32_t ModelPart::* first, uint32_t ModelPart::* count) {
  std::map<std::string, std::vector<uint16_t>> pieces;
  for (size_t t = 0; t + 2 < triangles.size(); t += 3) {
    std::vector<uint16_t>& piece = pieces[PieceOf(body, &triangles[t])];
    piece.insert(piece.end(), &triangles[t], &triangles[t] + 3);
  }
  triangles.clear();
  for (const auto& [name, piece] : pieces) {
    ModelPart& part = parts.try_emplace(name, body.parts[0]).first->second;
    part.*first = uint32_t(triangles.size());
    part.*count = uint32_t(piece.size());
    triangles.insert(triangles.end(), piece.begin(), piece.end());
  }
}

}  // namespace

void CutIntoPieces(Model& body) {
  std::map<std::string, ModelPart> parts;
  Sort(body, body.indices, parts, &ModelPart::firstIndex, &ModelPart::indexCount);
  Sort(body, body.fewer, parts, &ModelPart::firstFewer, &ModelPart::fewerCount);
  body.parts.clear();
  for (auto& [name, part] : parts) {
    part.name = name;
    body.parts.push_back(std::move(part));
  }
}

std::vector<std::string> PiecesHiddenBy(const Model& garment, const Model& body) {
  // One looks under a hem or into a sleeve, and the further the wider it is. A striding leg or a raised arm moves it.
  constexpr float least = 30, ofItsWidth = 1.5f;
  std::set<uint16_t> bare;  // without single specks, where a ray has slipped through
  for (size_t t = 0; t + 2 < body.indices.size(); t += 3) {
    const uint16_t* corner = &body.indices[t];
    if (std::all_of(corner, corner + 3, [&](uint16_t skin) { return garment.covers[skin] == 0; }))
      bare.insert(corner, corner + 3);
  }
  const auto isDeep = [&](uint16_t vertex) {
    const float far = least + ofItsWidth * float(garment.covers[vertex]) / 2;
    const vec3 place = PlaceOf(body, vertex);
    return std::ranges::none_of(
        bare, [&](uint16_t other) { return glm::distance(PlaceOf(body, other), place) < far; });
  };
  // A skirt that swings shows her legs; how much of them, the fit decides.
  const bool showsLegs =
      std::ranges::any_of(garment.vertices, [](const ModelVertex& v) { return v.loose > 0; });
  std::vector<std::string> hidden;
  for (const ModelPart& part : body.parts) {
    if (showsLegs && part.name.find("_Leg_") != part.name.npos) continue;
    const auto from = body.indices.begin() + part.firstIndex;
    if (part.name != plainSkin && std::all_of(from, from + part.indexCount, isDeep))
      hidden.push_back(part.name);
  }
  return hidden;
}

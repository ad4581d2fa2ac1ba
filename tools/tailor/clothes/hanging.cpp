#include "tools/tailor/clothes/hanging.h"

#include <algorithm>

#include "game/characters/figure/indices_util.h"
#include "tools/tailor/body/body.h"

std::vector<uint8_t> OrdersOf(const Model& model) {
  constexpr int views = 8;
  std::vector<Vector3> places;
  for (const ModelVertex& vertex : model.vertices)
    places.emplace_back(-vertex.position[0], vertex.position[1],
                        vertex.position[2]);  // as the engine sees her
  IndicesData data;
  for (size_t i = 0; i < model.parts.size(); ++i) {
    const ModelPart& part = model.parts[i];
    if (part.name != "sheer") continue;
    const auto first = model.indices.begin() + part.firstIndex;
    data.SetIndices(
        int(i), IndicesUtil::CalculateDirectionIndices({first, first + part.indexCount}, places, views, {}));
  }
  return data.MeshIndices.empty() ? std::vector<uint8_t>() : IndicesUtil::SaveIndicesData(data);
}

void HangFromHips(Model& model) {
  constexpr float follows = .35f, knees = 350;
  const bool isLong =
      std::ranges::any_of(model.vertices, [](auto& vertex) { return vertex.position[1] < knees; });
  if (!isLong || model.legs.empty()) return;  // a short one keeps to legs that stand apart
  const auto isOfLeg = [](int bone) {
    return (bone >= ThighL && bone <= ToesL) || (bone >= ThighR && bone <= ToesR);
  };
  for (ModelVertex& vertex : model.vertices) {
    int freed = 0, hips = -1, least = 0;
    for (int i = 0; i < 4; ++i) {
      if (isOfLeg(vertex.bone[i])) {
        const auto kept = uint8_t(float(vertex.weight[i]) * follows);
        freed += vertex.weight[i] - kept;
        vertex.weight[i] = kept;
      }
      if (vertex.bone[i] == Hips) hips = i;
      if (vertex.weight[i] < vertex.weight[least]) least = i;
    }
    if (freed == 0) continue;
    if (hips < 0) {
      hips = least;
      freed += vertex.weight[hips];
      vertex.bone[hips] = Hips;
      vertex.weight[hips] = 0;
    }
    vertex.weight[hips] = uint8_t(vertex.weight[hips] + freed);
    std::swap(vertex.weight[0], vertex.weight[hips]);  // the heaviest comes first
    std::swap(vertex.bone[0], vertex.bone[hips]);
  }
}

std::vector<ModelJoint> LegsUnder(const Model& model) {
  constexpr float shortest = 520;  // above, cloth follows her thighs by itself
  const bool isLong = std::ranges::any_of(model.vertices, [&](const ModelVertex& vertex) {
    return vertex.position[1] < shortest && std::abs(vertex.position[0]) < 10;
  });
  std::vector<ModelJoint> joints;
  if (!isLong || model.sole > 0) return joints;
  const float room = model.layer >= 5 ? 12 : 11;  // coats go over other things
  for (const int side : {0, toRight}) {
    for (const auto& [bone, place, radius] :
         {std::tuple{ThighL, Joint::hip, 48.f}, {ShinL, Joint::knee, 46.f}, {FootL, Joint::ankle, 22.f}})
      joints.push_back({bone + side, {side ? -place.x : place.x, place.y, place.z}, radius + room});
  }
  return joints;
}

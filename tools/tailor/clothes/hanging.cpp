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

// Gives a bone that much more of a vertex, in place of the least one if it has none yet.
static void AddWeight(ModelVertex& vertex, int bone, int weight) {
  int at = -1, least = 0;
  for (int i = 0; i < 4; ++i) {
    if (vertex.bone[i] == bone && vertex.weight[i] > 0) at = i;
    if (vertex.weight[i] < vertex.weight[least]) least = i;
  }
  if (at < 0) {
    at = least;
    vertex.bone[at] = uint8_t(bone);  // what that one had is its too
  }
  vertex.weight[at] = uint8_t(vertex.weight[at] + weight);
  std::swap(vertex.weight[0], vertex.weight[at]);  // the heaviest comes first
  std::swap(vertex.bone[0], vertex.bone[at]);
}

void HangFromHips(Model& model) {
  constexpr float knees = 350, hips = 690, thighs = 570;
  if (model.legs.empty()) return;
  const bool isLong =
      std::ranges::any_of(model.vertices, [](auto& vertex) { return vertex.position[1] < knees; });
  const float follows = isLong ? .35f : 1;  // a short one keeps to legs that stand apart
  const auto isOfLeg = [](int bone) {
    return (bone >= ThighL && bone <= ToesL) || (bone >= ThighR && bone <= ToesR);
  };
  for (ModelVertex& vertex : model.vertices) {
    const float hangs = Ramp(hips, thighs, vertex.position[1]);
    int fromLegs = 0, fromHips = 0;
    for (int i = 0; i < 4; ++i) {
      const bool isOfHips = vertex.bone[i] == Hips;
      if (!isOfHips && !isOfLeg(vertex.bone[i])) continue;
      const auto kept = uint8_t(float(vertex.weight[i]) * (isOfHips ? 1 - hangs : follows));
      (isOfHips ? fromHips : fromLegs) += vertex.weight[i] - kept;
      vertex.weight[i] = kept;
    }
    const int down = fromHips + int(float(fromLegs) * hangs), rest = fromHips + fromLegs - down;
    if (rest > 0) AddWeight(vertex, Hips, rest);
    if (down > 0) AddWeight(vertex, Hem, down);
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

void CoverUpperArms(Model& cape, const Model& body) {
  constexpr float collar = 45, chest = 64, armpit = 935, belowElbow = 168;
  cape.covers.assign(body.vertices.size(), 0);
  if (std::ranges::count(cape.parts, "sheer", &ModelPart::name) > 0) return;  // one sees them through it
  for (size_t i = 0; i < body.vertices.size(); ++i) {
    const float(&at)[3] = body.vertices[i].position;
    const float along = AlongArm({at[0], at[1], at[2]});
    const bool isArm = std::abs(at[0]) > (at[1] > armpit ? collar : chest) && at[1] > 800 &&
                       along < belowElbow && along > -60;
    if (isArm) cape.covers[i] = 1;
  }
}

#include "tools/tailor/body/fit.h"

#include "tools/tailor/body/body.h"
#include "tools/tailor/body/pose.h"
#include "tools/tailor/body/skeleton.h"
#include "tools/tailor/table/rays.h"

namespace {

vec3 Position(const ModelVertex& vertex) {
  return {vertex.position[0], vertex.position[1], vertex.position[2]};
}
vec3 Normal(const ModelVertex& vertex) { return {vertex.normal[0], vertex.normal[1], vertex.normal[2]}; }

SurfaceVertex Stand(const ModelVertex& vertex, const Palette& standing) {
  SurfaceVertex stands;
  stands.position = Position(vertex);
  stands.normal = Normal(vertex);
  std::copy_n(vertex.bone, 4, stands.bone);
  std::copy_n(vertex.weight, 4, stands.weight);
  Bend(standing, stands);
  return stands;
}

bool IsOnArm(const ModelVertex& vertex) {
  int share = 0;
  for (int k = 0; k < 4; ++k) {
    int bone = vertex.bone[k] >= ClavicleR ? vertex.bone[k] - toRight : vertex.bone[k];
    if (bone >= ArmL && bone < ThighL) share += vertex.weight[k];
  }
  return share > 127;
}

// The nearest point of a triangle as shares of its corners.
vec3 Nearest(vec3 p, vec3 a, vec3 b, vec3 c) {
  vec3 ab = b - a, ac = c - a, ap = p - a;
  float d00 = glm::dot(ab, ab), d01 = glm::dot(ab, ac), d11 = glm::dot(ac, ac), d20 = glm::dot(ap, ab),
        d21 = glm::dot(ap, ac);
  float area = std::max(d00 * d11 - d01 * d01, 1e-6f);
  vec3 share(0, (d11 * d20 - d01 * d21) / area, (d00 * d21 - d01 * d20) / area);
  share.x = 1 - share.y - share.z;
  share = glm::max(share, vec3(0));
  return share / (share.x + share.y + share.z);
}

// Rays that slip through at an armpit, or where a foot bends, leave bare specks: these take their neighbours' height.
// Slits in skirts stay open.
void CloseSpecks(std::vector<uint8_t>& covers, const Model& body, bool isShoe) {
  const std::vector<uint16_t>& indices = body.indices;
  for (int pass = 0; pass < 3; ++pass) {
    std::vector<int> sum(covers.size()), covered(covers.size()), all(covers.size());
    for (size_t i = 0; i < indices.size(); ++i) {
      uint16_t here = indices[i], next = indices[i % 3 == 2 ? i - 2 : i + 1];
      sum[here] += covers[next];
      covered[here] += covers[next] > 0;
      ++all[here];
    }
    for (size_t i = 0; i < covers.size(); ++i) {
      bool mayClose = isShoe || body.vertices[i].position[1] > 550;
      if (mayClose && covers[i] == 0 && all[i] > 0 && covered[i] * 3 >= all[i] * 2)
        covers[i] = uint8_t(sum[i] / covered[i]);
    }
  }
}

// An open front may be narrower than the mesh of her skin: then it passes between two covered vertices, and what she
// wears below shows there.
void KeepOpen(std::vector<uint8_t>& covers, const Model& body,
              const std::function<bool(vec3, vec3)>& isBare) {
  constexpr float front = 60, legs = 550;
  std::vector<size_t> open;
  for (size_t i = 0; i < body.indices.size(); ++i) {
    const uint16_t a = body.indices[i], b = body.indices[i % 3 == 2 ? i - 2 : i + 1];
    const vec3 from = Position(body.vertices[a]), to = Position(body.vertices[b]);
    const bool isInFront = std::abs(from.x) < front && from.y > legs && body.vertices[a].normal[2] > .3f;
    if (a > b || !isInFront || covers[a] == 0 || covers[b] == 0) continue;
    for (const float share : {.25f, .5f, .75f}) {
      const vec3 way = glm::normalize(glm::mix(Normal(body.vertices[a]), Normal(body.vertices[b]), share));
      if (!isBare(glm::mix(from, to, share), way)) continue;
      open.insert(open.end(), {a, b});
      break;
    }
  }
  for (const size_t i : open) covers[i] = 0;
}

}  // namespace

void GrowWithHer(Model& garment, const Model& body) {
  const float shown = garment.layer >= 5 ? 1.5f : 1;  // or nobody could tell her figure in a coat
  const std::vector<ModelMove>& growth = body.Shape("fuller")->moves;
  for (ModelShape& shape : garment.shapes) {
    for (size_t i = 0; i < shape.moves.size(); ++i) {
      const ModelAnchor& anchor = garment.anchors[i];
      const float a = float(anchor.share[0]) / 255, b = float(anchor.share[1]) / 255;
      const float shares[3] = {a, b, std::max(0.f, 1 - a - b)};
      shape.moves[i] = {};
      for (int corner = 0; corner < 3; ++corner)
        for (int k = 0; k < 3; ++k)
          shape.moves[i].by[k] += growth[anchor.corner[corner]].by[k] * shares[corner] * shown;
    }
  }
}

void Fit(Model& garment, const Model& body) {
  const bool isShoe = garment.sole > 0, isFlat = isShoe && garment.heel == 0;
  const Palette standing = PaletteOf(isFlat ? FlatFeet() : FigurePose());  // flat shoes fit flat feet only
  Rays rays;
  auto corner = [&](size_t i) { return Stand(garment.vertices[garment.indices[i]], standing).position; };
  for (const ModelPart& part : garment.parts) {
    if (part.name == "sheer") continue;  // hides nothing
    for (size_t t = part.firstIndex; t < part.firstIndex + part.indexCount; t += 3)
      rays.Add(corner(t), corner(t + 1), corner(t + 2));
  }
  garment.covers.assign(body.vertices.size(), 0);
  // Cloth may lie a little under the thinned-out skin; feet are squeezed into their shoes.
  const float below = isShoe ? 14 : 7;
  constexpr float reach = 125, hips = 700;
  Parallel(body.vertices.size() / 256 + 1, [&](size_t task) {
    for (size_t i = task * 256; i < std::min(body.vertices.size(), (task + 1) * 256); ++i) {
      const SurfaceVertex skin = Stand(body.vertices[i], standing);
      vec3 way = skin.normal, from = skin.position - way * below;
      float distance = rays.Look(from, way, reach + below, true);
      // An arm may only hang next to the cloth, and her side next to a sleeve. Legs are inside: there it is a pleat.
      const bool mayBeBeside = !isShoe && (body.vertices[i].position[1] > hips || IsOnArm(body.vertices[i]));
      const bool beside = mayBeBeside && rays.Look(from, way, reach + below) < distance - .5f;
      const bool isBare = beside || distance >= reach + below;
      // Nobody looks into a shoe: it hides the foot, however wide it is.
      const bool isFoot = isShoe && body.vertices[i].position[1] < Joint::ankle.y;
      if (!isBare) garment.covers[i] = isFoot ? 1 : uint8_t(glm::clamp((distance - below) * 2, 1.f, 255.f));
    }
  });

  CloseSpecks(garment.covers, body, isShoe);
  constexpr int coats = 5;
  if (garment.layer >= coats) {
    KeepOpen(garment.covers, body, [&](vec3 skin, vec3 way) {
      return rays.Look(skin - way * below, way, reach + below) >= reach + below;
    });
  }

  std::vector<std::vector<size_t>> trianglesAt(body.vertices.size());
  for (size_t i = 0; i < body.indices.size(); ++i) trianglesAt[body.indices[i]].push_back(i / 3 * 3);
  std::vector<bool> isOnArm(body.vertices.size());
  std::transform(body.vertices.begin(), body.vertices.end(), isOnArm.begin(), IsOnArm);
  garment.anchors.resize(garment.vertices.size());
  Parallel(garment.vertices.size() / 256 + 1, [&](size_t task) {
    for (size_t i = task * 256; i < std::min(garment.vertices.size(), (task + 1) * 256); ++i) {
      vec3 p = Position(garment.vertices[i]);
      bool isSleeve = IsOnArm(garment.vertices[i]);
      size_t nearest = 0;
      float best = 1e9f;
      for (size_t k = 0; k < body.vertices.size(); ++k) {
        if (isOnArm[k] && !isSleeve) continue;  // a wide skirt hangs near the hands, but rests on the hips
        vec3 away = Position(body.vertices[k]) - p;
        float distance = glm::dot(away, away);
        if (distance < best) {
          best = distance;
          nearest = k;
        }
      }
      best = 1e9f;
      for (size_t t : trianglesAt[nearest]) {
        const uint16_t* at = &body.indices[t];
        vec3 a = Position(body.vertices[at[0]]), b = Position(body.vertices[at[1]]),
             c = Position(body.vertices[at[2]]);
        vec3 share = Nearest(p, a, b, c);
        float distance = glm::distance(p, a * share.x + b * share.y + c * share.z);
        if (distance >= best) continue;
        best = distance;
        garment.anchors[i] = {{at[0], at[1], at[2]}, {uint8_t(share.x * 255), uint8_t(share.y * 255)}};
      }
    }
  });
}

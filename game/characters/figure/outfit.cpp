#include "game/characters/figure/outfit.h"

#include <algorithm>
#include <tuple>

#include "game/characters/figure/blend.h"
#include "game/characters/figure/covered_skin.h"
#include "game/characters/figure/gathered_gown.h"
#include "game/characters/figure/girth.h"
#include "game/characters/figure/pressed_cloth.h"
#include "game/characters/figure/skin.h"

namespace {

constexpr float usualGap = 4;  // between two layers of cloth
constexpr float closest = 2;   // free cloth stays this far above the skin,
constexpr float deepest = -4;  // inner cloth may sink into it: skin is left out there
// A jacket rises over a full skirt; a coat whose hem lies lower presses it down.
constexpr float shortCoat = 560, ankleCoat = 250, kneeCoat = 430, jacket = 600, highest = 60,
                longHighest = 12;
constexpr float widest = 50;  // a jacket is tucked into what stands off further than this
constexpr float farOff = 70;  // wings and rays, of which a long coat leaves nothing
constexpr float neck = 1000, chest = 850, waist = 800, hips = 700, thighs = 600;
constexpr int coats = 5;  // from this layer on, cloth lies on what is under it instead of pressing it down
constexpr int shirts = 2, skirts = 3, looseTops = 4;
constexpr float fullSkirt = 12;  // one that stands off further than this below a loose top
constexpr float crest = 12;      // of its folds
// Of what a hem hides, so much stays near its edge; further up a striding leg would only come through the cloth.
constexpr float farInSight = 20, nearInSight = 10, slitInSight = 28;

void Move(ModelVertex& vertex, Vector3 by) {
  vertex.position[0] += by.x;
  vertex.position[1] += by.y;
  vertex.position[2] += by.z;
}

// What follows her arm, wherever it hangs: a wide sleeve may lie as near to her hips.
bool IsOfArm(const ModelVertex& vertex) {
  int weight = 0;
  for (int i = 0; i < 4; ++i) {
    const int bone = vertex.bone[i] >= ClavicleR ? vertex.bone[i] - toRight : vertex.bone[i];
    const bool isArm = (bone >= ArmL && bone < BagL) || bone == ArmpitL;
    if (isArm) weight += vertex.weight[i];
  }
  return weight > 127;
}

// How far down her arm a place lies, from the shoulder on.
float AlongArm(Vector3 place) {
  return Dot(Vector3(std::abs(place.x), place.y, place.z) - BindPlace::shoulder, BindPlace::armDirection);
}

struct Layer {
  const Model* cloth;
  float gap;  // to what it lies on
  float hem;
  float evenHem;                   // where it is shorter, when one side hangs lower
  std::vector<float> height;       // over each body vertex, 0 where it is bare
  std::vector<float> lift;         // how much of it is due to what is worn below
  std::vector<float> deep;         // of a long coat: 1 over the thighs, away from all edges
  bool isSleeved = false;          // a coat with sleeves
  bool isThick = false;            // a coat that one can't see through
  bool isOpen = false;             // a coat that shows what is under it
  std::array<float, 2> sleeves{};  // how far down each arm they reach
  bool isFarOff = false;           // too wide to be pressed
};

std::array<float, 3> Shares(const ModelAnchor& anchor) {
  float a = float(anchor.share[0]) / 255, b = float(anchor.share[1]) / 255;
  return {a, b, std::max(0.f, 1 - a - b)};
}

float Between(const std::vector<float>& values, const ModelAnchor& anchor) {
  const std::array<float, 3> shares = Shares(anchor);
  float sum = 0;
  for (size_t i = 0; i < 3; ++i) sum += values[anchor.corner[i]] * shares[i];
  return sum;
}

// The value at the point where a vertex rests; 0 where part of it is bare.
float At(const std::vector<float>& values, const ModelAnchor& anchor) {
  const std::array<float, 3> shares = Shares(anchor);
  for (size_t i = 0; i < 3; ++i)
    if (values[anchor.corner[i]] == 0 && shares[i] > .05f) return 0;
  return Between(values, anchor);
}

// Whether a long coat hides all that hangs below the hips: what is shorter, and what is so wide that a coat
// down to the ankles would crush it.
bool Swallows(const Model& body, const Layer& coat, const Layer& inner) {
  if (coat.cloth->layer < coats || coat.hem > shortCoat || coat.isOpen) return false;
  if (coat.evenHem - 30 < inner.hem) return true;  // a finger's breadth below its hem would look torn
  if (inner.isFarOff) return true;
  const bool isOfTrousers = inner.cloth->legs.empty();  // they lie close enough
  if (coat.hem > ankleCoat || isOfTrousers) return false;
  for (size_t i = 0; i < coat.height.size(); ++i) {
    float y = body.vertices[i].position[1];
    if (y > 340 && y < 600 && coat.height[i] > 0 && inner.height[i] > coat.height[i] + coat.gap) return true;
  }
  return false;
}

// Between the tails of a long coat the veils of a gown would sink into it. One that is cut aslant leaves a whole side free.
bool PressesVeils(const Layer& coat, const Layer& gown) {
  constexpr float aslant = 50;
  return coat.isOpen && coat.hem < shortCoat && coat.evenHem < coat.hem + aslant && gown.hem < coat.hem;
}

// Too wide to be pressed: all round her hips, or so far from her legs that nothing of it is near them.
bool HangsFarOff(const Model& body, const Layer& layer) {
  constexpr float calves = 300, low = 640, high = 760, beside = 150, far = 44;
  if (layer.cloth->layer != skirts) return false;
  int near = 0, onHips = 0, nearHips = 0;
  for (size_t i = 0; i < layer.height.size(); ++i) {
    const float* at = body.vertices[i].position;
    if (at[1] < calves || at[1] > high || std::abs(at[0]) > beside) continue;
    near += at[1] < low && layer.height[i] > 0;
    onHips += at[1] > low;
    nearHips += at[1] > low && layer.height[i] > 0 && layer.height[i] < far;
  }
  return (near == 0 && layer.hem < calves) || nearHips * 10 < onHips;
}

std::vector<Layer> Stack(const Model& body, const std::vector<const Model*>& clothes,
                         const std::vector<float>& gaps, float heel) {
  std::vector<Layer> layers;
  for (const Model* cloth : clothes) {
    const std::vector<float> none(cloth->covers.size());
    Layer layer{cloth, gaps[layers.size()], 1300, 1300, HeightsOver(body, *cloth, heel), none, none};
    layer.isThick = cloth->layer == coats && std::ranges::count(cloth->parts, "sheer", &ModelPart::name) == 0;
    layer.isOpen = cloth->layer >= coats && HangsOpen(*cloth);
    std::array<float, 2> sides = {1300, 1300};
    for (const ModelVertex& vertex : cloth->vertices) {
      float& side = sides[vertex.position[0] < 0];
      side = std::min(side, vertex.position[1]);
    }
    std::tie(layer.hem, layer.evenHem) = std::minmax(sides[0], sides[1]);
    if (cloth->layer >= coats && layer.hem < shortCoat)
      layer.deep = DeepUnder(body, {layer.height.begin(), layer.height.end()}, farInSight);
    const float most = Mix(longHighest, highest, Ramp(kneeCoat, jacket, layer.hem));
    std::vector<const Layer*> carrying;
    for (const Layer& below : layers)
      if (!Swallows(body, layer, below)) carrying.push_back(&below);
    for (size_t i = 0; i < layer.height.size(); ++i) {
      const float* place = body.vertices[i].position;
      const bool isUpperArm = std::abs(place[0]) > 120 && place[1] > 840;
      const bool isOutside =
          place[0] * body.vertices[i].normal[0] > 0;  // a padded vest only reaches the inner side
      layer.isSleeved |= isUpperArm && isOutside && cloth->layer >= coats && layer.height[i] > 0;
      const bool isOfCape = cloth->covers[i] == 1;  // her sleeves show below it
      if (layer.isThick && layer.height[i] > 0 && isOutside && !isOfCape && IsOfArm(body.vertices[i])) {
        float& sleeve = layer.sleeves[place[0] < 0];
        sleeve = std::max(sleeve, AlongArm({place[0], place[1], place[2]}));
      }
      const bool isTrunk = place[1] < waist && std::abs(place[0]) < 120;
      if (cloth->layer < coats || layer.height[i] == 0 || !isTrunk) continue;
      const float highestHere =
          most * Ramp(waist, std::max(hips, layer.hem + 10), place[1]);  // she keeps her waist
      for (const Layer* below : carrying) {
        const float under = below->height[i] + (below->height[i] > fullSkirt ? crest : 0);
        layer.lift[i] = std::max(layer.lift[i], std::min(highestHere, under + layer.gap - layer.height[i]));
      }
    }
    if (std::ranges::any_of(layer.lift, [](float by) { return by != 0; })) {
      Spread(layer.lift, body.indices, 1);
      Soften(layer.lift, body.indices,
             std::vector<bool>(layer.lift.size(), true));  // or its collar would sink in
    }
    for (size_t i = 0; i < layer.height.size(); ++i)
      layer.height[i] += layer.height[i] > 0 ? layer.lift[i] : 0;
    layer.isFarOff = HangsFarOff(body, layer);
    layers.push_back(std::move(layer));
  }
  return layers;
}

// Skin of the legs that is bare well above the hem.
bool HasSlit(const Model& body, const std::vector<Layer>& layers) {
  constexpr float above = 60, legs = 500, front = .3f;
  return std::ranges::any_of(layers, [&](const Layer& layer) {
    if (layer.cloth->legs.empty()) return false;
    for (size_t i = 0; i < body.vertices.size(); ++i) {
      const ModelVertex& skin = body.vertices[i];
      const float y = skin.position[1];
      if (layer.height[i] == 0 && y > layer.hem + above && y < legs && skin.normal[2] > front) return true;
    }
    return false;
  });
}

// Cloth that spans from leg to leg shortens her steps, the more the narrower it is there.
float StrideIn(const std::vector<const Model*>& clothes) {
  constexpr float knees = 520, between = 12, narrow = 80, wide = 140, shortest = .62f;
  float stride = 1;
  for (const Model* cloth : clothes) {
    float lowest = knees, width = 0;
    for (const ModelVertex& vertex : cloth->vertices)
      if (std::abs(vertex.position[0]) < between) lowest = std::min(lowest, vertex.position[1]);
    if (lowest >= knees) continue;
    for (const ModelVertex& vertex : cloth->vertices) {
      const bool isAtHem = vertex.position[1] > lowest - 10 && vertex.position[1] < lowest + 60;
      if (isAtHem) width = std::max(width, std::abs(vertex.position[0]));
    }
    stride = std::min(stride, Mix(shortest, 1, Ramp(narrow, wide, width)));
  }
  return stride;
}

// The point of the skin where a vertex rests, and the way up from it.
struct Rest {
  Vector3 point, up;
};
Rest RestOf(const Model& body, const ModelAnchor& anchor) {
  std::array<float, 3> shares = Shares(anchor);
  Rest rest;
  for (size_t i = 0; i < 3; ++i) {
    const ModelVertex& corner = body.vertices[anchor.corner[i]];
    rest.point += ToVector(corner.position) * shares[i];
    rest.up += ToVector(corner.normal) * shares[i];
  }
  rest.up = Normalized(rest.up);
  return rest;
}

// Long skirts are pressed towards the middle between her legs, not around each of them, or they would crumple.
Vector3 WayOut(const Model& cloth, std::size_t vertex, Vector3 up) {
  if (cloth.legs.empty() || cloth.layer >= coats) return up;
  const Vector3 at = ToVector(cloth.vertices[vertex].position);
  return Normalized(Mix(up, Normalized({at.x, 0, at.z}), Ramp(hips, thighs, at.y)));
}

// Full sleeves and frills, crushed under the sleeve of a coat, would come out at the armpit of a raised arm.
bool IsInSleeve(const Model& body, const Model& cloth, std::size_t vertex, const std::vector<Layer>& layers,
                std::size_t inner) {
  constexpr float armhole = 48, beside = 76, hands = 700;
  const ModelAnchor& anchor = cloth.anchors[vertex];
  const float *at = body.vertices[anchor.corner[0]].position, *place = cloth.vertices[vertex].position;
  const bool isAtArm = std::abs(at[0]) > 120 ? at[1] > hands : std::abs(at[0]) > armhole && at[1] > 835;
  const float lowest = cloth.legs.empty() ? hips : waist;  // a balloon may reach over to her side
  const bool isBalloon = std::abs(place[0]) > beside && place[1] > lowest;
  if (!isAtArm && !isBalloon) return false;
  return std::any_of(layers.begin() + long(inner) + 1, layers.end(), [&](const Layer& outer) {
    return outer.isSleeved &&
           std::ranges::any_of(anchor.corner, [&](uint16_t skin) { return outer.height[skin] > 0; });
  });
}

// Nor is any sleeve seen as far as that of the coat reaches.
bool IsAlongSleeve(const ModelVertex& vertex, const std::vector<Layer>& layers, std::size_t inner) {
  if (!IsOfArm(vertex)) return false;
  const float along = AlongArm(ToVector(vertex.position));
  return std::any_of(layers.begin() + long(inner) + 1, layers.end(),
                     [&](const Layer& coat) { return along < coat.sleeves[vertex.position[0] < 0]; });
}

// What stands off too far for a coat to close over it goes as a whole: wings, rays, lids and bows that end above its hem, and
// balloon sleeves that a vest would tear. What hangs down to its own hem stays, and so does a ruff on the collar.
// So do the tiers of a skirt under an open coat. Bows go, too, when the coat would leave only crumbs of them.
void TakeOffWings(std::vector<bool>& isUnder, const Model& body, const std::vector<Layer>& layers,
                  std::size_t inner) {
  constexpr float far = 44, most = .3f, above = 20, ruff = 930, thick = 16, small = 130;
  const Model& cloth = *layers[inner].cloth;
  float hem = neck;
  bool isOpen = false;
  for (std::size_t outer = inner + 1; outer < layers.size(); ++outer) {
    if (!layers[outer].isThick) continue;
    hem = std::min(hem, layers[outer].evenHem);
    isOpen |= layers[outer].isOpen;
  }
  if (cloth.layer >= coats || hem == neck) return;
  hem = std::max(hem, layers[inner].hem) + above;
  struct Piece {
    float all = 0, farOff = 0, thick = 0, ofArm = 0, torn = 0, lowest = 1300, highest = 0;
  };
  const std::vector<std::size_t> pieceOf = PiecesOf(cloth);
  std::vector<Piece> pieces(pieceOf.size());  // by the first vertex of each
  for (std::size_t i = 0; i < pieceOf.size(); ++i) {
    Piece& piece = pieces[pieceOf[i]];
    const Vector3 place = ToVector(cloth.vertices[i].position);
    ++piece.all;
    const float off = Length(place - RestOf(body, cloth.anchors[i]).point);
    piece.farOff += off > far;
    piece.thick += off > thick;
    piece.ofArm += IsOfArm(cloth.vertices[i]);
    piece.torn += isUnder[i];
    piece.lowest = std::min(piece.lowest, place.y);
    piece.highest = std::max(piece.highest, place.y);
  }
  for (std::size_t i = 0; i < pieceOf.size(); ++i) {
    const Piece& piece = pieces[pieceOf[i]];
    const bool isOfArm = piece.ofArm > most * piece.all;
    const bool isInSight = isOpen && piece.highest < chest;
    const bool isGone = isOfArm ? piece.torn > most * piece.all
                                : piece.lowest > hem && piece.lowest < ruff && !isInSight;
    const bool isCrumbs = piece.lowest > hips && piece.highest - piece.lowest < small &&
                          piece.thick > most * piece.all && piece.torn > piece.all / 2;
    isUnder[i] = isUnder[i] || isCrumbs || (isGone && piece.farOff > most * piece.all);
  }
}

// A jacket is tucked into what stands off further than it can close over: into a whole bubble or frill, not into half of it.
std::vector<bool> TuckingIn(const Model& body, const Model& cloth, const Layer& jacket) {
  constexpr float most = .3f;
  std::vector<bool> isTucking(cloth.vertices.size());
  if (jacket.hem <= shortCoat) return isTucking;
  for (size_t i = 0; i < isTucking.size(); ++i) {
    const float cover = At(jacket.height, cloth.anchors[i]);
    const Rest rest = RestOf(body, cloth.anchors[i]);
    isTucking[i] =
        cover > 0 && Dot(ToVector(cloth.vertices[i].position) - rest.point, rest.up) > cover + widest;
  }
  if (std::ranges::count(isTucking, true) == 0) return isTucking;
  const std::vector<size_t> pieceOf = PiecesOf(cloth);
  std::vector<float> under(pieceOf.size()), farOff = under;  // by the first vertex of each piece
  for (size_t i = 0; i < pieceOf.size(); ++i) {
    under[pieceOf[i]] += At(jacket.height, cloth.anchors[i]) > 0;
    farOff[pieceOf[i]] += isTucking[i];
  }
  for (size_t i = 0; i < pieceOf.size(); ++i)
    isTucking[i] = isTucking[i] || farOff[pieceOf[i]] > most * under[pieceOf[i]];
  return isTucking;
}

// Trousers and boots make the legs thicker that push a skirt or a coat, and a coat stays outside of a skirt.
void ThickenLegs(Model& worn, const Model& body, const std::vector<Layer>& layers, size_t outer,
                 const std::vector<Model>& below) {
  constexpr float around = 30, beside = 150;
  for (ModelJoint& joint : worn.legs) {
    float sum = 0, count = 0;
    for (size_t i = 0; i < body.vertices.size(); ++i) {
      const float* skin = body.vertices[i].position;
      if (std::abs(skin[1] - joint.position[1]) > around || std::abs(skin[0]) > beside) continue;
      float height = 0;
      for (size_t inner = 0; inner < outer; ++inner)
        if (layers[inner].cloth->legs.empty()) height = std::max(height, layers[inner].height[i]);
      sum += height;
      ++count;
    }
    joint.radius += count > 0 ? sum / count : 0;
  }
  for (const Model& model : below)
    for (size_t i = 0; i < std::min(model.legs.size(), worn.legs.size()); ++i)
      worn.legs[i].radius = std::max(worn.legs[i].radius, model.legs[i].radius + 4 * usualGap);
}

// A loose top hangs over the waist, but is tucked into a skirt that is too full to lie under it.
int LayerIn(const std::vector<const Model*>& clothes, const Model& cloth) {
  if (cloth.layer != looseTops) return cloth.layer;
  for (const Model* other : clothes) {
    if (other->layer != skirts || other->covers.size() != cloth.covers.size()) continue;
    float most = 0;
    for (size_t i = 0; i < cloth.covers.size(); ++i)
      if (cloth.covers[i] > 0) most = std::max(most, float(other->covers[i] - cloth.covers[i]) / 2);
    if (most > fullSkirt) return shirts;
  }
  return cloth.layer;
}

Model Filled(const Model& model, float full) {
  Model filled = model;
  std::erase_if(filled.shapes,
                [](const ModelShape& shape) { return shape.name == "fuller"; });  // settled here
  const ModelShape* fuller = model.Shape("fuller");
  if (!fuller || full == 0) return filled;
  for (size_t i = 0; i < filled.vertices.size(); ++i)
    Move(filled.vertices[i], ToVector(fuller->moves[i].by) * full);
  constexpr float thicker = 14;
  for (ModelJoint& joint : filled.legs) joint.radius += thicker * full;
  return filled;
}

}  // namespace

Outfit Dress(const Model& body, const std::vector<const Model*>& given, float full,
             const OutfitWishes& wishes) {
  Outfit outfit;
  std::vector<std::pair<int, size_t>> order;  // from the inside out
  for (size_t i = 0; i < given.size(); ++i) {
    const bool isMadeForHer =
        given[i]->covers.size() == body.vertices.size();  // not for another version's body
    if (isMadeForHer) order.emplace_back(LayerIn(given, *given[i]), i);
  }
  std::ranges::stable_sort(order, {}, &std::pair<int, size_t>::first);
  std::vector<const Model*> clothes;
  std::vector<float> gaps;
  for (const auto& [layer, place] : order) {
    clothes.push_back(given[place]);
    gaps.push_back(usualGap + (place < wishes.wider.size() ? wishes.wider[place] : 0));
    outfit.order.push_back(place);
  }
  float heel = 0;
  for (const Model* cloth : clothes) {
    heel = std::max(heel, cloth->heel);
    outfit.sole = std::max(outfit.sole, cloth->sole);
  }
  outfit.models.push_back(Filled(body, full));
  outfit.stature.stride = StrideIn(clothes);
  std::vector<Layer> layers = Stack(body, clothes, gaps, heel);
  std::vector<bool> covered(body.vertices.size()), isUnderAny = covered;
  std::vector<GatheredGown> gathered;  // of each layer
  std::vector<bool> areSwallowed;
  for (size_t inner = 0; inner < layers.size(); ++inner) {
    const Layer& layer = layers[inner];
    std::vector<const Layer*> swallowing;
    for (size_t outer = inner + 1; outer < layers.size(); ++outer)
      if (Swallows(body, layers[outer], layer)) swallowing.push_back(&layers[outer]);
    areSwallowed.push_back(!swallowing.empty());
    gathered.emplace_back();
    if (!swallowing.empty()) {
      const Layer& coat = **std::ranges::min_element(swallowing, {}, &Layer::hem);
      gathered.back() = GatheredGown(*layer.cloth, layer.hem, *coat.cloth, coat.hem);
    }
    for (size_t i = 0; i < covered.size(); ++i) {
      // Where a coat that hides the rest of it ends, or hangs open, her legs are bare.
      const float y = body.vertices[i].position[1];
      const bool isBare = std::ranges::any_of(swallowing, [&](const Layer* coat) {
        return y < coat->hem || (y < thighs && coat->height[i] == 0);
      });
      const float height = isBare ? 0 : layer.height[i];
      covered[i] = covered[i] || (height > 0 && (height < hides || IsArmpit(body.vertices[i])));
      isUnderAny[i] = isUnderAny[i] || height > 0;
    }
  }
  // Nobody looks up into a narrow skirt, and her knees would come through its hem; but one looks into its slit.
  const float stride = outfit.stature.stride;
  const float inSight =
      stride < 1 && HasSlit(body, layers) ? slitInSight : Mix(nearInSight, farInSight, Ramp(.7f, 1, stride));
  const std::vector<float> deep = DeepUnder(body, isUnderAny, inSight);
  for (size_t i = 0; i < covered.size(); ++i) covered[i] = covered[i] || deep[i] > 0;
  LeaveOut(outfit.models[0], covered);
  LeaveOutSkin(outfit.models[0], wishes.hiddenSkin);

  for (size_t inner = 0; inner < layers.size(); ++inner) {
    const Model& cloth = *layers[inner].cloth;
    Model worn = Filled(cloth, full);
    ThickenLegs(worn, body, layers, inner, outfit.models);
    const bool isSwallowed = areSwallowed[inner];
    std::vector<bool> under(cloth.vertices.size()), isFree(cloth.vertices.size());
    std::vector<float> push(cloth.vertices.size()), lift(cloth.vertices.size());
    std::vector<float> lowest(cloth.vertices.size(), -1000);  // how far a push may go
    std::vector<std::vector<bool>> isTucking(layers.size());  // by the outer layer
    for (size_t outer = inner + 1; outer < layers.size(); ++outer)
      isTucking[outer] = TuckingIn(body, cloth, layers[outer]);
    const bool isNecklace = cloth.layer > coats && layers[inner].hem > chest && layers[inner].hem < neck;
    for (size_t i = 0; i < cloth.vertices.size(); ++i) {
      Rest rest = RestOf(body, cloth.anchors[i]);
      lift[i] = Between(layers[inner].lift, cloth.anchors[i]);
      for (size_t below = 0; below < inner && isNecklace; ++below)
        lift[i] = std::max(lift[i], Between(layers[below].height, cloth.anchors[i]));
      float height = Dot(ToVector(cloth.vertices[i].position) - rest.point, rest.up) + lift[i], room = height;
      for (size_t outer = inner + 1; outer < layers.size(); ++outer) {
        float cover = At(layers[outer].height, cloth.anchors[i]);
        if (cover == 0) continue;
        if (isTucking[outer][i]) continue;
        // A coat presses a skirt flat, or its folds would come through above the hem.
        const bool isFlat = cloth.layer == skirts && layers[outer].cloth->layer >= coats;
        room = std::min(room, std::max(deepest, (isFlat ? .45f : 1) * cover - layers[outer].gap));
        under[i] = under[i] || cover < hides + layers[outer].gap || height < cover ||
                   At(layers[outer].deep, cloth.anchors[i]) > 0;
      }
      under[i] = under[i] || IsInSleeve(body, cloth, i, layers, inner) ||
                 IsAlongSleeve(cloth.vertices[i], layers, inner);
      // Of a tutu nothing is left, of what lies closer only what hangs below the hips.
      const float swallowedFrom = height > farOff ? neck : height > 2 * hides ? 790 : 640;
      const float y = cloth.vertices[i].position[1];
      under[i] = under[i] || (isSwallowed && y < swallowedFrom && y > gathered[inner].below);
      push[i] = room - height;
      isFree[i] = room == height;
      if (isFree[i]) lowest[i] = std::min(0.f, closest - height);
    }
    TakeOffWings(under, body, layers, inner);
    if (isNecklace) LiftBeads(lift, cloth);
    if (std::ranges::any_of(push, [](float by) { return by != 0; })) {
      Spread(push, cloth.indices, -1);  // so that cloth slips under the edge of an outer piece
      Soften(push, cloth.indices, isFree);
      // Prints follow the cloth that they lie on: as near to her skin they would sink into it.
      for (size_t i = 0; i < push.size(); ++i) push[i] = std::max(push[i], lowest[i]);
      KeepTrimmings(push, cloth, isFree);
    }
    for (size_t i = 0; i < push.size(); ++i) {
      if (gathered[inner].below > 0 && cloth.vertices[i].position[1] < thighs) {
        gathered[inner].Gather(worn.vertices[i]);
        continue;
      }
      const float by = std::max(push[i], lowest[i]);
      if (by == 0 && lift[i] == 0) continue;
      const Vector3 up = WayOut(cloth, i, RestOf(body, cloth.anchors[i]).up);
      if (isNecklace) {  // it lies on what she wears, as high as on her skin
        Move(worn.vertices[i], up * lift[i]);
        continue;
      }
      Move(worn.vertices[i], up * by + Normalized(Vector3(up.x, 0, up.z)) * lift[i]);  // hems stay level
    }
    LeaveOut(worn, under);
    const bool isInTails = std::any_of(layers.begin() + long(inner) + 1, layers.end(), [&](const Layer& coat) {
      return PressesVeils(coat, layers[inner]);
    });
    if (isSwallowed || isInTails) LeaveOutVeils(worn);
    ShortenForFlats(worn, heel);
    outfit.models.push_back(std::move(worn));
  }
  outfit.stature.heel = heel;
  outfit.stature.hasBag = std::ranges::any_of(clothes, [](const Model* cloth) {
    return !cloth->vertices.empty() && cloth->vertices[0].bone[0] == BagL;
  });
  MeasureGirth(outfit.stature, outfit.models);
  return outfit;
}

#include "tools/tailor/check.h"

#include <algorithm>
#include <cstdio>
#include <functional>
#include <map>

#include "game/characters/figure/outfit.h"
#include "game/characters/figure/performer.h"
#include "tools/tailor/pictures/painter.h"
#include "tools/tailor/skin_pieces.h"
#include "tools/tailor/table/description.h"

namespace {

struct Moment {
  const char* movement;
  float time;
};
constexpr Moment moments[] = {{"standby", 2}, {"standby_intro", 1}, {"walk", .3f}, {"cheer", .7f}};

// What lies under cloth becomes a part of its own, in a colour that nothing else has.
void MarkCovered(Model& model, const std::function<bool(uint16_t)>& isUnder) {
  std::vector<uint16_t> bare, covered;
  for (const ModelPart& part : model.parts) {
    for (size_t t = part.firstIndex; t < part.firstIndex + part.indexCount; t += 3) {
      const uint16_t* corner = &model.indices[t];
      std::vector<uint16_t>& list = std::all_of(corner, corner + 3, isUnder) ? covered : bare;
      list.insert(list.end(), corner, corner + 3);
    }
  }
  ModelPart part = model.parts[0];
  part.surface = ModelSurface::Cloth;
  part.shine = 0;
  part.firstIndex = 0;
  part.indexCount = uint32_t(bare.size());
  model.parts = {part, part};
  model.parts[1].firstIndex = uint32_t(bare.size());
  model.parts[1].indexCount = uint32_t(covered.size());
  const float marked[3] = {1, 0, 1};
  std::copy(marked, marked + 3, model.parts[1].colour);
  model.indices = bare;
  model.indices.insert(model.indices.end(), covered.begin(), covered.end());
}

Picture Shoot(Painter& painter, const Outfit& outfit, const Moment& moment) {
  Shot shot;
  float half = 720, aspect = float(triedWidth) / float(triedHeight);
  shot.view = glm::translate(glm::mat4(1), vec3(0, -640, 0));
  shot.projection = glm::ortho(-half * aspect, half * aspect, -half, half, -3000.f, 3000.f);
  std::vector<const Model*> shown;
  for (const Model& model : outfit.models) shown.push_back(&model);
  static const Movements movements(PROJECT_FOLDER "/content/movement");
  Performer performer(movements, "");
  performer.Play(moment.movement, 0, moment.time);
  return painter.Paint(shown, PaletteOf(performer.Pose(outfit.stature)), shot);
}

// What lies under cloth is at fault where it comes through: where the outside of the outermost piece is behind it. One
// may look into an open coat, and a leg may stride out of a hem.
int Faults(const Picture& dressed, const Picture& bare, const std::function<Picture()>& outside) {
  int faults = 0;
  std::vector<size_t> covered;
  for (size_t i = 0; i < dressed.pixels.size(); i += 4) {
    const uint8_t *here = &dressed.pixels[i], *before = &bare.pixels[i];
    faults += here[3] == 0 && before[3] == 255;  // a hole
    if (here[3] == 255 && here[0] > 2 * here[1] + 30 && here[2] > 2 * here[1]) covered.push_back(i);
  }
  if (covered.empty()) return faults;
  const Picture behind = outside();
  return faults + int(std::ranges::count_if(covered, [&](size_t i) { return behind.pixels[i + 3] == 255; }));
}

// Only what is seen of a piece from outside.
Outfit OutsideOf(const Outfit& outfit) {
  Outfit outside{.models = {outfit.models.back()}, .stature = outfit.stature};
  for (ModelPart& part : outside.models[0].parts) part.surface = ModelSurface::Skin;  // its back isn't drawn
  return outside;
}

vec3 PlaceOf(const Model& model, uint16_t vertex) {
  const float(&at)[3] = model.vertices[vertex].position;
  return {at[0], at[1], at[2]};
}

// A jacket is tucked into what stands off far below it.
constexpr float tuckedFrom = 20;
bool IsShort(const Model& cloth) {
  constexpr float thighs = 560;
  return std::ranges::all_of(cloth.vertices, [](auto& vertex) { return vertex.position[1] > thighs; });
}

}  // namespace

TriedPiece PieceToTry(const Workplace& place, const std::string& id, const Model& body) {
  TriedPiece piece{ReadModel(place.built + "/models/" + id + ".model"), {}};
  for (ModelPart& part : piece.model.parts) {  // no colour of the garment may pass for what is marked
    part.texture.clear();
    for (float& level : part.colour) level = .8f;
  }
  piece.hides = PiecesHiddenBy(piece.model, body);
  return piece;
}

std::vector<int> FaultsOf(Painter& painter, const Model& body, const std::vector<const TriedPiece*>& pieces) {
  std::vector<int> faults;
  OutfitWishes wishes;
  std::vector<const Model*> clothes;
  for (const TriedPiece* piece : pieces) {
    std::ranges::copy(piece->hides, std::back_inserter(wishes.hiddenSkin));
    clothes.push_back(&piece->model);
  }
  for (const float full : {0.f, 1.f}) {
    Outfit outfit = Dress(body, clothes, full, wishes), bare = Dress(body, {}, full);
    const auto isCovered = [&](size_t from, uint16_t skin, float off = 0) {  // by a piece further out
      return std::any_of(outfit.order.begin() + long(from), outfit.order.end(), [&](size_t piece) {
        const Model& cloth = *clothes[piece];
        return cloth.covers[skin] > 0 &&
               (off < float(cloth.covers[skin]) / 2 + tuckedFrom || !IsShort(cloth));
      });
    };
    MarkCovered(outfit.models[0], [&](uint16_t i) { return isCovered(0, i); });
    for (size_t inner = 1; inner < clothes.size(); ++inner) {
      MarkCovered(outfit.models[inner], [&](uint16_t i) {
        const ModelAnchor& anchor = outfit.models[inner].anchors[i];
        const float off = glm::distance(PlaceOf(outfit.models[inner], i), PlaceOf(body, anchor.corner[0]));
        return std::ranges::all_of(anchor.corner, [&](uint16_t skin) { return isCovered(inner, skin, off); });
      });
    }
    bare.stature = outfit.stature;
    const Outfit outside = OutsideOf(outfit);
    for (const Moment& moment : moments)
      faults.push_back(Faults(Shoot(painter, outfit, moment), Shoot(painter, bare, moment),
                              [&] { return Shoot(painter, outside, moment); }));
  }
  return faults;
}

bool IsNamed(const std::string& id, const std::vector<std::string>& names) {
  return names.empty() ||
         std::ranges::any_of(names, [&](auto& name) { return id.find(name) != std::string::npos; });
}

namespace {

void Print(const std::string& what, const std::vector<int>& faults) {
  std::printf("%-44s", what.c_str());
  for (const int pixels : faults) std::printf(" %5d", pixels);
  std::printf("\n");
  std::fflush(stdout);
}

void PrintHead() {
  std::printf("%-44s", "slender, then fuller:");
  for (int shape = 0; shape < 2; ++shape)
    for (const Moment& moment : moments) std::printf(" %.5s", moment.movement);
  std::printf("\n");
}

}  // namespace

void CheckFit(const Workplace& place, const std::vector<std::string>& names) {
  Painter painter(triedWidth, triedHeight, place.built + "/textures");
  const Model body = ReadModel(place.built + "/models/Body.model");
  PrintHead();
  for (const Description& description : ReadDescriptions(place.content + "/garments")) {
    if (!IsNamed(description.id, names)) continue;
    const TriedPiece piece = PieceToTry(place, description.id, body);
    Print(description.id, FaultsOf(painter, body, {&piece}));
  }
}

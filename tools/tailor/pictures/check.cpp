#include "tools/tailor/pictures/check.h"

#include <cstdio>

#include "game/characters/figure/outfit.h"
#include "game/characters/figure/performer.h"
#include "tools/tailor/pictures/painter.h"
#include "tools/tailor/table/description.h"

namespace {

constexpr int width = 420, height = 800;
struct Moment {
  const char* movement;
  float time;
};
constexpr Moment moments[] = {{"standby", 2}, {"standby_intro", 1}, {"walk", .3f}, {"cheer", .7f}};

// Skin that lies under cloth becomes a part of its own, in a colour that nothing else has.
void MarkCovered(Model& skin, const Model& garment) {
  std::vector<uint16_t> bare, covered;
  for (size_t t = 0; t + 2 < skin.indices.size(); t += 3) {
    const uint16_t* corner = &skin.indices[t];
    bool under = garment.covers[corner[0]] && garment.covers[corner[1]] && garment.covers[corner[2]];
    std::vector<uint16_t>& list = under ? covered : bare;
    list.insert(list.end(), corner, corner + 3);
  }
  ModelPart part = skin.parts[0];
  part.surface = ModelSurface::Cloth;
  part.shine = 0;
  part.firstIndex = 0;
  part.indexCount = uint32_t(bare.size());
  skin.parts = {part, part};
  skin.parts[1].firstIndex = uint32_t(bare.size());
  skin.parts[1].indexCount = uint32_t(covered.size());
  const float marked[3] = {1, 0, 1};
  std::copy(marked, marked + 3, skin.parts[1].colour);
  skin.indices = bare;
  skin.indices.insert(skin.indices.end(), covered.begin(), covered.end());
}

Picture Shoot(Painter& painter, const Outfit& outfit, const Moment& moment) {
  Shot shot;
  float half = 720, aspect = float(width) / float(height);
  shot.view = glm::translate(glm::mat4(1), vec3(0, -640, 0));
  shot.projection = glm::ortho(-half * aspect, half * aspect, -half, half, -3000.f, 3000.f);
  std::vector<const Model*> shown;
  for (const Model& model : outfit.models) shown.push_back(&model);
  static const Movements movements(PROJECT_FOLDER "/content/movement");
  Performer performer(movements, "");
  performer.Play(moment.movement, 0, moment.time);
  return painter.Paint(shown, PaletteOf(performer.Pose(outfit.stature)), shot);
}

int Faults(const Picture& dressed, const Picture& bare) {
  int faults = 0;
  for (size_t i = 0; i < dressed.pixels.size(); i += 4) {
    const uint8_t *here = &dressed.pixels[i], *before = &bare.pixels[i];
    bool hole = here[3] == 0 && before[3] == 255,
         skin = here[3] == 255 && here[0] > 2 * here[1] + 30 && here[2] > 2 * here[1];
    faults += hole || skin;
  }
  return faults;
}

}  // namespace

void CheckFit(const Workplace& place, const std::vector<std::string>& names) {
  Painter painter(width, height, place.built + "/textures");
  Model body = ReadModel(place.built + "/models/Body.model");
  std::printf("%-22s slender:", "");
  for (const Moment& moment : moments) std::printf(" %s", moment.movement);
  std::printf("; fuller: the same\n");
  for (const Description& description : ReadDescriptions(place.content + "/garments")) {
    bool wanted = names.empty();
    for (const std::string& name : names) wanted |= description.id.find(name) != std::string::npos;
    if (!wanted) continue;
    Model garment = ReadModel(place.built + "/models/" + description.id + ".model");
    for (ModelPart& part : garment.parts) {  // no colour of the garment may pass for marked skin
      part.texture.clear();
      for (float& level : part.colour) level = .8f;
    }
    std::printf("%-22s", description.id.c_str());
    for (float full : {0.f, 1.f}) {
      Outfit outfit = Dress(body, {&garment}, full), bare = Dress(body, {}, full);
      MarkCovered(outfit.models[0], garment);
      bare.stature = outfit.stature;
      for (const Moment& moment : moments)
        std::printf(" %5d", Faults(Shoot(painter, outfit, moment), Shoot(painter, bare, moment)));
    }
    std::printf("\n");
  }
}

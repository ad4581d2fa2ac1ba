/*
 * Builds a pleated drape in code and hangs it on the model renderers beneath the curtain. Drape
 * makes a grid of vertices in two parts, cloth and hem; Dye builds it anew at each call, colours
 * the parts and gives the same mesh and materials to each renderer.
 */
#include "game/common/stage/curtain.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"

REGISTER_TYPE(Curtain)

// One metre wide, from its fixed side to its edge; whoever hangs it up makes it wider.
static Model Drape() {
  constexpr float tall = 3.2f, hem = 0.07f;
  constexpr int folds = 11, columns = folds * 6, rows = 13, hemRows = 1;
  Model model;
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column) {
      const float across = float(column) / columns;
      // Rows 0 to 12 share the cloth evenly and row 13 is the lower edge, so the last strip is
      // exactly the 0.07 m hem. Row 6 lies at about 0.49 of the height.
      const float down = row == rows ? 1 : float(row) / (rows - hemRows) * (1 - hem / tall);
      const float fold = across * folds * 6.2831853f;
      const float deep = 0.028f + 0.03f * down;
      // The slope is taken along across, which runs towards -x; that is why the normal's x is
      // negated when it is stored.
      const Vector3 normal = Normalized({-deep * std::cos(fold) * folds * 6.2831853f, 0, 1});
      const Vector3 place = Vector3(-across, tall * (1 - down), deep * std::sin(fold)) / modelUnit;
      // The folds lie in their own shade, and the lower edge hangs freely.
      model.vertices.push_back({.position = {place.x, place.y, place.z},
                                .normal = {-normal.x, normal.y, normal.z},
                                .texture = {across, down},
                                .weight = {255},
                                .open = std::uint8_t(185 + 70 * std::sin(fold)),
                                .loose = std::uint8_t(230 * down * down * (0.4f + 0.6f * across))});
    }
  }
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      const int at = row * (columns + 1) + column, below = at + columns + 1;
      for (const int corner : {at, at + 1, below, at + 1, below + 1, below})
        model.indices.push_back(std::uint16_t(corner));
    }
  }
  // Triangles are written row by row, so the hem's are the last: cloth takes 12 * 66 * 6 = 4752
  // indices, the hem the remaining 396. The 938 vertices fit 16-bit indices.
  const auto hemBegins = std::uint32_t((rows - hemRows) * columns * 6);
  model.parts = {{.name = "cloth", .indexCount = hemBegins, .shine = 0.35f},
                 {.name = "hem",
                  .firstIndex = hemBegins,
                  .indexCount = std::uint32_t(model.indices.size()) - hemBegins,
                  .shine = 0.6f}};
  return model;
}

void Curtain::Dye(Color cloth) {
  color = cloth;
  const Model model = Drape();
  const auto mesh = std::make_shared<const Mesh>(model);
  std::vector<std::shared_ptr<const MeshMaterial>> materials;
  for (const ModelPart& part : model.parts) {
    MeshMaterial material(part);
    material.color = part.name == "hem" ? hem : color;
    materials.push_back(std::make_shared<MeshMaterial>(material));
  }
  for (ModelRenderer* drape : Owner()->GetAllInChildren<ModelRenderer>(true)) drape->Show(mesh, materials);
}

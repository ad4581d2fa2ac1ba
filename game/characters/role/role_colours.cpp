/*
 * Works out the colours of a person and puts them on her models. The constructor starts from her
 * configured colours and lays those of worn items over them; Face hands the result to the painting
 * of the face, and Apply sets it on the materials of skin and hair.
 */
#include "game/characters/role/role_colours.h"

#include "engine/base/type_info.h"
#include "engine/space/model_renderer.h"
#include "game/characters/config/avatar_config.h"
#include "game/characters/role/role_look.h"
#include "game/items/catalogue/prop_item_config_dress.h"

constexpr float lidCover = 0.62f, cheekCover = 0.5f;

// A share of 0 gives a and 1 gives b; the result is opaque.
static Color Mixed(Color a, Color b, float share) {
  return {a.r + (b.r - a.r) * share, a.g + (b.g - a.g) * share, a.b + (b.b - a.b) * share, 1};
}
static Color Shaded(Color color, float by) { return {color.r * by, color.g * by, color.b * by, 1}; }

RoleColours::RoleColours(std::string_view person, const RoleLook& look) {
  if (const AvatarConfig* own = FindAvatar(person)) {
    face_ = {.skin = own->skin,
             .hair = own->hair,
             .eyes = own->eyes,
             .lips = own->lips,
             .eyePlaces = own->eyePlaces};
    streak_ = own->streak;
  }
  // Tells whether a worn item supplied the colour. The cover becomes its alpha, whatever the paint
  // text said, so lids and cheeks let the skin show through.
  const auto use = [&](DressCategory category, Color& color, float cover = 1) {
    const PropItemConfig_Dress* worn = FindDress(look.Of(category));
    if (!worn || !ParseText(worn->paint, color)) return false;
    color.a = cover;
    return true;
  };
  use(DressCategory::SkinColor, face_.skin);
  use(DressCategory::EyeColor, face_.eyes);
  use(DressCategory::Lipstick, face_.lips);
  use(DressCategory::EyeMakeup, face_.lids, lidCover);
  face_.eyeMakeup = look.Of(DressCategory::EyeMakeup);
  use(DressCategory::Blush, face_.cheeks, cheekCover);
  // Streaks follow the hair only when a hair colour is worn; otherwise her configured streak
  // stays. Black hair gets about {0.34, 0.28, 0.23}.
  if (use(DressCategory::HairColor, face_.hair)) streak_ = Mixed(face_.hair, {1, 0.82f, 0.68f, 1}, 0.34f);
}

void RoleColours::Apply(ModelRenderer& piece) const {
  if (!piece.ShownMesh()) return;
  const std::vector<Mesh::Part>& parts = piece.ShownMesh()->Parts();
  for (std::size_t i = 0; i < parts.size(); ++i) {
    // Parts and materials are paired by index, so a part beyond the last material is passed over.
    // Lashes keep their own colour.
    if (parts[i].name.starts_with("lashes") || i >= piece.Materials().size()) continue;
    const ModelSurface surface = piece.Materials()[i]->surface;
    if (surface == ModelSurface::Cloth) continue;
    MeshMaterial& material = *piece.OwnMaterial(i);
    // Whatever is neither cloth nor hair counts as skin.
    material.color = surface == ModelSurface::Hair ? face_.hair : face_.skin;
    if (surface != ModelSurface::Hair) continue;
    material.print = streak_;
    material.second = Shaded(face_.hair, 0.62f);
  }
}

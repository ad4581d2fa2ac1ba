/*
 * Decides for one worn piece whether it gets a tag, and keeps that tag in step with what the
 * player owns. Make takes bone and offset from a table and creates an object there; the ClothTag
 * then listens for changed counts and starts Hang, which moves the object onto the cloth and loads
 * the model for it. Tag and coroutine both hold the object, and the end of the tag destroys it.
 */
#include "game/characters/extras/cloth_tags.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "game/characters/role/role.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"

namespace {
struct TagPlace {
  DressCategory category;
  const char *name, *bone;
  Vector3 place;  // from there, in metres
  const char* path;
};
constexpr const char *large = "tag/cloth_tag_da", *small = "tag/cloth_tag_xiao";
using enum DressCategory;
const TagPlace places[] = {{Shirt, "tag_shirt", "Chest", {-0.06f, 0.02f, 0.14f}, large},
                           {Coat, "tag_coat", "Chest", {-0.09f, -0.04f, 0.18f}, large},
                           {Dress, "tag_dress", "Spine", {-0.06f, 0.02f, 0.16f}, large},
                           {Pants, "tag_pants", "Hips", {-0.1f, -0.04f, 0.12f}, large},
                           {Skirt, "tag_skirt", "Hips", {-0.1f, -0.04f, 0.14f}, large},
                           {Shoes, "tag_shoes", "FootL", {0, 0.04f, 0.08f}, small},
                           {Bag, "tag_bag", "BagL", {0, -0.12f, 0.06f}, large},
                           {Earrings, "tag_earrings", "Head", {-0.12f, 0.05f, 0.02f}, small},
                           {Necklace, "tag_necklace", "Neck", {0, -0.05f, 0.08f}, small},
                           {Ring, "tag_ring", "FingersR", {0, 0, 0.03f}, small},
                           {Bracelet, "tag_bracelet", "HandR", {0, 0.02f, 0.04f}, small},
                           {Shades, "tag_glasses", "Head", {0.08f, 0.12f, 0.12f}, small}};
}  // namespace

Ref<ClothExtra> ClothTags::Make(Role& role, const std::string& clothId) {
  const PropItemConfig_Dress* dress = FindDress(clothId);
  if (!dress || !isDressing_() || GameEntry::GetModule<GamePropManager>().GetItemCount(clothId) > 0)
    return nullptr;
  // A category without a row ends the search at the end of the table, which leaves no bone and so
  // no tag, just as when the role has no such bone.
  const auto found = std::ranges::find(places, dress->clothesType, &TagPlace::category);
  SceneObject* bone = found == std::end(places) ? nullptr : role.Bones()->Bone(found->bone);
  if (!bone) return nullptr;
  const Ref<SceneObject> place = SceneObject::Create(found->name, bone);
  place->SetLocalPosition(found->place);
  return MakeRef<ClothTag>(role, clothId, place, found->path);
}

ClothTag::ClothTag(Role& role, std::string clothId, Ref<SceneObject> place, std::string path)
    : clothId_(std::move(clothId)), place_(std::move(place)) {
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add<&ClothTag::OnPropChanged>(this);
  Hang(&role, clothId_, place_, std::move(path)).Forget();
}

ClothTag::~ClothTag() {
  if (place_) place_->Destroy();
}

// Compares single points of the cloth, not the faces between them; a cloth without points gives
// the place back unchanged.
static Vector3 NearestOn(const ModelRenderer& cloth, Vector3 place) {
  const std::vector<Vector3> places = cloth.PosedPlaces();
  const auto nearest = std::ranges::min_element(places, {}, [&](Vector3 at) { return Length(at - place); });
  return nearest == places.end() ? place : *nearest;
}

// Static and with references of its own, so that it needs nothing of the tag, which may be gone
// before the frames have passed.
Task<> ClothTag::Hang(Ref<Role> role, std::string clothId, Ref<SceneObject> place, std::string path) {
  co_await Frames(3);  // then the piece stands as she does
  if (!role || !place) co_return;
  // Each match starts from where the one before left the place; without a match it stays at the
  // table's offset from the bone.
  for (const ModelRenderer* cloth : role->Owner()->GetAllInChildren<ModelRenderer>())
    if (cloth->Owner()->name == clothId) place->SetPosition(NearestOn(*cloth, place->Position()));
  co_await Load(path, place);
}

void ClothTag::OnPropChanged(PropCategory, const std::string& id, int count) {
  // Works both ways: a count that falls back to 0 shows the tag again.
  if (id == clothId_ && place_) place_->SetActive(count < 1);
}

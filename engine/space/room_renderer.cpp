/*
 * Loads a room with its textures and draws it with a paint for each part; GroundShadow lays a soft
 * spot under an object. Enabling the renderer and calling Arrival share one task, so a load under
 * way is not begun twice. Load sets the mesh and the paints together at its end; both go by the
 * same part index, and until then there are no paints.
 */
#include "engine/space/room_renderer.h"

#include "engine/base/dict.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/space/shown_asset.h"

REGISTER_TYPE(RoomRenderer)
REGISTER_TYPE(GroundShadow)

void RoomRenderer::OnEnabled() {
  Visible::OnEnabled();
  if (!room.empty()) Arrival().Forget();
}

Task<bool> RoomRenderer::Arrival() {
  // A load that ended without a mesh is tried again by the next call; one that is running or has
  // succeeded is handed out as it is.
  if (!arrival_ || (arrival_.IsDone() && !mesh_)) arrival_ = Load();  // perhaps there is a network now
  return arrival_;
}

Task<bool> RoomRenderer::Load() {
  const Ref<RoomRenderer> self = this;
  const std::shared_ptr<const Room> content = co_await LoadShown<Room>(room);
  if (!content) co_return false;
  Dict<std::string, std::shared_ptr<const Texture>> textures;
  for (const RoomPart& part : content->parts) {
    // Parts that share a texture load it once.
    if (part.texture.empty() || textures.Find(part.texture)) continue;
    const std::shared_ptr<const Texture> texture = co_await LoadShown<Texture>("textures/" + part.texture);
    textures[part.texture] = texture;
  }
  // The renderer may have gone during the waits. Up to here only local values were used after
  // them; members may be touched only beyond this test.
  if (!self) co_return false;
  mesh_ = std::make_shared<RoomMesh>(*content, [&](const std::string& name) { return textures[name]; });
  paints_.assign(mesh_->Parts().size(), {});
  co_return true;
}

// Several parts may belong to one surface, and all of them take the paint. Before the room has
// arrived it finds none, answers false and does not remember the paint.
bool RoomRenderer::Paint(std::string_view surface, const SurfacePaint& paint) {
  bool isFound = false;
  for (std::size_t i = 0; i < paints_.size(); ++i) {
    if (mesh_->Parts()[i].surface != surface) continue;
    paints_[i] = paint;
    isFound = true;
  }
  return isFound;
}

void RoomRenderer::UnPaint(std::string_view surface) { Paint(surface, {}); }

Color RoomRenderer::PaintOf(std::string_view surface) const {
  for (std::size_t i = 0; i < paints_.size(); ++i)
    if (mesh_->Parts()[i].surface == surface) return paints_[i].color;
  return {0, 0, 0, 0};
}

void RoomRenderer::AddTo(MeshBatch& batch) { batch.Add(*mesh_, Owner()->WorldMatrix(), paints_); }

Bounds RoomRenderer::InWorld(const Bounds& box) const {
  Bounds bounds;
  const Matrix4 place = Owner()->WorldMatrix();
  bounds.Add(place.Point(box.low));
  bounds.Add(place.Point(box.high));
  return bounds;
}
Bounds RoomRenderer::WorldBounds() const { return mesh_ ? InWorld(mesh_->Box()) : Bounds(); }
Bounds RoomRenderer::SolidBounds() const { return mesh_ ? InWorld(mesh_->SolidBox()) : Bounds(); }

Vector3 GroundShadow::Middle() const {
  const Vector3 own = Owner()->Position();
  if (!follows) return own;
  const Vector3 above = follows->Position();
  // Only the height is its own: following something at (1, 0.9, 2) from height 0 gives (1, 0, 2).
  return {above.x, own.y, above.z};
}

void GroundShadow::AddTo(MeshBatch& batch) {
  // With somebody to follow it shows while that one is active. Without, it shows only if it was
  // never meant to be somebody's, so no spot is left behind when its figure is gone.
  if (follows ? follows->IsActive() : !isSomebodys) batch.AddGroundShadow(Middle(), radius, strength);
}

Bounds GroundShadow::WorldBounds() const {
  Bounds bounds;
  // Gives the flat spot a little height, so that its bounds are not empty upwards.
  const Vector3 reach(radius.x, 0.01f, radius.y);
  bounds.Add(Middle() - reach);
  bounds.Add(Middle() + reach);
  return bounds;
}

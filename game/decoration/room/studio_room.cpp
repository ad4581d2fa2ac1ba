/*
 * Builds a studio as a tree of scene objects, one point for each place that has a position, and
 * swaps what stands on it. Create loads the shell, then sends what each place shows through Put,
 * the same way later changes take. Put chooses between a loaded piece and a paint on the shell.
 * Both paths count wishes per place, and after each wait they go on only if theirs is still the
 * newest.
 */
#include "game/decoration/room/studio_room.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/space/room_renderer.h"
#include "engine/space/shown_asset.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/room_deco_module.h"
#include "game/home/studio/scene_painter.h"

REGISTER_TYPE(StudioRoom)

Task<Ref<StudioRoom>> StudioRoom::Create(DecoStudio& studio, SceneObject* parent) {
  const Ref<SceneObject> object = SceneObject::Create(studio.row->id, parent);
  // It is still switched off when Create returns; whoever asked for it turns it on.
  object->SetActive(false);
  const Ref<StudioRoom> room = object->Add<StudioRoom>();
  room->studio_ = &studio;
  room->painter_ = object->Add<ScenePainter>();
  const Ref<RoomRenderer> shell = object->Add<RoomRenderer>();
  room->painter_->room = shell;
  shell->room = studio.row->sceneObject;
  for (const DecoPlacement* placement : studio.placements) {
    // A place without a point gets no entry, so Find gives null for it and Put answers false.
    if (!placement->point) continue;
    Ref<SceneObject> point = SceneObject::Create(placement->point->id, object.Get());
    point->SetLocalPosition(placement->point->position);
    point->SetLocalRotation(Quaternion::Euler(placement->point->rotation));
    point->SetLocalScale(placement->point->scale);
    room->places_.push_back({placement, std::move(point)});
  }
  // Object and component may both be gone after the wait, so each is looked at again before it is
  // used.
  if (!co_await shell->Arrival() || !room) {
    if (object) object->Destroy();
    co_return nullptr;
  }
  std::vector<Task<bool>> arrivals;
  for (const Place& place : room->places_)
    if (DecoItem* item = place.placement->Shown())
      arrivals.push_back(room->Put(*place.placement, item, false));
  for (const Task<bool>& arrival : arrivals) co_await arrival.Ended();
  co_return room;
}

StudioRoom::Place* StudioRoom::Find(const DecoPlacement& placement) {
  const auto found = std::ranges::find(places_, &placement, &Place::placement);
  // The address stays good across waits because the list doesn't grow after Create.
  return found == places_.end() ? nullptr : &*found;
}

SceneObject* StudioRoom::PointOf(const DecoPlacement& placement) const {
  const Place* place = const_cast<StudioRoom*>(this)->Find(placement);
  return place ? place->point.Get() : nullptr;
}

DecoItem* StudioRoom::ItemAt(const DecoPlacement& placement) const {
  const Place* place = const_cast<StudioRoom*>(this)->Find(placement);
  return place ? place->item : nullptr;
}

bool StudioRoom::IsHidden(const DecoPlacement& placement, Vector3 point, Vector3 eye) const {
  return std::ranges::any_of(places_, [&](const Place& place) {
    // Paint leaves no piece, so it hides nothing; nor does a piece that SetShown has switched off.
    const bool stands = place.placement != &placement && place.piece && place.piece->IsActiveSelf();
    return stands && place.piece->Get<RoomRenderer>()->SolidBounds().IsBetween(eye, point);
  });
}

Task<bool> StudioRoom::Put(const DecoPlacement& placement, DecoItem* item, bool withEffect) {
  Place* place = Find(placement);
  if (!place) co_return false;
  // Null has no kind of its own: what is on the place now decides whether a paint or a piece is
  // taken away.
  const bool isPaint = item ? item->IsPaint() : place->paint >= 0;
  co_return co_await (isPaint ? Paint(*place, item) : PutPiece(*place, item, withEffect));
}

static void Bounce(SceneObject* piece) {
  // A bounce still running would go on writing the scale, so it ends before the new one starts
  // from 0.82.
  Tween::CancelAll(piece);
  piece->SetLocalScale(Vector3(1, 1, 1) * 0.82f);
  Tween::Scale(piece, 1, 0.3f).Easing(Ease::BackOut);
}

Task<bool> StudioRoom::PutPiece(Place& place, DecoItem* item, bool withEffect) {
  const Ref<StudioRoom> self = this;
  const int wish = ++place.asked;
  Ref<SceneObject> piece;
  if (item) {
    piece = SceneObject::Create("item_" + item->row->id, place.point.Get());
    piece->SetActive(false);
    const Ref<RoomRenderer> renderer = piece->Add<RoomRenderer>();
    renderer->room = item->row->sceneObject;
    const bool hasCome = co_await renderer->Arrival();
    // The room is asked about first, since `place` lives in it. If A is wanted (1) and then B (2),
    // A arrives with 1 against 2, is destroyed and answers false.
    if (!self || !hasCome || wish != place.asked) {
      if (piece) piece->Destroy();
      co_return false;
    }
    piece->SetActive(true);
    if (withEffect) Bounce(piece.Get());
  }
  // The old piece goes when the new one is ready, so the place isn't bare while loading. With a
  // null item this simply empties it.
  if (place.piece) place.piece->Destroy();
  place.piece = piece;
  place.item = item;
  co_return true;
}

Task<bool> StudioRoom::Paint(Place& place, DecoItem* item) {
  const Ref<StudioRoom> self = this;
  const int wish = ++place.asked;
  int process = -1;
  if (item) {
    const DecoPaint* paint = GameEntry::GetModule<RoomDecoModule>().elements.PaintOf(*item);
    if (!paint) co_return false;
    const std::shared_ptr<const Texture> cloth = co_await LoadShown<Texture>(paint->cloth);
    if (!self || wish != place.asked) co_return false;
    process = painter_->Paint(
        {{place.placement->row->id, {paint->color, paint->above, cloth, paint->print, paint->tile}}});
    if (process < 0) co_return false;
  }
  // The new process is stored and the old one taken off in one step. Without an item, -1 is
  // stored, which marks the place as unpainted.
  painter_->UnPaint(std::exchange(place.paint, process));  // what was painted over stays
  place.item = item;
  co_return true;
}

void StudioRoom::SetShown(const DecoPlacement& placement, bool isShown) {
  Place* place = Find(placement);
  // Asking for the state it already has does nothing, so a piece in sight doesn't bounce again.
  if (!place || !place->piece || place->piece->IsActiveSelf() == isShown) return;
  place->piece->SetActive(isShown);
  if (isShown) Bounce(place->piece.Get());
}

/*
 * Gives each successful Paint a number and notes for every surface which number painted it last,
 * so that UnPaint leaves alone what a later call has painted over.
 */
#include "game/home/studio/scene_painter.h"

#include "engine/base/type_info.h"
#include "engine/space/room_renderer.h"

REGISTER_TYPE(ScenePainter)

int ScenePainter::Paint(const std::vector<ScenePaintInfo>& paints) {
  bool isPainted = false;
  for (const ScenePaintInfo& paint : paints) {
    if (paint.id.empty() || !room || !room->Paint(paint.id, paint.paint)) continue;
    owners_[paint.id] = next_;
    isPainted = true;
  }
  // If wish 0 paints wall and floor and wish 1 the wall, UnPaint(0) gives back only the floor.
  return isPainted ? next_++ : -1;
}

void ScenePainter::UnPaint(int process) {
  if (process < 0) return;
  for (auto& [surface, owner] : owners_) {
    if (owner != process) continue;
    owner = -1;
    if (room) room->UnPaint(surface);
  }
}

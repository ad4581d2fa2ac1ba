// ScenePainter: surfaces of a room take other paint for a while and give it back.
//
//   const int wish = painter->Paint({{"wall", mint}, {"floor", oak}});
//   painter->UnPaint(wish);        // what nobody has painted since shows its first paint again
#pragma once
#include <string>
#include <vector>

#include "engine/base/dict.h"
#include "engine/draw/room_mesh.h"
#include "engine/scene/component.h"

class RoomRenderer;

struct ScenePaintInfo {
  std::string id;  // of the surface
  SurfacePaint paint;
};

class ScenePainter : public Component {
 public:
  Ref<RoomRenderer> room;

  int Paint(const std::vector<ScenePaintInfo>& paints);  // -1 when there was nothing to paint
  void UnPaint(int process);
  COMPONENT(Component, room)

 private:
  Dict<std::string, int> owners_;  // who painted a surface last; -1: it has its own paint
  int next_ = 0;
};

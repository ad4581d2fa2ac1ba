/*
 * One shared set of references, made at the first call and empty until filled.
 */
#include "game/ui/panels/home_scene.h"

#include "engine/scene/camera.h"
#include "engine/ui/canvas.h"

HomeScene& HomeScene::Current() {
  static HomeScene current;
  return current;
}

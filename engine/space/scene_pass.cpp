/*
 * Keeps the enabled passes in the order they came and draws them in it.
 */
#include "engine/space/scene_pass.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(ScenePass)

static std::vector<ScenePass*>& Running() {
  static std::vector<ScenePass*> running;
  return running;
}
void ScenePass::OnEnabled() { Running().push_back(this); }
void ScenePass::OnDisabled() { std::erase(Running(), this); }

void ScenePass::DrawAll(MeshBatch& batch) {
  // Walks the live list, so a pass must not switch passes on or off while it draws.
  for (ScenePass* pass : Running()) Guarded(pass->Type().name, [&] { pass->Draw(batch); });
}

#include "game/core/waiting/coroutine_util.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(CoroutineUtil)

CoroutineUtil& CoroutineUtil::Instance() {
  static Ref<CoroutineUtil> instance;
  if (!instance) {
    const Ref<SceneObject> host = SceneObject::Create("CoroutineUtil");
    host->SurviveSceneChanges();
    instance = host->Add<CoroutineUtil>();
  }
  instance->Owner()->SetActive(true);
  return *instance;
}

RoutineHandle CoroutineUtil::StartGameCoroutine(Routine routine) {
  return Instance().StartRoutine(std::move(routine));
}

void CoroutineUtil::StopGameCoroutine(const RoutineHandle& handle) { Instance().StopRoutine(handle); }

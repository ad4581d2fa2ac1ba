// CoroutineUtil: runs routines that belong to no panel or scene object. They go on across scene changes.
#pragma once
#include "engine/scene/component.h"

class CoroutineUtil : public Component {
 public:
  static RoutineHandle StartGameCoroutine(Routine routine);  // its first step runs inside this call
  static void StopGameCoroutine(const RoutineHandle& handle);
  COMPONENT(Component)

 private:
  static CoroutineUtil& Instance();
};

/*
 * Leads a component through its hooks. Refresh compares the wanted state with the running one and
 * calls the hooks for the difference; Destroy only marks and queues, and FinishDestroy calls the
 * last hooks. Hooks may call back into these methods, so the flags change before each hook runs.
 */
#include "engine/scene/component.h"

#include <stdexcept>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/world.h"

REGISTER_TYPE(Component)

bool Component::Is(const TypeInfo& type) const { return Type().Is(type); }

void Component::SetEnabled(bool enabled) {
  if (enabled_ == enabled) return;
  enabled_ = enabled;
  if (owner_ && !dying_) Refresh();
}

// Brings the hooks in line with the switch and the object's state.
void Component::Refresh() {
  const bool shouldRun = enabled_ && owner_->IsActive();
  if (owner_->IsActive() && !created_) {
    created_ = true;
    Guarded(Type().name, [&] { OnCreated(); });
    if (dying_) return;
  }
  // OnCreated may have changed the switch or the object, so both are asked again. If it called
  // SetEnabled(false), shouldRun is still true here, and without the second test OnEnabled would
  // run on a disabled component.
  if (shouldRun == running_ || (shouldRun && !(enabled_ && owner_->IsActive()))) return;
  running_ = shouldRun;
  if (shouldRun) {
    World::Instance().AddRunning(this);
    Guarded(Type().name, [&] { OnEnabled(); });
  } else {
    World::Instance().RemoveRunning(this);
    Guarded(Type().name, [&] { OnDisabled(); });
  }
}

void Component::Destroy() {
  if (dying_) return;
  dying_ = true;
  StopAllRoutines();
  if (owner_) World::Instance().DestroyLater(this);
}

// The last hooks; the object's or the component's own destruction leads here.
void Component::FinishDestroy() {
  // dying_ would not do as the test, since Destroy has already set it on the usual way here.
  if (IsDestroyed()) return;
  dying_ = true;
  StopAllRoutines();
  if (running_) {
    running_ = false;
    World::Instance().RemoveRunning(this);
    Guarded(Type().name, [&] { OnDisabled(); });
  }
  Guarded(Type().name, [&] { Object::Destroy(); });
  World::Instance().Bury(this);
}

RoutineHandle Component::StartRoutine(Routine routine) {
  if (dying_ || !owner_)
    throw std::logic_error("A routine was started on a component that is gone: " + Type().name);
  // Only the object has to be active: a component that is switched off can still start routines.
  if (!owner_->IsActive()) {
    LogError("{0}: no routine can start while {1} is inactive", Type().name, owner_->Path());
    return {};
  }
  return routines_.Start(std::move(routine));
}
void Component::StopRoutine(RoutineHandle handle) { routines_.Stop(handle); }
void Component::StopAllRoutines() { routines_.StopAll(); }

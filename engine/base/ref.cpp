#include "engine/base/ref.h"

Owned::~Owned() {
  if (previousOwned) *previousOwned = nextOwned;
  if (previousOwned && nextOwned) nextOwned->previousOwned = previousOwned;
}

static std::int64_t NextInstanceId() {
  static std::int64_t last = 0;
  return ++last;
}

Object::Object() : instanceId_(NextInstanceId()) {}
Object::Object(const Object&) : instanceId_(NextInstanceId()) {}

Object::~Object() {
  for (Owned* owned = owned_; owned; owned = owned->nextOwned) {
    owned->previousOwned = nullptr;
    owned->gone = true;
  }
}

void Object::Destroy() {
  if (ending_) return;
  Ref<Object> alive(this);
  ending_ = true;
  OnDestroyed();
  destroyed_ = true;
}

void Object::Own(Owned& owned) const {
  owned.nextOwned = owned_;
  owned.previousOwned = &owned_;
  if (owned_) owned_->previousOwned = &owned.nextOwned;
  owned_ = &owned;
}

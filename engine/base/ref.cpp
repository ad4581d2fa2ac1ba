#include "engine/base/ref.h"

Owned::~Owned() {
  if (previousOwned) *previousOwned = nextOwned;
  if (previousOwned && nextOwned) nextOwned->previousOwned = previousOwned;
}

void ObjectLife::End() {
  if (keepers > 0) return;
  if (Object* gone = std::exchange(object, nullptr)) {
    ++keepers;  // its destructor may refer to it once more
    delete gone;
    --keepers;
  }
  if (references == 0) delete this;
}

static std::int64_t NextInstanceId() {
  static std::int64_t last = 0;
  return ++last;
}

Object::Object() : life_(new ObjectLife{this}), instanceId_(NextInstanceId()) {}
Object::Object(const Object&) : Object() {}
Object::Object(LivesInScene) : Object() {
  life_->referencesKeep = false;
  life_->keepers = 1;  // itself
}

void Object::StopLiving() {
  if (--life_->keepers == 0) life_->Release();
}

Object::~Object() {
  for (Owned* owned = owned_; owned; owned = owned->nextOwned) {
    owned->previousOwned = nullptr;
    owned->gone = true;
  }
  life_->destroyed = true;
  const bool isEndedByLife = !std::exchange(life_->object, nullptr);
  if (!isEndedByLife && life_->references == 0) delete life_;
}

void Object::Destroy() {
  if (ending_) return;
  const KeptObject alive(this);
  ending_ = true;
  struct Mark {  // also when the hook fails
    ObjectLife& life;
    ~Mark() { life.destroyed = true; }
  } mark{*life_};
  OnDestroyed();
}

void Object::Own(Owned& owned) const {
  owned.nextOwned = owned_;
  owned.previousOwned = &owned_;
  if (owned_) owned_->previousOwned = &owned.nextOwned;
  owned_ = &owned;
}

/*
 * Counts who needs an object and deletes it when nobody does. The counts sit in a separate
 * ObjectLife, which outlasts the object while references remain. The constructor learns from the
 * blocks noted by operator new whether references alone keep the object; otherwise it holds a
 * keeper of its own.
 */
#include "engine/base/ref.h"

#include <algorithm>
#include <iterator>
#include <new>

Owned::~Owned() {
  if (previousOwned) *previousOwned = nextOwned;
  if (previousOwned && nextOwned) nextOwned->previousOwned = previousOwned;
}

void ObjectLife::End() {
  if (keepers > 0) return;
  // Cleared before the delete, which tells ~Object that End frees this record.
  if (Object* gone = std::exchange(object, nullptr)) {
    ++keepers;  // its destructor may refer to it once more
    delete gone;
    --keepers;
  }
  if (references == 0) delete this;
}

// Memory that `new` has given to objects whose constructors have not run yet: only those are kept by references.
struct Block {
  char* start;
  std::size_t size;
};
static thread_local Block blocks[32];  // deeper nesting only costs their memory
static thread_local int blockCount = 0;

// Searches the newest block first. The first Object built in a block takes it, so one that is a
// member further inside finds none and isn't kept by references.
static bool TakeBlock(const void* place) {
  for (int i = blockCount - 1; i >= 0; --i) {
    if (place < blocks[i].start || place >= blocks[i].start + blocks[i].size) continue;
    std::copy(blocks + i + 1, blocks + blockCount, blocks + i);
    --blockCount;
    return true;
  }
  return false;
}

void* Object::operator new(std::size_t size) {
  char* place = static_cast<char*>(::operator new(size));
  if (blockCount < int(std::size(blocks))) blocks[blockCount++] = {place, size};
  return place;
}

void Object::operator delete(void* place) {
  TakeBlock(place);  // its constructor failed early
  ::operator delete(place);
}

static std::int64_t NextInstanceId() {
  static std::int64_t last = 0;
  return ++last;
}

Object::Object() : life_(new ObjectLife{this}), instanceId_(NextInstanceId()) {
  if (!TakeBlock(this)) KeepUntilDeleted();
}
Object::Object(const Object&) : Object() {}
Object::Object(LivesInScene) : Object() { KeepUntilDeleted(); }

void Object::KeepUntilDeleted() {
  // The flag lets a second call add no second keeper.
  if (std::exchange(life_->referencesKeep, false)) ++life_->keepers;  // itself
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
  if (isEndedByLife) return;
  if (!life_->referencesKeep) --life_->keepers;
  if (life_->references == 0 && life_->keepers == 0) delete life_;
}

void Object::Destroy() {
  if (ending_) return;
  // The hook may drop the last reference; this holds the memory until Mark has written.
  const KeptObject alive(this);
  ending_ = true;
  struct Mark {  // also when the hook fails
    ObjectLife& life;
    ~Mark() { life.destroyed = true; }
  } mark{*life_};
  OnDestroyed();
}

void Object::Own(Owned& owned) const {
  // Each entry stores the address of the pointer that leads to it, so it can unlink itself without
  // a search.
  owned.nextOwned = owned_;
  owned.previousOwned = &owned_;
  if (owned_) owned_->previousOwned = &owned.nextOwned;
  owned_ = &owned;
}

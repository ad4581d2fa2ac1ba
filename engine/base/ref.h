// Ref<T>: a reference to an Object, which reads as absent once the object is destroyed. Using an absent one
// with -> or * throws AbsentReference, which the frame logs; nothing ever reaches freed memory.
//
// Who keeps an object: things in a scene live until they are destroyed, however many references there are, so
// that references in circles do no harm. Any other object made with `new` lives as long as somebody refers to it;
// one that is a member or a local variable lives as long as that. A flow that
// runs inside an object (task.h) keeps its memory until the flow ends, though the object may be destroyed.
// T may be an interface that does not derive from Object, and may be incomplete where a Ref is only stored.
// Main thread only: the counts are not atomic.
#pragma once
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <utility>

class Object;

struct AbsentReference : std::runtime_error {
  AbsentReference() : std::runtime_error("a reference was used whose object is gone") {}
};

// Something kept elsewhere that must learn when an object's memory goes, such as an event handler.
struct Owned {
  Owned* nextOwned = nullptr;
  Owned** previousOwned = nullptr;
  bool gone = false;

  Owned() = default;
  Owned(const Owned&) = delete;
  Owned& operator=(const Owned&) = delete;

 protected:
  ~Owned();
};

// What is left of an object for those who still refer to it.
struct ObjectLife {
  Object* object;
  int references = 0;
  int keepers = 0;
  bool destroyed = false;
  bool referencesKeep = true;

  void Release() {  // a reference or a keeper has gone
    if (references == 0 || !referencesKeep) End();
  }

 private:
  void End();
};

class Object {
 public:
  Object();
  Object(const Object&);
  Object& operator=(const Object&) { return *this; }
  virtual ~Object();

  std::int64_t InstanceId() const { return instanceId_; }  // never used again in a process
  bool IsDestroyed() const { return life_->destroyed; }
  virtual void Destroy();  // at once; things in a scene override it and end with the frame

  void KeepUntilDeleted();  // its maker deletes it, whatever references come and go

  void Own(Owned& owned) const;
  ObjectLife& Life() const { return *life_; }

  static void* operator new(std::size_t size);
  static void operator delete(void* place);

 protected:
  // For things that belong to a scene: they keep themselves until StopLiving.
  struct LivesInScene {};
  explicit Object(LivesInScene);
  void StopLiving();

  virtual void OnDestroyed() {}  // the last moment at which references still find the object

 private:
  mutable Owned* owned_ = nullptr;
  ObjectLife* life_;
  bool ending_ = false;
  std::int64_t instanceId_;
};

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <class U>
    requires std::is_base_of_v<Object, U> && std::is_convertible_v<U*, T*>
  Ref(U* target) : target_(target), life_(target ? &static_cast<const Object*>(target)->Life() : nullptr) {
    if (life_) ++life_->references;
  }
  Ref(const Ref& other) : target_(other.target_), life_(other.life_) {
    if (life_) ++life_->references;
  }
  Ref(Ref&& other) noexcept
      : target_(std::exchange(other.target_, nullptr)), life_(std::exchange(other.life_, nullptr)) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : target_(other.target_), life_(other.life_) {
    if (life_) ++life_->references;
  }
  Ref& operator=(Ref other) noexcept {
    std::swap(target_, other.target_);
    std::swap(life_, other.life_);
    return *this;
  }
  ~Ref() {
    if (life_ && --life_->references == 0) life_->Release();
  }

  explicit operator bool() const { return life_ && !life_->destroyed; }
  T* Get() const { return *this ? target_ : nullptr; }  // null once destroyed
  T* operator->() const { return Checked(); }
  T& operator*() const { return *Checked(); }
  const void* Identity() const { return life_; }  // also tells destroyed targets apart

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

 private:
  template <class U>
  friend class Ref;
  T* Checked() const {
    if (!*this) throw AbsentReference();
    return target_;
  }
  T* target_ = nullptr;
  ObjectLife* life_ = nullptr;
};

// Keeps an object's memory, for code that runs inside it.
class KeptObject {
 public:
  KeptObject() = default;
  explicit KeptObject(const Object* object) : life_(object ? &object->Life() : nullptr) {
    if (life_) ++life_->keepers;
  }
  KeptObject(KeptObject&& other) noexcept : life_(std::exchange(other.life_, nullptr)) {}
  KeptObject& operator=(KeptObject other) noexcept {
    std::swap(life_, other.life_);
    return *this;
  }
  ~KeptObject() {
    if (life_ && --life_->keepers == 0) life_->Release();
  }
  bool Is(const Object* object) const { return life_ && object && life_ == &object->Life(); }

 private:
  ObjectLife* life_ = nullptr;
};

template <class T, class... Arguments>
Ref<T> MakeRef(Arguments&&... arguments) {
  return Ref<T>(new T(std::forward<Arguments>(arguments)...));
}

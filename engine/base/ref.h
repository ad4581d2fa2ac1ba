// Ref<T>: a counted reference to an Object, which reads as absent once the object is destroyed.
//
// Destroy() ends an object's life in the game: from then on every Ref to it tests false. Its memory stays
// until the last Ref goes, so code that still runs inside it (a waiting flow, an event handler) is safe.
// T may be an interface that does not derive from Object, and may be incomplete where a Ref is only stored.
// Main thread only: the count is not atomic.
#pragma once
#include <cstddef>
#include <cstdint>
#include <type_traits>
#include <utility>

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

class Object {
 public:
  Object();
  Object(const Object&);
  Object& operator=(const Object&) { return *this; }
  virtual ~Object();

  std::int64_t InstanceId() const { return instanceId_; }  // never used again in a process
  bool IsDestroyed() const { return destroyed_; }
  virtual void Destroy();  // at once; things in a scene override it and end with the frame

  void Own(Owned& owned) const;
  void AddReference() const { ++references_; }
  void ReleaseReference() const {
    if (--references_ == 0) delete this;
  }

 protected:
  virtual void OnDestroyed() {}  // the last moment at which references still find the object

 private:
  mutable Owned* owned_ = nullptr;
  mutable int references_ = 0;
  bool ending_ = false, destroyed_ = false;
  std::int64_t instanceId_;
};

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <class U>
    requires std::is_base_of_v<Object, U> && std::is_convertible_v<U*, T*>
  Ref(U* target) : target_(target), object_(target) {
    if (object_) object_->AddReference();
  }
  Ref(const Ref& other) : target_(other.target_), object_(other.object_) {
    if (object_) object_->AddReference();
  }
  Ref(Ref&& other) noexcept
      : target_(std::exchange(other.target_, nullptr)), object_(std::exchange(other.object_, nullptr)) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : target_(other.target_), object_(other.object_) {
    if (object_) object_->AddReference();
  }
  Ref& operator=(Ref other) noexcept {
    std::swap(target_, other.target_);
    std::swap(object_, other.object_);
    return *this;
  }
  ~Ref() {
    if (object_) object_->ReleaseReference();
  }

  explicit operator bool() const { return object_ && !object_->IsDestroyed(); }
  T* Get() const { return *this ? target_ : nullptr; }  // null once destroyed
  T* operator->() const { return target_; }             // valid memory as long as this Ref lives
  T& operator*() const { return *target_; }
  const Object* Identity() const { return object_; }    // also of a destroyed target

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

 private:
  template <class U>
  friend class Ref;
  T* target_ = nullptr;
  const Object* object_ = nullptr;
};

template <class T, class... Arguments>
Ref<T> MakeRef(Arguments&&... arguments) {
  return Ref<T>(new T(std::forward<Arguments>(arguments)...));
}

// ReferencePool: records that are made by the thousand, such as scores, are kept and used again.
//
//   Pooled<MissionScore> score = ReferencePool::Acquire<MissionScore>();
//
// A record goes back into the pool, cleared, when its Pooled goes or is reset. One that can't be cleared is dropped.
#pragma once
#include <memory>
#include <typeinfo>

#include "engine/base/ref.h"

class IReference {
 public:
  virtual ~IReference() = default;
  virtual void Clear() = 0;  // makes it as good as new
};

class ReferencePool {
 public:
  struct Return {
    void operator()(IReference* reference) const { Release(reference); }
  };

  // The one that has waited longest, or a new one.
  template <class T>
  static std::unique_ptr<T, Return> Acquire() {
    if (IReference* reference = TakeFree(typeid(T)))
      return std::unique_ptr<T, Return>(dynamic_cast<T*>(reference));
    T* made = new T();
    if constexpr (std::is_base_of_v<Object, T>) made->KeepUntilDeleted();  // references don't end it
    return std::unique_ptr<T, Return>(made);
  }
  static int FreeCount(const std::type_info& type);
  static void ClearAll();

 private:
  static IReference* TakeFree(const std::type_info& type);
  static void Release(IReference* reference);
};

template <class T>
using Pooled = std::unique_ptr<T, ReferencePool::Return>;

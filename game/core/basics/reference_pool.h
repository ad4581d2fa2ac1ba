// ReferencePool: records that are made by the thousand, such as scores, are kept and used again.
//
//   Pooled<MissionScore> score = ReferencePool::Acquire<MissionScore>();
//
// A record goes back into the pool, cleared, when its Pooled goes or is reset.
#pragma once
#include <memory>
#include <typeinfo>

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
    IReference* reference = TakeFree(typeid(T));
    return std::unique_ptr<T, Return>(reference ? static_cast<T*>(reference) : new T());
  }
  static int FreeCount(const std::type_info& type);
  static void ClearAll();

 private:
  static IReference* TakeFree(const std::type_info& type);
  static void Release(IReference* reference);
};

template <class T>
using Pooled = std::unique_ptr<T, ReferencePool::Return>;

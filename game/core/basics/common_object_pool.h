// CommonObjectPool: copies of one template that are hidden and shown again instead of being made anew.
#pragma once
#include <deque>
#include <string>

#include "engine/scene/template.h"

template <class T>
class CommonObjectPool {
 public:
  CommonObjectPool(int defaultSize, SceneObject* parent, std::string templatePath)
      : parent_(parent), templatePath_(std::move(templatePath)) {
    for (int i = 0; i < defaultSize; ++i) pool_.push_back(DefaultCreate());
  }
  virtual ~CommonObjectPool() = default;

  // The one that has waited longest.
  Ref<T> GetObject() {
    while (!pool_.empty() && !pool_.front()) pool_.pop_front();  // destroyed with its parent
    if (pool_.empty()) pool_.push_back(DefaultCreate());
    const Ref<T> object = pool_.front();
    pool_.pop_front();
    object->Owner()->SetActive(true);
    return object;
  }
  void ReturnObject(Ref<T> object) {
    if (!object) return;
    object->Owner()->SetParent(parent_.Get(), Reparent::KeepWorld);
    object->Owner()->SetActive(false);
    pool_.push_back(std::move(object));
  }
  void Release() {  // those that are out of the pool stay
    for (const Ref<T>& object : pool_)
      if (object) object->Owner()->Destroy();
    pool_.clear();
  }

 protected:
  virtual Ref<T> DefaultCreate() {
    Ref<T> made = Instantiate<T>(templatePath_, parent_.Get());
    if (!made) made = SceneObject::Create(std::string(TypeName<T>()), parent_.Get())->template GetOrAdd<T>();
    made->Owner()->SetActive(false);
    return made;
  }

 private:
  std::deque<Ref<T>> pool_;
  Ref<SceneObject> parent_;
  std::string templatePath_;
};

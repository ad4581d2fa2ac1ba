// IObjectHandle: a loaded asset. Each load gives a handle of its own, which its owner releases exactly once,
// by Release or by tying it to a scene object. The asset may go after that, unless somebody still uses it.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"

template <class TObject = void>
class IObjectHandle;

template <>
class IObjectHandle<void> : public Object {
 public:
  virtual const std::string& Key() const = 0;
  virtual bool IsReleased() const = 0;
  virtual void Release() = 0;  // a second time, it does nothing
};

template <class TObject>
class IObjectHandle : public IObjectHandle<> {
 public:
  virtual std::shared_ptr<const TObject> Content() const = 0;
};

// Releases the handles it holds when its scene object is destroyed.
class AssetSelfRelease : public Component {
 public:
  std::vector<std::string> handleKeys;  // for people who look at the object
  COMPONENT(Component, handleKeys)

  void AddHandle(const Ref<IObjectHandle<>>& handle);
  void AddHandles(const std::vector<Ref<IObjectHandle<>>>& handles);

 protected:
  void OnDestroyed() override { ReleaseHandles(); }

 private:
  void ReleaseHandles();
  std::vector<Ref<IObjectHandle<>>> _objectHandles;
};

namespace AssetModuleUtil {

void RegisterSelfRelease(const Ref<IObjectHandle<>>& handle, SceneObject* onGo);

}  // namespace AssetModuleUtil

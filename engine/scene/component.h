// Component: a piece of behaviour on a scene object. Derive from it, list the fields that templates fill, and
// override the hooks you need:
//
//   class CurtainSound : public Component {
//    public:
//     float delay = 0;
//     Ref<Text> title;                       // filled by the template's object named "title"
//     void PlayOpenSound();
//     COMPONENT(Component, delay, title)
//    protected:
//     void OnStart() override;
//   };
//   REGISTER_TYPE(CurtainSound)              // in the .cpp file
//   OPERATIONS(CurtainSound, PlayOpenSound)  // what clip events and authored events may call
#pragma once
#include "engine/base/event.h"
#include "engine/base/record.h"
#include "engine/base/ref.h"
#include "engine/base/routine.h"

class SceneObject;
struct DisplayNode;

#define COMPONENT(Base, ...)   \
  RECORD_OF(Base, __VA_ARGS__) \
  const TypeInfo& Type() const override { return Info(); }

class Component : public Object {
 public:
  Component() : Object(LivesInScene()) {}
  RECORD()
  virtual const TypeInfo& Type() const { return Info(); }
  bool Is(const TypeInfo& type) const;  // or extends it

  SceneObject* Owner() const { return owner_; }  // its scene object: there as long as the component is
  bool IsEnabled() const { return enabled_; }    // its own switch
  bool IsRunning() const { return running_; }    // switched on, and its object active in a scene
  void SetEnabled(bool enabled);

  // Ends the component at the end of the frame; from now on nothing finds, draws or updates it.
  void Destroy() override;
  bool IsDying() const { return dying_; }

  // Parts of the UI say here what they add to the picture (engine/ui/display_list.h).
  virtual void Display(DisplayNode& node) { (void)node; }

  // Routines end with the component, and when its object is deactivated.
  RoutineHandle StartRoutine(Routine routine);
  void StopRoutine(RoutineHandle handle);
  void StopAllRoutines();

 protected:
  // In order of life. "Created" comes once, inside the call that adds or instantiates, with all template
  // fields set; on an inactive object at its first activation. "Start" comes at the beginning of the next frame.
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  virtual void OnStart() {}
  virtual void OnFixedUpdate() {}  // every 0.02 s of game time, before physics
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}  // after animation: may read and correct poses
  virtual void OnDisabled() {}
  void OnDestroyed() override {}  // always comes, also when the component never was active

  virtual void OnRectChanged() {}
  virtual void OnFocus(bool hasFocus) { (void)hasFocus; }
  virtual void OnPause(bool isPaused) { (void)isPaused; }
  virtual void OnQuit() {}

 private:
  friend class ObjectCopier;
  friend class TemplateReader;
  friend class SceneObject;
  friend class World;
  friend class RectTransform;
  void Refresh();
  void FinishDestroy();

  SceneObject* owner_ = nullptr;
  KeptObject ownerMemory_;  // a flow may run in a destroyed component, and still ask for its owner
  RoutineHost routines_{this};
  int place_ = -1;  // in the world's list of running components
  bool enabled_ = true;
  bool running_ = false;
  bool created_ = false;
  bool started_ = false;
  bool dying_ = false;
};

struct RecordProbe {};
template <class T>
concept HasOwnType = std::is_base_of_v<Component, T> &&
    std::is_same_v<decltype(&T::template EachField<RecordProbe>), void (T::*)(RecordProbe&)>;

// The component as a T, or null. Many are asked in each frame, and dynamic_cast is slow: it serves only for
// interfaces, and for classes without a COMPONENT line of their own.
template <class T>
T* As(Component* component) {
  if constexpr (HasOwnType<T>)
    return component && component->Is(T::Info()) ? static_cast<T*>(component) : nullptr;
  else
    return dynamic_cast<T*>(component);
}

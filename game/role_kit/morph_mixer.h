// MorphMixer: corrects single bones after the animator has moved them, as a fuller body needs it: arms a little further
// off. Each mix begins from the pose that the bones were made in.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

ENUM(MorphMixMode, int, Override = 0, Additive = 1)
ENUM(MorphMixValueType, int, Position = 0, Rotation = 1, Scale = 2)

struct MorphMixValueInfo {
  MorphMixValueType type = MorphMixValueType::Position;  // all against the bone above; rotations in degrees
  Vector3 to;                                            // to override with
  Vector3 offset;                                        // to add
  RECORD(type, to, offset)
};

struct MorphMixTransformInfo {
  std::string path;  // of the bone, from the figure on
  MorphMixMode mode = MorphMixMode::Override;
  std::vector<MorphMixValueInfo> valueInfos;
  RECORD(path, mode, valueInfos)
};

class MorphMixer : public Component {
 public:
  bool overrideContinuously = false;  // else only once, and what the animator moves goes on from there

  void SwitchMorph(const std::vector<MorphMixTransformInfo>& mix);
  COMPONENT(Component, overrideContinuously)

 protected:
  void OnCreated() override;
  void OnLateUpdate() override;

 private:
  struct Place {
    Ref<SceneObject> bone;
    Vector3 position, scale;
    Quaternion rotation;
  };
  struct Mixed {
    Ref<SceneObject> bone;
    MorphMixTransformInfo info;
  };
  void Remember(SceneObject& object);

  std::vector<Place> original_;
  std::vector<Mixed> mix_;
  bool isOverridden_ = false;
};

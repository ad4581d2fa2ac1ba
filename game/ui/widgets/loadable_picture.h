// LoadablePicture: shows a large picture by its asset id on the Picture2D beside it. Nothing shows until it is there.
#pragma once
#include "engine/base/task.h"
#include "engine/ui/image.h"

class AssetProgress;
class ProgressLoading;

class LoadablePicture : public Component {
 public:
  std::string picture;           // "pictures/noor_half"
  int softness = 0;              // out of focus: as if it were so many times halved
  bool isBeforeAnother = false;  // a person before her place: one ring is enough, and it is the place's
  void Show(const std::string& id);
  COMPONENT(Component, picture, softness, isBeforeAnother)

 protected:
  void OnCreated() override {
    if (!picture.empty()) Show(std::string(picture));  // else somebody may have set a texture already
  }

 private:
  Ref<ProgressLoading> ring_;  // while it is still on its way to this phone
  Task<> Load(std::string id);
  void ShowRing(const Ref<AssetProgress>& progress);
};

// PhotoFlash: lights up the whole screen when the cut-scene takes a photo.
#pragma once
#include "engine/scene/component.h"

class PhotoFlash : public Component {
 public:
  COMPONENT(Component)

 protected:
  void OnCreated() override;

 private:
  void Flash();
};

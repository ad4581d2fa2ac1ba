// PhoneFriend: at the top of her phone one sees who writes: the client of the photo that is being played.
#pragma once
#include "engine/scene/component.h"

class LoadableImageHandle;
class LoadablePicture;
class Text;

class PhoneFriend : public Component {
 public:
  Ref<LoadablePicture> place, caller;
  Ref<Text> callerName;
  Ref<LoadableImageHandle> callerSign;  // beside the messages
  COMPONENT(Component, place, caller, callerName, callerSign)

 protected:
  void OnCreated() override;
};

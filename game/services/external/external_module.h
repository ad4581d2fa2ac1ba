// ExternalModule: one of the game's doors to a service outside it. ExternalManager holds them all and calls what they
// do while the game starts.
#pragma once
#include "engine/base/ref.h"

class ExternalModule : public Object {
 public:
  virtual void OnStartup() {}       // nothing else has begun
  virtual void OnPreGameInit() {}   // before the publisher's service is reached: the time to listen to it
  virtual void OnPostGameInit() {}  // after
};

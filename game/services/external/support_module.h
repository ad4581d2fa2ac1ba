// SupportModule: how the player reaches us.
#pragma once
#include "game/services/external/external_module.h"

class SupportModule : public ExternalModule {
 public:
  void ContactUs();  // a new mail to us
};

// StarRow: how many stars a thing has, of those that it can have. Each child shows one.
#pragma once
#include "engine/ui/image.h"

class StarRow : public Component {
 public:
  int count = 0;
  SpriteName full, empty;
  void SetCount(int newCount);
  COMPONENT(Component, count, full, empty)

 protected:
  void OnEnabled() override { SetCount(count); }
};

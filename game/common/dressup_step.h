// DressupStep: what comes between the clothes and the end of a dress-up, such as her pose for the runway. Its template lies on
// the sheet, in the place of the clothes. The button below it goes on as soon as nothing is missing; the way back leads to the
// clothes.
#pragma once
#include <functional>
#include <string>

#include "game/characters/role/role.h"

class DressupStep : public Component {
 public:
  std::string view;                 // of the stage, meanwhile
  int place = 2, steps = 3;         // the clothes come before it: she reads "2/3"
  std::function<void()> onChanged;  // for the dress-up: what is missing may have changed

  virtual void Begin(Ref<Role> her) = 0;
  virtual void End() = 0;                   // back to the clothes
  virtual std::string Missing() const = 0;  // says what she still has to choose; empty: nothing
  virtual void Remind() = 0;                // she wanted to go on without it
  COMPONENT(Component, view, place, steps)
};

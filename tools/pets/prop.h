// Things that a cat plays with, from one line each.
#pragma once
#include "engine/draw/picture.h"
#include "tools/tailor/table/description.h"
#include "tools/tailor/table/panel.h"

struct Prop {
  enum Bone { Root, Body, WingL, WingR };
  static constexpr float bodyHeight = 30;  // where it rolls around
  Model model;                             // its texture is called "Wool"
  Picture wool;                            // empty when none of it is
};
Prop MakeProp(const Description& line);

// Item icons: the garment alone, from the front, filling the frame.
#pragma once
#include "tools/tailor/pictures/painter.h"

class IconMaker {
 public:
  explicit IconMaker(const std::string& textures, int size = 256);
  // Turned by some degrees more; long, narrow clothes up to `widest` times wider than they are.
  Picture Make(Model model, const std::string& category, float turn = 0, float widest = 1.42f);

 private:
  Painter painter_;
};

// Item icons: the garment alone, from the front, filling the frame.
#pragma once
#include "painter.h"

class IconMaker {
 public:
  explicit IconMaker(const std::string& textures);
  Picture Make(Model model, const std::string& category);

 private:
  Painter painter_;
};

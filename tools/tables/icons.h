// Icons of items that have no 3D model: a drawn shape, and colours to fill in.
#pragma once
#include "sheet.h"

class IconPainter {
 public:
  IconPainter(const std::string& content, const std::string& output);

  // The cell names a shape of content/art/items, its main colour, and as wanted the colour of its trim and a
  // pattern: "tote #8BB58A #F5B53F checks".
  void Paint(const SheetRow& row, const std::string& id);
  // The same, but with the main colour of another row's icon: a hair style in a hair colour.
  void Paint(const SheetRow& row, const std::string& id, const SheetRow& colour);
  void Write() const;  // once all is well; icons of items that are gone are removed

 private:
  struct Cell {
    std::string shape, pattern, main, trim;
  };
  static Cell Read(const SheetRow& row);
  void Paint(const SheetRow& row, const std::string& id, const Cell& cell);

  std::string shapes_, output_, shading_, patterns_;
  Dict<std::string, std::string> painted_;  // the SVG by item
};

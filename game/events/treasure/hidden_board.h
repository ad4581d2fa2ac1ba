// HiddenBoard: a square of the beach, and what lies below it. Columns count from the left, rows from above.
#pragma once
#include "game/events/treasure/hidden_config.h"

struct HiddenField {
  int x = 0, y = 0;
  bool operator==(const HiddenField&) const = default;
};

struct HiddenThing {
  const HiddenItemConfig* config;
  HiddenField place;           // its first field
  float slotX = 0, slotY = 0;  // the middle of its place in the case, in cells of that
  int slotWidth = 1, slotHeight = 1;
  bool Covers(HiddenField field) const;
};

class HiddenBoard {
 public:
  static constexpr int MAPS = 7, FIRST_MAPS = 3;  // a first run takes one of these
  // Null when it can't be played; the log says why.
  static const HiddenBoard* Find(int map, int stage);

  int Size() const { return size_; }
  const std::vector<HiddenThing>& Things() const { return things_; }
  const HiddenThing* ThingAt(HiddenField field) const;  // null: only sand

 private:
  void Read(int map, int stage);
  int size_ = 0;
  std::vector<HiddenThing> things_;
};

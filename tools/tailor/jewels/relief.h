// A thing as its picture shows it: each shape of a drawing in content/art/items becomes a soft volume, or lies raised on
// those below it. So what she wears looks like what was bought.
#pragma once
#include "tools/tailor/table/description.h"
#include "tools/tailor/table/surface.h"

struct ReliefPart {
  Surface mesh;
  std::string colour;
  bool isMain = false;  // in the thing's own colour, where its print goes
  bool isClear = false;
};

class Relief {
 public:
  // Of the shapes of drawn=FILE, those from number from= to to=, in the colours main= and trim=. All lengths are units
  // of the drawing, which is 96 wide.
  // Of a pair only the one on the left.
  explicit Relief(const Words& words, bool isPair = false);

  // Both sides, at most so thick, with the drawing's upper left corner at the origin and y upwards. What lies over one
  // of the places `clear` is glass.
  std::vector<ReliefPart> Carve(float thick, size_t triangles, const std::vector<vec2>& clear = {}) const;
  vec2 Low() const { return low_; }
  vec2 High() const { return high_; }
  vec2 Top(bool onTheRight) const;  // the highest point of that half

 private:
  static constexpr int size = 288, fine = 3;  // points of the maps, and how many a unit has
  using Map = std::vector<float>;
  struct Shape {
    Map inside;  // how deep within it a point lies; negative outside
    std::string colour;
    vec2 low{96}, high{0};      // what it fills
    float cover = 1, most = 0;  // how opaque it is, and its deepest point
    bool isMain = false;
  };
  static float At(const Map& map, vec2 place);

  std::vector<Shape> shapes_;
  vec2 low_{96}, high_{0};  // what the shapes fill
};

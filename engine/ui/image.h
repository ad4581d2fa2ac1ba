// Image: a sprite in the object's rectangle, Area: a plain colour, and Picture2D: any other texture, such as a photo.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/enumeration.h"
#include "engine/ui/graphic.h"

struct Sprite;
class Texture;

ENUM(FillDirection, int, None, Right, Left, Up, Down, Clockwise, CounterClockwise)

// A sprite by its name in the pages, as templates write it: sprite="ui/button_main".
struct SpriteName {
  const Sprite* sprite = nullptr;  // none: nothing is drawn
  SpriteName() = default;
  SpriteName(const Sprite* sprite) : sprite(sprite) {}
  explicit operator bool() const { return sprite != nullptr; }
  friend bool operator==(const SpriteName&, const SpriteName&) = default;
};
bool ParseText(std::string_view text, SpriteName& out);  // false, and none, when there is no such sprite
std::string PrintText(const SpriteName& value);

// Another look of an image, which many may share: an icon in one of its colours, or greyed.
struct ImageMaterial {
  SpriteName sprite;  // the same drawing in other colours; none: the image's own
  Color color;        // over all of it
  bool grey = false;
  RECORD(sprite, color, grey)
};

class Image : public Graphic {
 public:
  SpriteName sprite;
  ImageMaterial material;  // as it was drawn, unless somebody says otherwise
  FillDirection fill = FillDirection::None;
  float amount = 1;  // of the fill, 0 to 1
  bool tiled = false;
  bool keepShape = false;  // fits the sprite into the rectangle instead of stretching it

  void SetNativeSize();
  Vector2 PreferredSize(float room) const override;
  void Draw(Batch2D& batch, const DisplayItem& item) override;
  COMPONENT(Graphic, sprite, material, fill, amount, tiled, keepShape)
};

// A plain area of colour.
class Area : public Graphic {
 public:
  void Draw(Batch2D& batch, const DisplayItem& item) override;
  COMPONENT(Graphic)
};

class Picture2D : public Graphic {
 public:
  std::shared_ptr<const Texture> texture;
  bool covers = false;  // keeps its shape: what would stand out on two sides is cut off. Else it is stretched
  void Draw(Batch2D& batch, const DisplayItem& item) override;
  COMPONENT(Graphic, texture, covers)
};

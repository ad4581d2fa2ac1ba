#include "engine/ui/text.h"

#include "engine/base/type_info.h"
#include "engine/draw/batch_2d.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/display_list.h"
#include "engine/ui/style.h"

REGISTER_TYPE(Text)
OPERATIONS(Text, SetText)

TextStyle Text::CurrentStyle() const {
  static const TypeRole plain;
  const TypeRole* role = Style::FindType(type);
  if (!role) role = &plain;
  TextStyle style;
  style.size = size > 0 ? size : role->size;
  style.isBold = role->isBold;
  const Vector2 point = AlignmentPoint(align);
  style.across = static_cast<TextAcross>(static_cast<int>(point.x * 2));
  style.upright = static_cast<TextUpright>(2 - static_cast<int>(point.y * 2));
  style.lineHeight = role->lineHeight / role->size;
  style.letterSpacing = letterSpacing;
  style.smallestSize = style.size * shrinkTo;
  style.maxLines = maxLines;
  style.wraps = wraps;
  style.hasEqualDigits = equalDigits || role->hasEqualDigits;
  style.isRich = rich;
  return style;
}

float Text::PreferredWidth() const { return ::PreferredWidth(text, CurrentStyle()); }
float Text::PreferredHeight(float width) const { return ::PreferredHeight(text, CurrentStyle(), width); }

Vector2 Text::PreferredSize() const {
  const float width = PreferredWidth(), room = Owner()->Rect() ? Owner()->Rect()->Width() : 0;
  return {width, PreferredHeight(wraps && room > 0 && room < width ? room : 0)};
}

const TextLayout& Text::Shown() const {
  const Vector2 box = Owner()->Rect()->Size();
  const TextStyle style = CurrentStyle();
  if (box != laidOutSize_ || text != laidOutText_ || !(style == laidOutStyle_)) {
    laidOutSize_ = box;
    laidOutText_ = text;
    laidOutStyle_ = style;
    layout_ = LayOutText(text, style, box);
  }
  return layout_;
}

void Text::Draw(Batch2D& batch, const DisplayItem& item) {
  if (text.empty()) return;
  TextLook look;
  look.outline = outline;
  look.outlineColor = outlineColor.WithAlpha(outlineColor.a * item.alpha);
  look.effects = EffectsOf(*this, item);
  const Rect place = Owner()->Rect()->LocalRect();
  batch.Text(Shown(), {place.x, place.y}, ShownColor(item), look);
}

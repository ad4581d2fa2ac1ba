/*
 * Builds a TextStyle from the label's fields and its role, and measures and lays out the text only
 * when asked. Two caches serve this: measured_ for the preferred size, layout_ for what is drawn.
 * Both compare text and style with those of last time, so the public fields can be set directly
 * and nothing needs to be told. Draw takes the layout from Shown and adds what doesn't affect the
 * lines, such as colour, outline and letters shown.
 */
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
  // Doubling turns 0, 0.5 and 1 into the enum values 0, 1 and 2. Upright counts from the other
  // end, so a y of 1 becomes 0; the order of both enums matters here.
  style.across = static_cast<TextAcross>(static_cast<int>(point.x * 2));
  style.upright = static_cast<TextUpright>(2 - static_cast<int>(point.y * 2));
  // A ratio to the role's size, not the label's: 40 to 32 gives 1.25, also when `size` overrides
  // the role.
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

Vector2 Text::PreferredSize(float room) const {
  const TextStyle style = CurrentStyle();
  Measured& known = measured_;
  // A width below 0 means never measured. Replacing the whole record also sets room back to -1, so
  // that a height for the old text can't be returned.
  if (known.width < 0 || known.text != text || !(known.style == style)) {
    // A box of exactly its width would break it.
    known = {.text = text, .style = style, .width = std::ceil(::PreferredWidth(text, style) + 0.5f)};
    known.height = ::PreferredHeight(text, style, 0);
  }
  if (!wraps || room >= known.width) return {known.width, known.height};
  // Only the latest narrow room is remembered; asking for two by turns measures each time.
  if (room != known.room) {
    known.room = room;
    known.heightThere = ::PreferredHeight(text, style, room);
  }
  return {room, known.heightThere};
}

// A last line of a single word looks like a mistake in centred texts.
void Text::BalanceLines(const TextStyle& style, Vector2 box) const {
  const std::size_t lines = layout_.lines.size();
  // Only text that is whole and at full size is balanced; trials in narrower boxes must not cost a
  // line, a cut or a smaller font.
  if (style.across != TextAcross::Center || lines < 2 || lines > 4 || layout_.isCut ||
      layout_.fontSize < style.size)
    return;
  // Halves the interval until it is at most 4 wide. `wide` is the full box or a width that passed,
  // `narrow` the lower limit or one that failed. A box of 400 starts with 200 to 400, tries 300
  // first and needs six trials.
  float narrow = box.x / 2, wide = box.x;
  while (wide - narrow > 4) {
    const float middle = (narrow + wide) / 2;
    const TextLayout tried = LayOutText(text, style, {middle, box.y});
    const bool fits =
        tried.lines.size() == lines && !tried.isCut && tried.fontSize == style.size && tried.size.x <= middle;
    (fits ? wide : narrow) = middle;
  }
  // Half of the width given up: 400 narrowed to 300 moves the text by 50, which keeps it centred.
  indent_ = (box.x - wide) / 2;
  layout_ = LayOutText(text, style, {wide, box.y});
}

const TextLayout& Text::Shown() const {
  const Vector2 box = Owner()->Rect()->Size();
  const TextStyle style = CurrentStyle();
  // The size starts at -1, -1, so that the first call lays out even an empty text.
  if (box != laidOutSize_ || text != laidOutText_ || !(style == laidOutStyle_)) {
    laidOutSize_ = box;
    laidOutText_ = text;
    laidOutStyle_ = style;
    indent_ = 0;
    layout_ = LayOutText(text, style, box);
    BalanceLines(style, box);
  }
  return layout_;
}

void Text::Draw(Batch2D& batch, const DisplayItem& item) {
  if (text.empty()) return;
  TextLook look;
  look.outline = outline;
  look.outlineColor = outlineColor.WithAlpha(outlineColor.a * item.alpha);
  look.effects = EffectsOf(*this);
  look.letters = lettersShown;
  const Rect place = Owner()->Rect()->LocalRect();
  // Must come before indent_ is read below, since a new layout may change it.
  const TextLayout& shown = Shown();
  batch.Text(shown, {place.x + indent_, place.y}, ShownColor(item), look);
}

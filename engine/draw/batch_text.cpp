// The texts of Batch2D.
#include <algorithm>
#include <cmath>

#include "engine/draw/batch_2d.h"

// Keeps the red, green and blue of `color` and multiplies the two alphas, which sit in the top
// byte: 128 with 128 gives 128 * 128 / 255 = 64, while 255 leaves the other alpha as it is.
static std::uint32_t Fade(std::uint32_t color, std::uint32_t with) {
  return (color & 0xFFFFFF) | ((color >> 24) * (with >> 24) / 255) << 24;
}

// A still, upright text stands on whole pixels, its glyphs drawn for their very size. While it moves or
// grows, glyphs that are there already are stretched: else each frame would need new ones.
static bool StandsStill(TextLayout::Shown& shown, Vector2 place, float scale) {
  // A scale of 0 marks a text that wasn't shown before. It counts as still, so its first frame
  // gets glyphs of the exact size.
  const bool isFirst = shown.scale == 0;
  const bool isStill = isFirst || (shown.place == place && shown.scale == scale);
  // Glyphs made at scale 1 are stretched while the text grows to 1.4, as 1 > 0.98, and made anew
  // at 1.5, where 1 > 1.05 fails.
  const bool fits = shown.glyphScale > scale * 0.7f && shown.glyphScale < scale * 1.4f;
  if (isStill || shown.scale == scale || !fits) shown.glyphScale = scale;
  shown.place = place;
  shown.scale = scale;
  return isStill;
}

// Paints from back to front: shadow, outline, the glyphs themselves, then bars and sprites. Shadow
// and outline take the text's alpha too, so all fade together.
void Batch2D::Text(const TextLayout& text, Vector2 place, Color color, const TextLook& look) {
  if (color.a <= 0 && look.shadowColor.a <= 0) return;
  UseTexture(nullptr);
  const Corner origin = OnScreen(place.x, place.y, 0, 0);
  // StandsStill has to be on the left of &&: it must run for turned texts too, since it stores
  // place and scale for the next call and sets the glyphScale that AddGlyphs reads.
  const bool isCrisp = StandsStill(text.shown, {origin.x, origin.y}, scale_) && isUpright_;
  const auto add = [&](Vector2 offset, Color paint, float outline, float blur, bool ownColors) {
    AddGlyphs(text, place + offset, PackColor(paint), outline, blur, ownColors, isCrisp, look);
  };
  if (look.shadowColor.a > 0)
    add(look.shadowOffset, look.shadowColor.WithAlpha(look.shadowColor.a * color.a), look.outline,
        look.shadowBlur, false);
  if (look.outline > 0)
    add({}, look.outlineColor.WithAlpha(look.outlineColor.a * color.a), look.outline, 0, false);
  add({}, color, 0, 0, true);
  for (const TextBar& bar : text.bars) {
    Color paint = color;
    // A bar colour of 0 means the text's own. Else red is the lowest byte: 0xFF0000FF gives red 1
    // and alpha 1 * color.a.
    if (bar.color)
      paint = {float(bar.color & 255) / 255, float(bar.color >> 8 & 255) / 255,
               float(bar.color >> 16 & 255) / 255, float(bar.color >> 24) / 255 * color.a};
    Fill({place.x + bar.place.x, place.y + bar.place.y, bar.place.width, bar.place.height}, paint);
  }
  for (const TextSprite& sprite : text.sprites)
    Image({place.x + sprite.place.x, place.y + sprite.place.y, sprite.place.width, sprite.place.height},
          *sprite.sprite, Color{1, 1, 1, color.a}, {.effects = look.effects});
}

void Batch2D::AddGlyphs(const TextLayout& text, Vector2 place, std::uint32_t color, float outline, float blur,
                        bool ownColors, bool isCrisp, const TextLook& look) {
  const float scale = text.shown.glyphScale;
  Source source{.width = Atlas::Size, .height = Atlas::Size, .effects = look.effects};
  for (const TextGlyph& glyph : std::span(text.glyphs).first(std::min(look.letters, text.glyphs.size()))) {
    if (!glyph.glyph) continue;
    // The outline grows a glyph on both sides of a stroke, hence the half: at size 40 it is 0.6,
    // and strokes get 1.2 thicker.
    const float thicker = glyph.isThickened ? glyph.size * JapaneseBold / 2 : 0;
    GlyphLook wanted{.face = glyph.face,
                     .glyph = glyph.glyph,
                     .size = glyph.size * scale,
                     .outline = (outline + thicker) * scale,
                     .blur = blur * scale,
                     .isSlanted = glyph.isSlanted};
    source.color = ownColors && glyph.color ? Fade(glyph.color, color) : color;

    if (isCrisp) {
      const Corner pen = OnScreen(place.x + glyph.x, place.y + glyph.y, 0, 0);
      // Four shifts per glyph are enough for even spacing and keep the atlas small. A pen at 10.3
      // gives 41 quarters: whole 10, shift 0.25. floor keeps the shift positive left of 0 as well:
      // -0.3 gives whole -1, shift 0.75.
      const float quarters = std::round(pen.x * 4), whole = std::floor(quarters / 4);
      wanted.shift = quarters / 4 - whole;
      const AtlasGlyph drawn = atlas_->Find(wanted);
      if (!drawn.width) continue;
      source.layer = drawn.layer;
      // On whole pixels each texel meets one pixel. y grows upward but v downward, so the bottom
      // corners get v2.
      const float left = whole + drawn.left, top = std::round(pen.y) + drawn.top;
      const float right = left + drawn.width, bottom = top - drawn.height;
      const float u = drawn.x, v = drawn.y, u2 = u + drawn.width, v2 = v + drawn.height;
      Polygon quad;
      quad.Add({left, bottom, u, v2});
      quad.Add({right, bottom, u2, v2});
      quad.Add({right, top, u2, v});
      quad.Add({left, top, u, v});
      AddPolygon(quad, source);
      continue;
    }
    const AtlasGlyph drawn = atlas_->Find(wanted);
    if (!drawn.width) continue;
    source.layer = drawn.layer;
    // As far as the middle of the empty pixels around it: they smooth its edge, and what lies beyond in the
    // atlas never shows.
    constexpr float gap = 0.5f;
    // Turns atlas pixels back into the text's units: a glyph 20 pixels wide, made at scale 2,
    // covers (20 + 1) / 2 = 10.5 units.
    const float unit = 1 / scale;
    AddQuad({place.x + glyph.x + (drawn.left - gap) * unit,
             place.y + glyph.y + (drawn.top - drawn.height - gap) * unit, (drawn.width + 2 * gap) * unit,
             (drawn.height + 2 * gap) * unit},
            {drawn.x - gap, drawn.y - gap, drawn.width + 2 * gap, drawn.height + 2 * gap}, source);
  }
}

/*
 * Draws sprites, plain colours and textures into the rectangle of their object, each with one call
 * on the batch. Names of sprites become pointers when text is parsed, so drawing looks nothing up.
 */
#include "engine/ui/image.h"

#include "engine/assets/asset_kind.h"
#include "engine/base/type_info.h"
#include "engine/draw/batch_2d.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/display_list.h"

bool ParseText(std::string_view text, SpriteName& out) {
  out.sprite = Sprites::Find(text);
  // Before the sprites are loaded an unknown name is accepted as well, but the sprite stays null.
  return out.sprite || text.empty() || !Sprites::AreLoaded();
}
std::string PrintText(const SpriteName& value) { return value.sprite ? value.sprite->name : ""; }

REGISTER_TYPE(ImageMaterial)
REGISTER_TYPE(Image)
REGISTER_TYPE(Area)
REGISTER_TYPE(Picture2D)

ASSET_KIND(ImageMaterial, LoadRecord<ImageMaterial>)

void Image::SetNativeSize() {
  if (sprite && Owner()->Rect()) Owner()->Rect()->SetSize(sprite.sprite->Size());
}

Vector2 Image::PreferredSize(float) const {
  // A sliced sprite stretches to any size and so asks for none; the layout then falls back on the
  // rectangle's present size.
  return sprite && !sprite.sprite->IsSliced() ? sprite.sprite->Size() : Vector2();
}

void Image::Draw(Batch2D& batch, const DisplayItem& item) {
  if (!sprite) return;
  // The material only replaces a sprite: an image without one of its own draws nothing, whatever
  // the material names.
  const Sprite& drawn = material.sprite ? *material.sprite.sprite : *sprite.sprite;
  Rect place = Owner()->Rect()->LocalRect();
  if (keepShape && place.width > 0 && place.height > 0) {
    const Vector2 native = drawn.Size();
    // The tighter side decides: a sprite of 100 x 50 in a place of 200 x 200 gets the scale 2, not
    // 4, and is centred as 200 x 100.
    const float scale = std::min(place.width / native.x, place.height / native.y);
    const Vector2 size = native * scale;
    place = {place.Center().x - size.x / 2, place.Center().y - size.y / 2, size.x, size.y};
  }
  ImageLook look;
  look.fill = static_cast<ImageFill>(fill);
  look.amount = amount;
  look.isTiled = tiled;
  look.effects = EffectsOf(*this);
  if (material.grey) look.effects |= GreyEffect;
  batch.Image(place, drawn, ShownColor(item) * material.color, look);
}

void Area::Draw(Batch2D& batch, const DisplayItem& item) {
  batch.Fill(Owner()->Rect()->LocalRect(), ShownColor(item));
}

void Picture2D::Draw(Batch2D& batch, const DisplayItem& item) {
  if (!texture) return;
  // Textures repeat: without a pixel's distance the lower edge would shine in above the upper one.
  const float x = 1.0f / float(std::max(texture->Width(), 3)),
              y = 1.0f / float(std::max(texture->Height(), 3));
  const Rect place = Owner()->Rect()->LocalRect();
  // At a width of 100 this is 0.01 to 0.99. The minimum of 3 above leaves at least a third to
  // show, even of a texture one pixel wide.
  Rect part = {x, y, 1 - 2 * x, 1 - 2 * y};
  if (covers && place.width > 0 && place.height > 0) {
    // How much wider the place is in shape than the texture. A place of 200 x 100 for a square
    // texture gives 2: the full width is shown, but only the middle half of the height.
    const float wider = place.width / place.height * float(texture->Height()) / float(texture->Width());
    const float width = part.width * std::min(wider, 1.0f), height = part.height / std::max(wider, 1.0f);
    part = {0.5f - width / 2, 0.5f - height / 2, width, height};
  }
  batch.Picture(place, *texture, ShownColor(item), part, EffectsOf(*this));
}

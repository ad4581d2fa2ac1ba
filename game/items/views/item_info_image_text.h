// ItemInfoImageText: a sign with its word: what a mission asks for, or a style that earns a bonus.
#pragma once
#include "engine/ui/text.h"
#include "game/items/catalogue/dress_category.h"
#include "game/items/catalogue/dress_traits.h"
#include "game/ui/widgets/loadable_image.h"

class ItemInfoImageText : public Component {
 public:
  Ref<Image> _mImage;
  Ref<LoadableImage> loadableImage;  // in its place, where a card has one
  Ref<Text> text;
  COMPONENT(Component, _mImage, loadableImage, text)

  Image* image() const;
  void SetText(std::string info);
  void SetSprite(const Sprite* sprite);  // in its own size

  void SetReqColor(DressColor color);
  void SetReqTag(DressTag2 tag);
  void SetReqCategory(DressCategory category);  // None: anything
  void SetBonus(DressTag1 tag);
};

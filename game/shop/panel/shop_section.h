// ShopSection: a row of the shop, with all that one group of its table sells. Its object has the group's name.
#pragma once
#include <string>

#include "engine/scene/component.h"

class ShopItemCard;
class Text;

class ShopSection : public Component {
 public:
  std::string card;   // the part that shows an item
  std::string known;  // hidden until she has had one of these
  Ref<SceneObject> cards;
  Ref<Text> heading;

  void Fill();  // without items it is hidden
  COMPONENT(Component, card, known, cards, heading)
};

// CollectionHead: a collection in the wardrobe's list: its name, how much of it she has, and what its event says.
#pragma once
#include "engine/scene/component.h"

class GameTimeText;
class LoadableImage;
class QzButton;
class Slider;
class Text;
struct WardrobeCollection;

class CollectionHead : public Component {
 public:
  Ref<LoadableImage> icon;
  Ref<Text> name, count, price;
  Ref<Slider> bar;
  Ref<SceneObject> lock, isNew, offer, time, sale;  // offer: what a premium one costs
  Ref<Text> saleText;
  Ref<QzButton> test;  // for testers: somebody is dressed from it

  void Show(const WardrobeCollection& collection);
  COMPONENT(Component, icon, name, count, price, bar, lock, isNew, offer, time, sale, saleText, test)

 private:
  void ShowEvent(const WardrobeCollection& collection);
};

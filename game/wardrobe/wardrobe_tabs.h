// WardrobeTabs: the parts of the wardrobe. A tap brings one to the upper edge of the list; scrolling moves the mark.
#pragma once
#include <functional>
#include <vector>

#include "engine/scene/component.h"
#include "game/items/catalogue/wardrobe_collection_config.h"

class Toggle;

class WardrobeTab : public Component {
 public:
  Ref<SceneObject> dot;
  WardrobeCollectionType type = WardrobeCollectionType::None;
  COMPONENT(Component, dot)
};

class WardrobeTabs : public Component {
 public:
  std::function<void(WardrobeCollectionType)> onChoose;

  void Show(const std::vector<WardrobeCollectionType>& types);
  void Mark(WardrobeCollectionType type);
  void RefreshDots();
  COMPONENT(Component)

 private:
  void Choose(const Ref<WardrobeTab>& tab);
  std::vector<Ref<WardrobeTab>> tabs_;
};

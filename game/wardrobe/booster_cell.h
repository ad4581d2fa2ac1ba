// BoosterCell: one kind of boosters and how many she has.
#pragma once
#include <string>

#include "engine/base/math.h"
#include "engine/draw/sprites.h"
#include "engine/scene/component.h"

class LoadableImage;
class Text;

class BoosterCell : public Component {
 public:
  Ref<LoadableImage> boosterIcon;
  Ref<Text> name, count;
  Color color, noneColor;  // of the count

  void Show(const std::string& id);
  COMPONENT(Component, boosterIcon, name, count, color, noneColor)

 protected:
  void OnCreated() override;

 private:
  std::string id_;
};

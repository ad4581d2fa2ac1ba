// StarUpPrice: what new stars cost, and in the places of the top bar what she has of it. It follows what she has.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/common/wardrobe/star_up.h"

class CurrencyText;
class LoadableImage;
class Text;

class StarUpPrice : public Component {
 public:
  Ref<LoadableImage> boosterIcon;
  Ref<Text> boosters, coins;
  Color color, missingColor;

  void Show(const StarUpCost& cost);
  COMPONENT(Component, boosterIcon, boosters, coins, color, missingColor)

 protected:
  void OnCreated() override;

 private:
  void Refresh();
  StarUpCost cost_;
};

class StarUpCounters : public Component {
 public:
  Ref<CurrencyText> ownedCoins, ownedBoosters;
  Ref<LoadableImage> ownedIcon;

  void Show(const std::string& booster);
  COMPONENT(Component, ownedCoins, ownedBoosters, ownedIcon)

 protected:
  void OnCreated() override;

 private:
  void Refresh();
  std::string booster_;
};

// DiscountView: how much cheaper an offer is.
#pragma once
#include <string>

#include "engine/scene/component.h"

class Text;

class DiscountView : public Component {
 public:
  Ref<Text> discountTxt;
  void InitUI(float discount);  // what is left of the price: 0.7 shows 30%
  void InitUI(const std::string& text);
  COMPONENT(Component, discountTxt)
};

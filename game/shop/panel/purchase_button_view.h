// PurchaseButtonView: makes a button say what something costs. The number turns red while she can't pay it; before the
// store has named its price the button is off.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Image;
class QzButton;
class ShopItem;
class Text;

class PurchaseButtonView : public Component {
 public:
  Ref<Text> label;
  Ref<Image> icon;
  Color color, tooDearColor;  // of the number

  void SetPurchase(ShopItem& item);
  QzButton& Button() const;
  COMPONENT(Component, label, icon, color, tooDearColor)

 protected:
  void OnCreated() override;

 private:
  void Refresh();
  Ref<ShopItem> item_;
};

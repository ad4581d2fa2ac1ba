#include "game/shop/panel/purchase_button_view.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/items/shop_item.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(PurchaseButtonView)

static const char* SignOf(EPurchaseType type) {
  if (type == EPurchaseType::HardCurrency) return "currency/gem";
  if (type == EPurchaseType::RV) return "glyph/video";
  return type == EPurchaseType::SoftCurrency ? "currency/coin" : nullptr;
}

void PurchaseButtonView::OnCreated() {
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory, const std::string&, int) { Refresh(); });
}

QzButton& PurchaseButtonView::Button() const { return *Owner()->Get<QzButton>(); }

void PurchaseButtonView::SetPurchase(ShopItem& item) {
  item_ = &item;
  const char* sign = SignOf(item.PurchaseType());
  icon->Owner()->SetActive(sign != nullptr);
  if (sign) icon->sprite = Sprites::Find(sign);
  if (item.PurchaseType() == EPurchaseType::RV) icon->color = color;
  Refresh();
}

void PurchaseButtonView::Refresh() {
  if (!item_ || IsDying()) return;
  const std::string price = item_->GetPriceDisplay();
  label->SetText(item_->PurchaseType() == EPurchaseType::RV
                     ? GameMultilingualModule::GetLocalizationText("txt_Shop_Free")
                     : price);
  label->color = item_->CanPay() ? color : tooDearColor;
  Button().SetInteractable(!price.empty());
}

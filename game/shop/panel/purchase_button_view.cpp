/*
 * Shows the price of one shop item on a button and keeps it up to date. SetPurchase remembers the
 * item and settles what depends on the way of paying, such as the ticket counter. Refresh does
 * what can change later: text, colour and whether the button can be pressed. It runs again
 * whenever a prop changes, so spending gems elsewhere can turn the number red here.
 */
#include "game/shop/panel/purchase_button_view.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/common/rewarded_video/ticket_counter.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/items/shop_item.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(PurchaseButtonView)

static const char* SignOf(EPurchaseType type) {
  if (type == EPurchaseType::HardCurrency) return "currency/gem";
  // With one ticket or more the ticket's sign stands here, with none the video's.
  if (type == EPurchaseType::RV) return SkipTickets::Count() > 0 ? "glyph/ticket" : "glyph/video";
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
  const bool isVideo = item.PurchaseType() == EPurchaseType::RV;
  if (isVideo) icon->color = color;
  Owner()->GetOrAdd<TicketCounter>()->SetEnabled(isVideo);
  Refresh();
}

void PurchaseButtonView::Refresh() {
  // Props can change before an item has been set, or while the button is being destroyed.
  if (!item_ || IsDying()) return;
  const std::string price = item_->GetPriceDisplay();
  const bool isVideo = item_->PurchaseType() == EPurchaseType::RV;
  if (isVideo) icon->sprite = Sprites::Find(SignOf(EPurchaseType::RV));  // her tickets may have come or gone
  label->SetText(isVideo ? GameMultilingualModule::GetLocalizationText("txt_Shop_Free") : price);
  label->color = item_->CanPay() ? color : tooDearColor;
  // Tests the price itself and not the label, which has a text of its own for videos.
  Button().SetInteractable(!price.empty());
}

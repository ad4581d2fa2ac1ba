/*
 * Sells the missing pieces of a look page by page. Show sorts the pieces into pages by currency,
 * and ShowPage builds the front one. Both leaving and buying end in Leave, which drops that page
 * and shows the next, until none is left and the panel closes. Buy charges what ShowPrice last put
 * into shown_, and checks it against a fresh Total before and after the wait for more currency.
 * The destruction of the popup ends the task that Ask waits for.
 */
#include "game/shop/pieces/dressup_submit_buy_popup.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_look.h"
#include "game/common/analytics/transaction.h"
#include "game/common/no_enough.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/analytics_popup.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DressupSubmitBuyPopup)

Task<> DressupSubmitBuyPopup::Ask(std::vector<std::string> ids) {
  const Ref<DressupSubmitBuyPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<DressupSubmitBuyPopup>("ui/DressupSubmitBuyPopup");
  if (!popup) co_return;
  popup->popupLocation = AnalyticsKey::Location_MainScene;
  popup->Show(ids);
  co_await popup->end_.Task();
}

void DressupSubmitBuyPopup::OnCreated() {
  // The original is hidden, and ShowPage makes its copies visible one by one.
  cell->Owner()->SetActive(false);
  for (const Ref<QzButton>& button : {closeButton, removeButton})
    button->onClick.Add(this, [this] { Leave(); });
  buyButton->onClick.Add(this, [this] { Buy().Forget(); });
}

void DressupSubmitBuyPopup::OnDestroyed() {
  // Told here and not in Leave, so Ask also ends when the popup is removed in some other way.
  end_.Succeed();
  UIPanel::OnDestroyed();
}

bool DressupSubmitBuyPopup::OnBackButtonPress() {
  Leave();
  return true;
}

// Gems first, then coins and rubies, and last what isn't for sale.
void DressupSubmitBuyPopup::Show(const std::vector<std::string>& ids) {
  // The order here is the order in which she sees the pages. The last keeps an empty currency,
  // which is what a piece without a price looks for below.
  pages_ = {{std::string(PropID::HardCurrency), {}},
            {std::string(PropID::SoftCurrency), {}},
            {std::string(PropID::ContestCurrency), {}},
            {}};
  for (const std::string& id : ids) {
    const PropItemConfig_Dress* dress = FindDress(id);
    const std::optional<Price> price = PriceOf(*dress);
    const std::string currency = price ? price->currency : "";
    std::ranges::find(pages_, currency, &Page::currency)->pieces.push_back({.dress = dress});
  }
  // Without this she would meet pages that have nothing on them. If no ids came in, all pages go
  // and ShowPage closes the panel at once.
  std::erase_if(pages_, [](const Page& page) { return page.pieces.empty(); });
  ShowPage();
}

void DressupSubmitBuyPopup::ShowPage() {
  if (pages_.empty()) return ClosePanel();
  Page& page = pages_.front();
  const bool isOne = page.pieces.size() == 1;
  title->SetText(GameMultilingualModule::GetLocalizationText(isOne ? "txt_DressSubmitBuy_Title_2"
                                                                   : "txt_DressSubmitBuy_Title"));
  removeButton->label->Owner()->Get<Text>()->SetText(GameMultilingualModule::GetLocalizationText(
      isOne ? "txt_DressSubmitBuy_Remove" : "txt_DressSubmitBuy_RemoveAll"));
  for (Piece& piece : page.pieces) {
    piece.button = Instantiate(cell.Get(), items.Get());
    SceneObject& view = *piece.button->Owner();
    view.SetActive(true);
    ShowRarity(view, piece.dress->rarity);
    LoadIcon(*view.GetInChildren<LoadableImage>(), piece.dress);
    // The handler keeps a reference into pieces, so that vector mustn't grow or shrink while its
    // page shows. Leave destroys the buttons before it erases the page.
    piece.button->onClick.Add(this, [this, &piece] {
      piece.isChosen = !piece.isChosen;
      ShowPrice();
    });
  }
  coins->SetActive(page.currency == PropID::SoftCurrency);
  gems->SetActive(page.currency == PropID::HardCurrency);
  rubies->SetActive(page.currency == PropID::ContestCurrency);
  buyButton->LetRead();
  ShowPrice();
}

// Analytics hear of each page as if it were a popup; the last one is told when all of it closes.
void DressupSubmitBuyPopup::Leave(const char* result) {
  // No page may go while Buy waits, since Buy goes on with the front one. An empty list means that
  // the panel is closing already, so further taps do nothing.
  if (pages_.empty() || isBuying_) return;
  for (const Piece& piece : pages_.front().pieces) piece.button->Owner()->Destroy();
  pages_.erase(pages_.begin());
  popupResult = result;
  if (!pages_.empty()) AnalyticsPopup::SendPopupClose(*this);
  ShowPage();
}

// Asks for the prices anew at each call, which is how Buy notices a change. With pieces at 80 and
// 50 both marked it gives 130; with the second unmarked, 80.
Price DressupSubmitBuyPopup::Total() const {
  Price total{pages_.front().currency};
  for (const Piece& piece : pages_.front().pieces)
    if (const std::optional<Price> price = PriceOf(*piece.dress);
        piece.isChosen && price && price->currency == total.currency)
      total.count += price->count;
  return total;
}

void DressupSubmitBuyPopup::ShowPrice() {
  // The sum of the marked pieces at the price of their lockId. If they usually cost 100 and 50 and
  // the first now costs 80, the total is 130 and the old price shows 150.
  int usual = 0;
  for (const Piece& piece : pages_.front().pieces) {
    piece.button->Owner()->Find("tick")->SetActive(piece.isChosen);
    piece.button->Owner()->Find("worn")->SetActive(piece.isChosen);
    if (const std::optional<Price> price = PriceOf(piece.dress->lockId); piece.isChosen && price)
      usual += price->count;
  }
  const Price total = shown_ = Total();
  // With nothing marked the total is 0, and there is nothing to buy.
  buyButton->Owner()->SetActive(total.count > 0);
  oldPrice->Owner()->SetActive(total.count < usual);
  oldPrice->SetText(NumberText(usual));
  Text& label = *buyButton->label->Owner()->Get<Text>();
  label.SetText(NumberText(total.count));
  label.color = total.CanPay() ? color : tooDearColor;
  buyButton->icon->Owner()->Get<Image>()->sprite = Sprites::Find(SpriteOfCurrency(total.currency));
}

Task<> DressupSubmitBuyPopup::Buy() {
  const Ref<DressupSubmitBuyPopup> self = this;
  if (std::exchange(isBuying_, true)) co_return;
  // A copy, because a tap on a piece during the wait runs ShowPrice and overwrites shown_.
  const Price price = shown_;
  // Total comes first: if the price has already changed, she isn't asked to get more currency for
  // it.
  const bool canPay = Total() == price && co_await NoEnough::Cover({price});
  // The popup may have gone during the wait, so this comes before any member is touched.
  if (!self || IsDying()) co_return;
  // Must be cleared before Leave, which does nothing while it is set.
  isBuying_ = false;
  if (Total() != price) buyButton->LetRead();  // a sale has ended since she read it
  // Nothing is bought at a price other than the one she tapped; she sees the new one and has to
  // tap again.
  if (!canPay || Total() != price || !price.CanPay()) co_return ShowPrice();
  AnalyticsTransaction transaction({.button = "buy", .reason = "unpurchased_bought"});
  // A piece that BuyPiece refuses isn't added to the transaction.
  for (const Piece& piece : pages_.front().pieces)
    if (piece.isChosen && BuyPiece(*piece.dress)) transaction.Add(piece.dress->id, 1);
  transaction.AddPrice(price).Tell();
  UISound::PlaySfx("audio/sfx/points");
  Leave(AnalyticsKey::PopupResult_Buy);
}

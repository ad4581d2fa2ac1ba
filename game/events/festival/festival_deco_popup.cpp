/*
 * Sells a festival's furniture for its coins: she taps pieces in a room, sees the sum and buys
 * them together. Show decides whether the popup comes at all, and ShowUI fits it to an invitation,
 * a lack of open places or a real choice. The selection lives in the items alone; each tap calls
 * onChange, and the popup adds up the prices afresh. A purchase pays first, then hands out,
 * reports and places the pieces, and at last presents them.
 */
#include "game/events/festival/festival_deco_popup.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/analytics/transaction.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/event_time_view.h"
#include "game/events/festival/festival_deco_reward_popup.h"
#include "game/events/festival/festival_module.h"
#include "game/events/special_currency_sale_popup.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(FestivalDecoItem)
REGISTER_TYPE(FestivalDecoPopup)

static FestivalModule& Festivals() { return GameEntry::GetModule<FestivalModule>(); }
static bool IsHers(const FestivalPiece& piece) {
  // Owning is read from the inventory each time, so a piece counts as hers as soon as AddItem has
  // run.
  return GameEntry::GetModule<GamePropManager>().GetItemCount(piece.id) > 0;
}

// ---- a piece in the room

void FestivalDecoItem::OnCreated() {
  Owner()->Get<QzButton>()->onClick.Add(this, [this] {
    // A tap turns the choice on or off, and the item redraws itself before onChange lets the popup
    // count the sum again.
    isSelect_ = !isSelect_;
    ShowState();
    onChange();
  });
  infoButton->onClick.Add(this, [this] { FestivalPiece::ShowInfo(piece_.id); });
}

void FestivalDecoItem::Show(const FestivalPiece& piece, std::string_view currency, bool canChoose) {
  piece_ = piece;
  canChoose_ = canChoose;
  icon->LoadSprite("icons/" + piece.id);
  coin->sprite = Sprites::Find(SpriteOfCurrency(currency));
  price->SetText(std::to_string(piece.price));
  UpdateState();
}

// Serves both a fresh item and one just bought: the choice is dropped, and ShowState then looks up
// anew whether the piece is owned.
void FestivalDecoItem::UpdateState() {
  isSelect_ = false;
  ShowState();
}

void FestivalDecoItem::ShowState() {
  const bool isHers = IsHers(piece_);
  // An owned piece can't be tapped, so it can't enter the selection and be paid for again.
  Owner()->Get<QzButton>()->SetInteractable(canChoose_ && !isHers);
  light->SetActive(isSelect_);
  infoButton->Owner()->SetActive(isSelect_);
  // The select mark stands for chosen and for owned alike, while the light and the info button
  // belong to a chosen piece only.
  select->SetActive(isSelect_ || isHers);
  tag->SetActive(!isHers);
}

// ---- the room

Task<PopupShowResult> FestivalDecoPopup::Show(bool isSeeMore) {
  const FestivalSale sale = FestivalSale::Current();
  // Nothing is shown without a sale coin or when she owns every piece. all_of is also true for an
  // empty list, so a festival without pieces ends here too.
  if (sale.coin.empty() || std::ranges::all_of(FestivalPiece::Of(sale.festival), &IsHers))
    co_return PopupShowResult::NotShow;
  const Ref<FestivalDecoPopup> popup = co_await GameEntry::GetModule<UIManager>().OpenUI<FestivalDecoPopup>(
      sale.coin == PropID::FestivalCoin_A ? "ui/FestivalDecoPop" : "ui/FestivalDecoPop_B");
  if (!popup) co_return PopupShowResult::NotShow;
  popup->sale_ = sale;
  popup->ShowUI(isSeeMore);
  bool isGoing = false;
  // The lambda writes to a local of this coroutine, which stays alive because the coroutine waits
  // for End below. The flag is set before closing, so it is already there when the wait is over.
  popup->seeMore->onClick.Add([&isGoing, popup] {
    isGoing = true;
    popup->popupResult = "see more";
    popup->ClosePanel();
  });
  co_await popup->End();
  if (!isGoing) co_return PopupShowResult::Ended;
  Home::Open(GameStateType::Decoration);
  co_return PopupShowResult::Interrupted;
}

void FestivalDecoPopup::ShowUI(bool isSeeMore) {
  const int open = FestivalPiece::OpenPlaces(),
            needed = GeneralDataMgr::GetInt("FestivalDeco_UnlockPlacements");
  const bool hasRoom = open >= needed;
  // If 3 places are needed and 2 are open, hasRoom is false: the pieces can be looked at but not
  // chosen, and the places button shows both numbers. The invitation never allows a choice,
  // however many places are open.
  const bool canChoose = !isSeeMore && hasRoom;
  popupName = canChoose ? "thematic_room_deco_offer" : "thematic_room_decoration_intro";
  time->Follow(Festivals().CurEvent());
  info->SetText(GameMultilingualModule::GetLocalizationText(isSeeMore || hasRoom ? "txt_Festival_Deco_Info1"
                                                                                 : "txt_Festival_Deco_Info"));
  const std::vector<FestivalPiece> pieces = FestivalPiece::Of(sale_.festival);
  for (FestivalDecoItem* item : items->GetAllInChildren<FestivalDecoItem>(true)) {
    // Items are matched to pieces by place. One without a piece is hidden and skipped, so it gets
    // neither an onChange nor a price.
    const auto piece = std::ranges::find(pieces, item->place, &FestivalPiece::place);
    item->Owner()->SetActive(piece != pieces.end());
    if (piece == pieces.end()) continue;
    item->onChange = [this] { UpdateSelect(); };
    item->Show(*piece, sale_.coin, canChoose);
  }
  // Just one of the three buttons is active: seeMore for the invitation, places when room is
  // lacking, buy when she can choose.
  seeMore->Owner()->SetActive(isSeeMore);
  places->Owner()->SetActive(!isSeeMore && !hasRoom);
  places->Owner()->GetInChildren<Text>(true)->SetText(
      GameMultilingualModule::GetLocalizationText("txt_Festival_Deco_Places", open, needed));
  places->onClick.Add<&FestivalDecoPopup::ClosePanel>(this);
  buy->Owner()->SetActive(canChoose);
  buy->icon->Owner()->Get<Image>()->sprite = Sprites::Find(SpriteOfCurrency(sale_.coin));
  buy->onClick.Add(this, [this] { OnClickBuy(); });
  // The label's own colour is kept before UpdateSelect can replace it with tooDear.
  usual_ = buy->label->color;
  UpdateSelect();
}

std::vector<FestivalDecoItem*> FestivalDecoPopup::Selected() const {
  std::vector<FestivalDecoItem*> selected = items->GetAllInChildren<FestivalDecoItem>();
  std::erase_if(selected, [](const FestivalDecoItem* item) { return !item->IsSelect(); });
  return selected;
}

// Adds up prices, not pieces: two chosen pieces at 30 and 50 give 80.
int FestivalDecoPopup::TotalCount() const {
  int sum = 0;
  for (const FestivalDecoItem* item : Selected()) sum += item->Piece().price;
  return sum;
}

void FestivalDecoPopup::UpdateSelect() {
  const int sum = TotalCount();
  // The button stays tappable even when the sum is too high, because that tap is what leads to the
  // coin offer.
  buy->SetInteractable(sum > 0);
  Text& text = *buy->Owner()->GetInChildren<Text>(true);  // hidden while she can't choose
  text.SetText(std::to_string(sum));
  if (sum > 0) text.color = Price{std::string(sale_.coin), sum}.CanPay() ? usual_ : tooDear;
}

void FestivalDecoPopup::OnUpdate() {
  EventPanel::OnUpdate();
  // An end of zero ticks means no time limit. A popup already hiding isn't closed again.
  if (sale_.end.ticks > 0 && GameGlobalUtil::Now() > sale_.end && !InHide()) ClosePanel();
}

// Price and pieces change in one call, and from then on nothing is chosen: a second tap buys nothing.
void FestivalDecoPopup::OnClickBuy() {
  // Pieces and sum are read before anything changes, since UpdateState below clears each choice.
  const std::vector<FestivalDecoItem*> selected = Selected();
  const int sum = TotalCount();
  if (selected.empty()) return;
  if (!Festivals().IsActive()) return ClosePanel();
  // Payment is the gate: if it fails, nothing is handed out and the selection stays for another
  // try.
  if (!Pay({{std::string(sale_.coin), sum}})) return OfferCoins().Forget();
  std::vector<FestivalPiece> bought;
  for (FestivalDecoItem* item : selected) {
    // The piece is copied before the item resets; the analytics, the placing and the reward popup
    // all work from these copies.
    bought.push_back(item->Piece());
    GameEntry::GetModule<GamePropManager>().AddItem(item->Piece().id, 1, 1, PropSource::Store);
    item->UpdateState();
  }
  // UpdateState doesn't call onChange, so the sum has to be brought back to zero here.
  UpdateSelect();
  popupResult = "buy";
  AnalyticsTransaction transaction({.button = "popup_thematic_room_deco_offer",
                                    .shop = "room_deco_offer",
                                    .reason = Format("room_deco_offer_{0}", bought.size())});
  // The price is entered as a loss and each piece as a gain; for two pieces the reason reads
  // room_deco_offer_2.
  transaction.Add(sale_.coin, -sum);
  for (const FestivalPiece& piece : bought) transaction.Add(piece.id, 1);
  transaction.Tell();
  for (const FestivalPiece& piece : bought) FestivalPiece::PutInPlace(piece.id);
  // The list is moved away here, so this stays after the loops that read it.
  Present(std::move(bought)).Forget();
}

Task<> FestivalDecoPopup::OfferCoins() {
  if (!EventsToggle::IsEnableSubFeature(ToggleFeature::Festival, FeatureSubType::PacksPopup)) co_return;
  const Ref<FestivalDecoPopup> self = this;
  co_await SpecialCurrencySalePopup::Show(
      Festivals().PathOf("ShopPopup"), std::string(Festivals().Packs()),
      {.shop = std::string(Festivals().Form().reports.shop), .source = "gameplay_click"},
      Festivals().CurEvent(), true);
  // She may have more coins after the sale popup, so the sum is coloured again for the same
  // selection.
  if (self && !IsDying()) UpdateSelect();
}

Task<> FestivalDecoPopup::Present(std::vector<FestivalPiece> bought) {
  const Ref<FestivalDecoPopup> self = this;
  co_await FestivalDecoRewardPopup::Show(std::move(bought));
  // With every piece owned there is nothing left to sell and the popup closes; otherwise it stays
  // open for more.
  if (self && !IsDying() && std::ranges::all_of(FestivalPiece::Of(sale_.festival), &IsHers)) ClosePanel();
}

static Task<PopupShowResult> Invite() {
  if (HomePopups::WasShown("FestivalDecoSeeMorePopup")) co_return PopupShowResult::NotShow;
  const PopupShowResult result = co_await FestivalDecoPopup::Show(true);
  // Marked only when the popup really came, so an invitation that had nothing to show may be tried
  // again.
  if (result != PopupShowResult::NotShow) HomePopups::SetShown("FestivalDecoSeeMorePopup");
  co_return result;
}
HOME_POPUP("FestivalDecoSeeMorePopup", Invite)

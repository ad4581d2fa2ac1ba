/*
 * Playing takes two steps: OnPlayClick pays for a card, then the board lets her open one and
 * reports back through onChosen. After each card the layer refreshes itself, and once all are open
 * Finish shows the closing popup and shuts the panel. FestivalEndPopup puts the same board to use
 * for a festival that has ended with a paid card still unopened, and keeps its caller waiting
 * until that card is chosen.
 */
#include "game/events/festival/festival_card_flip_layer.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/common/analytics/transaction.h"
#include "game/events/collection_finish_popup.h"
#include "game/events/event_time_view.h"
#include "game/events/festival/festival_board.h"
#include "game/events/festival/festival_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(FestivalCardFlipLayer)
REGISTER_TYPE(FestivalEndPopup)

static FestivalModule& Festivals() { return GameEntry::GetModule<FestivalModule>(); }

void FestivalCardFlipLayer::ShowEvent() {
  closeButton->onClick.Add(this, [this] { ClosePanel(); });
  play->onClick.Add(this, [this] { OnPlayClick(); });
  // Coins can change while the panel is open, for instance after a purchase, and the price colour
  // and play button have to follow.
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory, const std::string&, int) { Update(); });
  title->SetText(event_->name());
  time->Follow(event_);
  price->SetText(std::to_string(FestivalEvent::Price()));
  // Kept before the first Update, which may put tooDear over it.
  usual_ = price->color;
  cards->reason = "reward_thematic_event_gameplay";
  cards->onChosen = [this] {
    Update();
    if (event_ && event_->IsAllOpen()) Finish().Forget();
  };
  cards->Show(event_);
  Update();
}

void FestivalCardFlipLayer::Update() {
  if (!event_) return;
  const bool isOpening = cards->IsOpening();  // first she sees what it holds
  // The label waits for the reveal: it stays at, say, 4/12 during the flip and the reward popup,
  // and changes when onChosen calls Update.
  if (!isOpening) count->SetText(Format("{0}/{1}", event_->OpenCount(), FestivalTables::MAP_SIZE));
  price->color = event_->IsCanClaim() ? usual_ : tooDear;
  pick->SetActive(event_->IsPaid());
  // Play is hidden while a paid card waits to be chosen, so she can't pay for a second one before
  // opening the first.
  play->Owner()->SetActive(!isOpening && !event_->IsPaid() && !event_->IsAllOpen());
}

void FestivalCardFlipLayer::OnPlayClick() {
  if (!event_) return ClosePanel();
  // When the payment fails she is led to ways of getting more coins, and no transaction is
  // reported.
  if (!event_->PayCard()) return CurrencyEventWays::GetMore(Festivals(), "gameplay_click");
  AnalyticsTransaction({.button = "play", .reason = "thematic_voucher"})
      .Add(event_->Config().Coin(), -FestivalEvent::Price())
      .Tell();
  // The board goes first so that the cards can be tapped as soon as the prompt to pick one
  // appears.
  cards->Update();
  Update();
}

Task<> FestivalCardFlipLayer::Finish() {
  const Ref<FestivalCardFlipLayer> self = this;
  for (const char* button : {"Festival", "FestivalShop"}) MapButtons::Refresh(button).Forget();
  co_await CollectionFinishPopup::Open(Festivals().PathOf("FinishPopup"), *event_);
  // The finish popup can outlast this layer, which is closed only if it still exists.
  if (self) ClosePanel();
}

Task<bool> FestivalEndPopup::Show(FestivalEvent& event, std::string panel) {
  const Ref<FestivalEndPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<FestivalEndPopup>(panel);
  // If the panel didn't open, the caller learns it by false and the paid card stays unopened.
  if (!popup) co_return false;
  popup->cards->reason = "reward_thematic_unclaimed";
  popup->cards->onChosen = [popup = popup.Get()] {
    popup->popupResult = "pick a card";
    popup->Answer(true);
  };
  popup->cards->Show(&event);
  // Waits for the Answer given in onChosen; the back button is swallowed, so it doesn't end this
  // wait.
  co_await popup->answer_.Task();
  co_return true;
}

// What she has paid for is hers, however long ago the festival has ended.
static Task<PopupShowResult> ShowEndPick() {
  // The event is owned by this coroutine's frame, which keeps it alive while the popup works on
  // it.
  const std::unique_ptr<FestivalEvent> ended = Festivals().GetEndFestivalEvent();
  if (!ended) co_return PopupShowResult::NotShow;
  const std::string panel =
      Format("ui/Festival/Festival_EndPopup{0}", ended->Config().HasLanterns() ? "" : "_B");
  // co_await binds tighter than the conditional, so it is the awaited bool that picks the result.
  co_return co_await FestivalEndPopup::Show(*ended, panel) ? PopupShowResult::Ended
                                                           : PopupShowResult::NotShow;
}
HOME_POPUP("Festival_End", ShowEndPick)

/*
 * Lets a card be tapped only while the event has a paid one, then takes the chosen card through
 * its flip and the reward popup. Show binds the cards to an event, Update refreshes which can be
 * tapped, and Open ends by calling onChosen, which the owner must have set before that. Meanwhile
 * isOpening_ tells the owner to hold back its own display.
 */
#include "game/events/festival/festival_board.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/common/analytics/transaction.h"
#include "game/common/home.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/events/festival/festival_card_item_view.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(FestivalBoard)

void FestivalBoard::Show(Ref<FestivalEvent> event) {
  event_ = event;
  cards_ = Owner()->GetAllInChildren<FestivalCardItemView>(true);
  for (std::size_t i = 0; i < cards_.size(); ++i) {
    const Ref<FestivalCardItemView> card = cards_[i];
    // Positions count from 1, in the order in which the children are found.
    const int position = int(i) + 1;
    card->Init(position, event->GetPlayedRewardConfig(position));
    card->Owner()->Get<QzButton>()->onClick.Add(this, [this, card] { Open(card).Forget(); });
  }
  Update();
}

void FestivalBoard::Update() {
  for (FestivalCardItemView* card : cards_) card->SetClickEnable(event_ && event_->IsPaid());
}

Task<> FestivalBoard::Open(Ref<FestivalCardItemView> card) {
  const Ref<FestivalBoard> self = this;
  isOpening_ = true;
  // The card is opened in the event before the first wait, and the Update that follows takes the
  // new paid state to all cards before another tap can come.
  const Ref<GameReward> reward = event_ ? event_->OpenCard(card->Position()) : nullptr;
  Update();
  if (!reward) {
    isOpening_ = false;
    co_return onChosen();
  }
  // Three cards to a row: position 8 gives row 7 / 3 + 1 = 3 and column 7 % 3 + 1 = 2, so the name
  // is thematic_card_3_2.
  const int row = (card->Position() - 1) / 3 + 1, column = (card->Position() - 1) % 3 + 1;
  Tell({reward}, {.button = Format("thematic_card_{0}_{1}", row, column), .reason = reason});
  {
    // The lock lasts for the flip only; its block ends before the reward popup opens, which needs
    // touches itself.
    const TouchLock lock("FestivalCardFlipLayer_Reward");
    co_await card->PlayReward(*event_->GetPlayedRewardConfig(card->Position()));
  }
  // The board may be destroyed during a wait, so no member is touched before this check.
  if (!self) co_return;
  co_await ClothRewardPopup::OpenAsync({reward}, {.isForced = true});
  if (!self) co_return;
  // Cleared before onChosen, because the owner's Update reads IsOpening and would otherwise still
  // hold back its count and play button.
  isOpening_ = false;
  onChosen();
}

#include "game/common/rewarded_video/ticket_counter.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/core/start/game_state.h"
#include "game/items/flights/fly_targets.h"
#include "game/ui/panels/ui_panel.h"

REGISTER_TYPE(TicketCounter)

TicketCounter::TicketCounter() = default;
TicketCounter::~TicketCounter() = default;

// Not before its panel has its place among the others. In the shop the counter always shows.
void TicketCounter::OnUpdate() {
  const bool isInShop = GameStateMgr::Instance().CurState == GameStateType::Store;
  if (counter_ || isInShop || SkipTickets::Count() == 0) return;
  counter_ = std::make_unique<RaisedCounters>(
      std::vector<IRewardBars::Incoming>{{CurrencyBarType::SkipAds, 0}}, Owner()->GetInParents<UIPanel>());
}

void TicketCounter::OnDisabled() { counter_.reset(); }

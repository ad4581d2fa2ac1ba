/*
 * Fills the event's page from the saved run and lets her start the next battle. SetEvent goes
 * through the battles of the event, copies a hidden original row for each, and puts those still to
 * come above the played ones. AddNext binds the open battle to the module's wait, and its button
 * or a paid skip leads to PlayTopStylist. The rows are a picture of the record at the time of
 * SetEvent; only the wait is asked for anew through its callback.
 */
#include "game/events/top_stylist/top_stylist_event_info_pop.h"

#include <algorithm>
#include <ranges>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/events/skippable_wait.h"
#include "game/events/top_stylist/top_stylist_analytics.h"
#include "game/events/top_stylist/top_stylist_debug.h"
#include "game/events/top_stylist/top_stylist_event.h"
#include "game/events/top_stylist/top_stylist_play.h"
#include "game/events/top_stylist/top_stylist_record.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/missions/list/mission_progress.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(TopStylistEventInfoRankingItem)
REGISTER_TYPE(TopStylistEventInfoItem)
REGISTER_TYPE(TopStylistEventInfoPlayed)
REGISTER_TYPE(TopStylistEventInfoPop)

static TopStylistModule& Module() { return GameEntry::GetModule<TopStylistModule>(); }

// The first three places have texts of their own, the others share one that takes the number:
// place 0 gives txt_TopStylist_Info_Place_1, place 3 gives PlaceOther with 4.
std::string TopStylistPlaceText(int place) {
  return place >= 0 && place < 3
             ? GameMultilingualModule::GetLocalizationText(Format("txt_TopStylist_Info_Place_{0}", place + 1))
             : GameMultilingualModule::GetLocalizationText("txt_TopStylist_Info_PlaceOther", place + 1);
}

// The first of its presents stands for all.
void TopStylistEventInfoRankingItem::Init(const TopStylistBattleConfig& battle, int place) {
  const std::vector<RewardConfig> rewards = battle.RewardsOf(place);
  placeText->SetText(std::to_string(place + 1));
  descText->SetText(TopStylistPlaceText(place));
  rewardItem->SetActive(!rewards.empty());
  // A place without rewards has its present hidden above, and front() must not be called on an
  // empty list.
  if (rewards.empty()) return;
  countText->SetText(NumberText(rewards.front().count));
  LoadIcon(*iconImage, GameEntry::GetModule<GamePropManager>().GetItemConfig(rewards.front().rewardId));
}

void TopStylistEventInfoItem::Init(const TopStylistBattleConfig& battle) {
  titleText->SetText(TopStylistDebug::ShowElementId
                         ? battle.id
                         : GameMultilingualModule::GetLocalizationText(battle.battleName));
  descText->SetText(GameMultilingualModule::GetLocalizationText(battle.battleDescription));
  bgImage->Show(battle.battleBg);
}

void TopStylistEventInfoPlayed::ShowPlace(int playerRanking) {
  // Places beyond the list share the last rosette: with four rosettes, place 5 gets the one at
  // index 3. The list needs at least one entry.
  placeIcon->sprite = rosettes[std::min<std::size_t>(std::size_t(playerRanking), rosettes.size() - 1)];
  placeText->SetText(std::to_string(playerRanking + 1));
  place->SetText(TopStylistPlaceText(playerRanking));
}

void TopStylistEventInfoPop::SetEvent(Ref<IEvent> event) {
  EventInfoPage::SetEvent(std::move(event));
  // The originals stay hidden and serve only to be copied; each copy is switched on by itself.
  nextItem->Owner()->SetActive(false);
  playedItem->Owner()->SetActive(false);
  const TopStylistCurrentData* saved = TopStylistRecord::Event();
  if (!saved) return;
  bool hasNext = false;
  for (const TopStylistBattleConfig* battle : TopStylistRecord::BattlesOf(*saved)) {
    // Generic, because it is used on both the played and the next records, which are different
    // types with a battleId.
    const auto isIt = [battle](const auto& record) { return record.battleId == battle->id; };
    if (std::ranges::any_of(saved->playedBattleDatas, isIt)) continue;
    hasNext = true;
    // Only a battle that the record lists as next gets a working wait; later ones are shown
    // without it.
    AddNext(*battle, std::ranges::any_of(saved->nextBattleDatas, isIt));
  }
  nextBattleTagGo->SetActive(hasNext);
  completedTagGo->SetActive(!saved->playedBattleDatas.empty());
  // Done between the two loops, so that the tag comes after the battles ahead and before the
  // played rows that are added next.
  completedTagGo->SetAsLastSibling();
  // Played battles are recorded in order, so going backwards puts the latest on top.
  for (const TopStylistPlayedBattleData& played : std::views::reverse(saved->playedBattleDatas)) {
    const TopStylistBattleConfig* battle =
        TopStylistTables::Get().topStylistBattleConfig.Find(played.battleId);
    // The record may name a battle that the tables no longer have; its row is left out.
    if (!battle) continue;
    const Ref<TopStylistEventInfoPlayed> row = Instantiate(playedItem.Get(), rows.Get());
    row->Owner()->SetActive(true);
    row->Init(*battle);
    row->ShowPlace(played.playerRanking);
  }
  Module().MarkBattleSeen();
  TopStylistAnalytics::SendAvailable();
}

// Empty unless the event is active; an event with the id "a" would give "a_missioncard".
std::string TopStylistEventInfoPop::Place() const {
  const IEvent* event = CurrentEvent();
  return event && event->state() == EventState::Active ? event->eventId() + "_missioncard" : "";
}

// Only the one that comes next can be started, or waits.
void TopStylistEventInfoPop::AddNext(const TopStylistBattleConfig& battle, bool isOpen) {
  const Ref<TopStylistEventInfoItem> row = Instantiate(nextItem.Get(), rows.Get());
  row->Owner()->SetActive(true);
  row->Init(battle);
  int place = 0;
  const int competitors = TopStylistTables::Get().CompetitorsIn(battle);
  for (TopStylistEventInfoRankingItem* step :
       row->Owner()->GetAllInChildren<TopStylistEventInfoRankingItem>(true)) {
    // The row has a fixed set of steps, and those beyond the number of competitors are hidden:
    // with three competitors, places 0 to 2 remain. The place is counted up only in the next line,
    // after both uses.
    step->Owner()->SetActive(place < competitors);
    step->Init(battle, place++);
  }
  const Ref<WaitView> wait = row->Owner()->GetInChildren<WaitView>(true);
  wait->Owner()->SetActive(isOpen);
  // A battle that isn't open gets no handlers at all, so nothing in its row can start it.
  if (!isOpen) return;
  // A function rather than a value, so that the view sees the wait as it is after a skip.
  wait->GetWait = [] { return Module().Wait(); };
  wait->EndWait = [](WaitSkip skip) { Module().EndWait(skip); };
  // Shared by the button and the paid skip, so that both pass the same check before a battle
  // begins.
  const auto start = [progress = Ref<MissionProgress>(wait->Owner()->GetInChildren<MissionProgress>(true))] {
    if (progress->CheckForAcceptMission()) PlayTopStylist().Forget();
  };
  // Gems lead straight into the battle, while after a video she still has to press the button.
  wait->onSkipped.Add(this, [start, wait](WaitSkip skip) {
    if (skip.isByVideo)
      wait->isChosen = false;  // the button to begin is there now
    else
      start();
  });
  wait->start->Get<QzButton>()->onClick.Add(this, start);
}

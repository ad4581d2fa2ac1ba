// The debug panel's rows for the evening show: its events and battles without playing them, and what is drawn in it.
#include "engine/base/text.h"
#include "game/bots/top_stylist_bot_generator.h"
#include "game/common/dressup.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_switch.h"
#include "game/events/top_stylist/top_stylist_clock.h"
#include "game/events/top_stylist/top_stylist_debug.h"
#include "game/events/top_stylist/top_stylist_event.h"
#include "game/events/top_stylist/top_stylist_plan.h"
#include "game/events/top_stylist/top_stylist_record.h"

// More than a look: the module is first asked to check for an event, so showing a row that uses
// this can bring a new one.
static std::string EventId() {
  GameEntry::GetModule<TopStylistModule>().CheckGenerateEvent();
  return TopStylistRecord::Event() ? TopStylistRecord::Event()->id : "No event";
}

static std::string NextBattleId() {
  return TopStylistRecord::Battle() ? TopStylistRecord::Battle()->battleId : "No battles";
}

// Places are typed from 1 but recorded from 0: typing 3 records 2, while the answer shows 3 again.
static std::string CompleteBattle(const std::string& typed) {
  std::int64_t place = 0;
  if (!ParseInt(typed, place) || place < 1) return typed + ": Please input valid place";
  if (!TopStylistRecord::Battle()) return "No battles";
  // Taken before Finish, since afterwards the record may already stand at another battle, and the
  // answer would name the wrong one.
  const std::string battle = NextBattleId();
  TopStylistRecord::Finish({.eventId = TopStylistRecord::Event()->id,
                            .battleId = battle,
                            .place = int(place) - 1,
                            .end = GameGlobalUtil::Now()});
  CurrencyMenuTool::SetAutoChange(true);
  return Format("{0} [{1}]", battle, place);
}

// The typed text doesn't matter. The answer names the event that she has after the skip.
static std::string SkipEvent(const std::string&) {
  GameEntry::GetModule<TopStylistModule>().Skip({});
  return EventId();
}

// As Skip Event, but it counts as played.
static std::string CompleteEvent(const std::string&) {
  if (!TopStylistRecord::Event()) return EventId();
  // The next id has to be found first, because after EndEvent the record may no longer hold the
  // event that it is counted from.
  const std::string next = TopStylistRecord::EventAfter(TopStylistRecord::Event()->id);
  TopStylistRecord::EndEvent();
  GameEntry::GetModule<TopStylistModule>().Skip(next);
  return EventId();
}

// An event without battles, and so also an unknown id, is refused before the module hears of it.
static std::string SkipToEvent(const std::string& typed) {
  if (TopStylistTables::Get().BattlesOf(typed).empty()) return "Please input valid event id";
  GameEntry::GetModule<TopStylistModule>().Skip(typed);
  return EventId();
}

// ---- what chance brings: so many draws, for somebody who has played so many battles

static int draws = 10000;
static std::optional<std::int64_t> battles;  // none: as many as she has
// A typed 0 is something other than none: it asks for somebody who has never played, not for her
// own count.
static std::int64_t Battles() { return battles ? *battles : TopStylistRecord::PlayedEver(); }

// A text that isn't a number, or one below 1, leaves the former count in force. The count is
// shared by the three rows that draw.
static std::string SetDraws(const std::string& typed) {
  std::int64_t count = 0;
  if (!ParseInt(typed, count) || count < 1) return "Please input valid count";
  draws = int(count);
  return std::to_string(draws);
}

static std::string SetBattles(const std::string& typed) {
  std::int64_t count = 0;
  if (!ParseInt(typed, count) || count < 0) return "Please input valid count";
  battles = count;
  return std::to_string(count);
}

// How often somebody isn't ready in this round.
static std::string DrawLate(const std::string& typed) {
  const TopStylistRoundConfig* round = TopStylistTables::Get().topStylistRoundConfig.Find(typed);
  if (!round) return "Invalid round id: " + typed;
  int late = 0;
  // Each hit adds 1, so the answer is to be read against the number of draws: 1500 of 10000 is a
  // chance of about 15 percent.
  for (int i = 0; i < draws; ++i) late += TopStylistBotGenerator::MetRandomChance(round->nakedBotChance);
  return std::to_string(late);
}

// How often she is meant to get each place, from the first on.
static std::string DrawPlaces(const std::string& typed) {
  constexpr int rounds = 3;
  std::int64_t round = 0;
  const TopStylistWinRateConfig* rates = TopStylistTables::Get().WinRateAfter(Battles());
  if (!ParseInt(typed, round) || round < 1 || round > rounds || !rates) return "Please input valid round num";
  // One place fewer in each round: 4 in round 1, 3 in round 2 and 2 in round 3.
  std::vector<int> places(std::size_t(rounds + 2 - round));
  // The drawn place is used as an index, so it has to lie from 0 to one below the number of
  // places. The round, typed from 1, is also passed on counted from 0.
  for (int i = 0; i < draws; ++i)
    ++places[std::size_t(TopStylistPlan::DrawPlace(int(round) - 1, int(places.size()), *rates))];
  std::string text;
  // The counts are joined from the first place on, as in 5000/3000/2000, and together they make up
  // the number of draws.
  for (const int count : places) text += (text.empty() ? "" : "/") + std::to_string(count);
  return text;
}

// Answers how many draws brought a mini-game and how long these were on average. If 4000 of 10000
// draws give 20 seconds each and the others 0, that is 4000 and 20, because draws without a game
// don't lower the average.
static std::string DrawMiniGames(const std::string& typed) {
  double left = 0, sum = 0;
  if (!ParseFloat(typed, left)) return "Please input valid remaining time";
  int played = 0;
  for (int i = 0; i < draws; ++i) {
    const float seconds = TopStylistPlan::MiniGameSeconds(float(left));
    played += seconds > 0;
    sum += seconds;
  }
  // With no game at all the average is given as 0 rather than divided by zero.
  return Format("{0}/{1}", played, played ? sum / played : 0);
}

// The forced place is cleared before the text is looked at, so anything that isn't a place from 1
// up goes back to drawing. Typing 1 forces 0, the first place.
static std::string ForcePlace(const std::string& typed) {
  std::int64_t place = 0;
  TopStylistDebug::place.reset();
  if (!ParseInt(typed, place) || place < 1) return "as drawn";
  TopStylistDebug::place = int(place) - 1;
  return typed;
}

// ---- the round that she is being dressed for

static void EndRoundAt(int place) {
  // The clock exists only while a round holds it. Without one nothing happens, and the panel stays
  // open.
  if (TopStylistClock::current.expired()) return;
  // Set before the round is ended, so that it is there when the result is worked out. It is the
  // same value that ForcePlace sets.
  TopStylistDebug::place = place;
  DebugLayer::Close();
  Dressup::EndNow();
}

// Negative seconds take time away. The lock keeps the clock alive during the call, and without a
// round nothing is done.
static void AddTime(float seconds) {
  if (const auto clock = TopStylistClock::current.lock()) clock->AddTime(seconds);
}

// Adds the negative of what is left, so 12 seconds left become 0. The clock runs out by itself
// this way, without a forced place or a call to end the dressing. The panel closes even if there
// is no round.
static void EndTime() {
  if (const auto clock = TopStylistClock::current.lock()) clock->AddTime(-clock->SecondsLeft());
  DebugLayer::Close();
}

START_UP_STEP("TopStylist.AddDebug", [] {
  DebugLayerConfig& tab = *DebugLayer::Config().GetTab(GameDebugTabs::Event);
  tab.AddDefaultPrefabs("Top stylist")
      ->AddToggle(
          {DebugSwitch("Force Unlock", TopStylistDebug::ForceUnlock, "DebugKey_TopStylist_ForceUnlock"),
           DebugSwitch("Show Element Id", TopStylistDebug::ShowElementId,
                       "DebugKey_TopStylist_ShowElementId"),
           DebugSwitch("Skip Mini Game", TopStylistDebug::SkipMiniGame, "DebugKey_TopStylist_SkipMiniGame"),
           DebugSwitch("Skip Competition Show", TopStylistDebug::SkipCompetitionShow,
                       "DebugKey_TopStylist_SkipCompetitionShow")});
  // Makes a reader that shows the same hint each time. It keeps only the pointer, which is enough
  // for the literals given to it.
  const auto text = [](const char* words) { return [words] { return std::string(words); }; };
  // `save` is a plain function pointer, so the setters can't capture anything; what they share
  // lies in the statics above.
  const auto add = [&](const char* label, std::function<std::string()> read,
                       std::string (*save)(const std::string&)) {
    tab.AddInputField(MakeRef<DebugLayerInputFieldData>(label, std::move(read), save));
  };
  add("Complete Battle", NextBattleId, CompleteBattle);
  add("Complete Event", EventId, CompleteEvent);
  add("Skip Event", EventId, SkipEvent);
  add("Skip To Event", text(""), SkipToEvent);
  add("Her place in a round", text("as drawn"), ForcePlace);
  add("Random Count", [] { return std::to_string(draws); }, SetDraws);
  add("Naked Bot Chance", text("Input round id"), DrawLate);
  add("Battle Count", [] { return std::to_string(Battles()); }, SetBattles);
  add("Mini-Game Time", text("Input remaining time"), DrawMiniGames);
  add("Round Win Rate", text("Input round num [1~3]"), DrawPlaces);
  // The buttons are labelled from 1 to 4 and hand on 0 to 3. Each captures its own copy of the
  // place, since the loop's variable moves on.
  constexpr int competitors = 4;
  const auto places = tab.AddDefaultPrefabs("Round Fast Result");
  for (int place = 0; place < competitors; ++place)
    places->AddButton(Format("Place {0}", place + 1), [place] { EndRoundAt(place); });
  const auto clock = tab.AddDefaultPrefabs("Round Time");
  clock->AddButton("Force Timer End", &EndTime);
  clock->AddButton("Timer + 5s", [] { AddTime(5); });
  clock->AddButton("Timer - 5s", [] { AddTime(-5); });
})

// A clock that was wrong for a while costs her nothing for long, and brings nothing twice.
#include <map>
#include <set>

#include "engine/base/text.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "game/common/event_runs.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/singleton.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/contest/contest_module.h"
#include "game/events/fashion_week/fashion_week_module.h"
#include "game/events/festival/festival_module.h"
#include "game/events/fortune_wheel/fortune_wheel_module.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/events/maze/maze_module.h"
#include "game/events/repeat_schedule.h"
#include "game/events/sorting/sorting_module.h"
#include "game/events/treasure/hidden_module.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/game_prop_save_data.h"
#include "game/items/rewards/stylist_points.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/shop/shop_module.h"
#include "tests/game/whole_game.h"

namespace {

class WrongClock : public WholeGame {
 protected:
  WrongClock() {
    while (GameEntry::GetModule<StylistXpControl>().Level() < 13) AddStylistPoints(1000);
    Look();
  }
  static void Look() { GameEntry::GetModule<GameEventManager>().CheckGenerateEvent(); }
  static std::string Document() {
    GameEntry::GetModule<StorageManager>().Save();
    return Preferences::GetText(StorageManager::DOCUMENT_KEY);
  }
  void StartAnew(const std::string& document = Document()) {
    EndAllFrames();
    Files::DeleteFolder(folder + "/storage_backup");
    Preferences::SetText(StorageManager::DOCUMENT_KEY, document);
    Preferences::Save();
    RuntimeResetter::InitOnLoad();
    Scenes::Load("Init");
    for (int i = 0; i < 2000 && !Home::Player(); ++i) Frames(1);
    Look();
  }

  // All that is open now, by kind, and since when.
  static std::map<std::string, DateTime> Open() {
    std::map<std::string, DateTime> open;
    for (const Ref<IEvent>& event : GameEntry::GetModule<GameEventManager>().GetActiveEventList())
      if (event->IsShow()) open[NameOf(event->eventType())] = event->startTime();
    for (const Ref<ContestMission>& contest : GameEntry::GetModule<ContestModule>().All())
      if (contest->State() == ContestMissionState::Ready)
        open["contest " + NameOf(contest->Type())] =
            contest->End() - RepeatSchedule::Longest(EventTypeOf(contest->Type()));
    if (const auto* gift = GameEntry::GetModule<ShopModule>().FreeGiftCard(); gift && gift->IsReady())
      open["free gift"] = now;
    return open;
  }
  static void PlayWhateverOpens() {
    if (auto* day = GameEntry::GetModule<ChallengeManager>().Current()) {
      day->StartBattle();
      day->FinishBattle(500, 100, 0);
    }
    if (auto* day = GameEntry::GetModule<ZurizadaModule>().Current()) day->FinishRound(9999, {});
    for (const Ref<ContestMission>& contest :
         GameEntry::GetModule<ContestModule>().In(ContestMissionState::Ready))
      contest->Submit("OOTD_pose03");
    if (auto* gift = GameEntry::GetModule<ShopModule>().FreeGiftCard()) gift->Buy();
  }
};

// Two lives of one player: in one of them her clock was a year ahead for some days.
TEST_F(WrongClock, AYearAheadCostsNothingForLong) {
  now = DateTime(2027, 1, 4, 12);
  Look();
  now = DateTime(2027, 1, 19, 12);  // her first runs are over; hair and Fashion Week are on
  Look();
  const std::string before = Document();
  const DateTime today = now;
  std::vector<std::map<std::string, DateTime>> days;
  constexpr int length = 80;  // in which everything has its next date
  for (int day = 0; day < length; ++day, now = now.AddDays(1)) {
    Look();
    Frames(60);
    days.push_back(Open());
  }
  std::set<std::string> kinds;
  for (const auto& day : days)
    for (const auto& [kind, start] : day) kinds.insert(kind);
  EXPECT_GE(kinds.size(), 18u);

  for (const int ahead : {0, 4}) {
    SCOPED_TRACE(ahead);
    now = today.AddDays(365);
    StartAnew(before);
    for (int day = 0; day <= ahead; ++day, now = now.AddDays(1)) {
      Look();
      Frames(60);
      PlayWhateverOpens();
    }
    now = today;
    StartAnew();
    for (const auto& day : days) {
      SCOPED_TRACE(PrintText(now));
      Look();
      Frames(60);
      const std::map<std::string, DateTime> open = Open();
      for (const auto& [kind, start] : day)
        if (start > today.AddDays(1)) EXPECT_TRUE(open.contains(kind)) << kind;
      now = now.AddDays(1);
    }
  }
}

// Whoever sets her clock back when an event has ended finds it as she has left it.
TEST_F(WrongClock, TwoDaysBackBringNothingTwice) {
  const std::pair<CurrencyEventModule*, DateTime> events[] = {
      {&GameEntry::GetModule<FashionWeekModule>(), DateTime(2027, 1, 13, 9)},
      {&GameEntry::GetModule<HiddenModule>(), DateTime(2027, 1, 20, 9)},
      {&GameEntry::GetModule<ZodiacModule>(), DateTime(2027, 1, 25, 9)},
      {&GameEntry::GetModule<FestivalModule>(), DateTime(2027, 2, 24, 9)},
      {&GameEntry::GetModule<SortingModule>(), DateTime(2027, 3, 17, 9)},
      {&GameEntry::GetModule<MazeModule>(), DateTime(2027, 4, 14, 9)}};
  const auto goods = [] {
    std::map<std::string, int> all;
    for (const GamePropSaveItem& item :
         GameEntry::GetModule<StorageManager>().StorageData().propData->propList)
      all[item.id] = item.count;
    return all;
  };
  now = DateTime(2027, 1, 4, 12);
  Look();
  for (const auto& [event, start] : events) {
    SCOPED_TRACE(event->Form().name);
    now = start;
    Look();
    ASSERT_TRUE(event->IsActive());
    event->EditRun(event->CurEvent()->key).mainPopPlayed = true;
    GameEntry::GetModule<GamePropManager>().AddItem(event->Currency(), 40);
    const DateTime end = event->CurEvent()->endTime();
    now = end.AddSeconds(60);
    Look();
    EXPECT_FALSE(event->CurEvent());
    if (auto* track = dynamic_cast<TrackEventModule*>(event)) EXPECT_FALSE(track->GetEndRewards().empty());
    const std::map<std::string, int> had = goods();
    now = end.AddDays(-2);
    Frames(2);
    Look();
    EXPECT_FALSE(event->CurEvent()) << "it was settled";
    now = end.AddSeconds(120);
    Look();
    if (auto* track = dynamic_cast<TrackEventModule*>(event)) EXPECT_TRUE(track->GetEndRewards().empty());
    EXPECT_EQ(goods(), had);
  }

  FortuneWheelModule& wheel = GameEntry::GetModule<FortuneWheelModule>();
  now = DateTime(2027, 4, 22, 9);
  Look();
  ASSERT_TRUE(wheel.IsRunning());
  now = wheel.BaseEvent()->endTime().AddSeconds(60);
  Look();
  EXPECT_FALSE(wheel.IsRunning());
  now = now.AddDays(-2);
  Frames(2);
  Look();
  EXPECT_FALSE(wheel.IsRunning()) << "it was settled";

  GetTheLookModule& looks = GetTheLookModule::Get();
  now = DateTime(2027, 6, 6, 9);
  Look();
  looks.Current()->FinishTaskForDebugging();
  now = looks.Current()->saleOfEndTime().AddSeconds(60);
  Look();
  EXPECT_FALSE(looks.TakeForgotten().empty());
  ChallengeManager& day = GameEntry::GetModule<ChallengeManager>();
  while (day.Current()->Data().topScore < 1) day.Current()->FinishBattle(500, 100, 0);
  now = day.Current()->endTime().AddSeconds(60);
  EXPECT_FALSE(day.Complete().empty());
  const std::map<std::string, int> had = goods();
  for (const int days : {-2, 2}) {
    now = now.AddDays(days);
    Frames(2);
    Look();
    EXPECT_TRUE(looks.TakeForgotten().empty());
    EXPECT_TRUE(day.Complete().empty());
    for (const auto& [id, count] : goods())
      if (GameEntry::GetModule<GamePropManager>().GetDressConfigById(id)) EXPECT_TRUE(had.contains(id)) << id;
  }
}

}  // namespace

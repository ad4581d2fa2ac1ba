// A year with everything switched on, of a player who plays, buys, declines, stays away for weeks and comes back.
// YEAR_TALKS=1 says what each day has; YEAR_SEED=3 lives another one.
#include <map>
#include <set>

#include "engine/base/text.h"
#include "engine/loop/drive.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/game_event_manager.h"
#include "game/home/map/map_button_view.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/game_prop_save_data.h"
#include "game/missions/mission_manager.h"
#include "game/shop/items/purchase.h"
#include "tests/game/monkey.h"

namespace {

class Year : public Monkey {
 protected:
  Year() {
    pace = 4;
    Seed("YEAR_SEED");
    calendar.Seed(dice.Next());
  }
  ~Year() override {
    StorePurchase::IsDeclined = false;
    pace = 1;
  }

  void PlayMission() {
    MissionManager& missions = GameEntry::GetModule<MissionManager>();
    if (missions.IsAllMissionComplete()) return;
    ClientMission& next = *missions.Missions().front();
    missions.Accept(next);
    const int stars = dice.Range(1, next.Config().MostStars() + 1);
    missions.Finish(next, next.Config().ScoreOf(stars));
    const Task<PopupShowResult> popups = HomePopups::Run(TriggerTiming::MissionComplete);
    PressAround(6);
    while (!popups.IsDone() && !GoHome()) continue;
  }
  // Each of the round buttons beside her leads somewhere, and back.
  void TryMapButtons() {
    std::set<std::string> names;
    for (const MapButtonView* view : Scenes::FindComponents<MapButtonView>())
      names.emplace(view->Door().name);
    for (const std::string& name : names) {
      const std::vector<MapButtonView*> views = Scenes::FindComponents<MapButtonView>();
      const auto view = std::ranges::find_if(views, [&](const auto* v) { return v->Door().name == name; });
      if (view == views.end() || (*view)->IsLeaving()) continue;  // bought out meanwhile
      (*view)->Owner()->GetInChildren<QzButton>()->onClick();
      Frames(60);
      EXPECT_FALSE(Home::IsIdle()) << "the button " << name << " does nothing";
      PressAround(3);
      ASSERT_TRUE(GoHome()) << "stuck behind the button " << name << way;
    }
  }
  static std::map<std::string, int> Goods() {
    std::map<std::string, int> goods;
    for (const GamePropSaveItem& item :
         GameEntry::GetModule<StorageManager>().StorageData().propData->propList)
      goods[item.id] = item.count;
    return goods;
  }
  void CheckGoods() {
    for (const auto& [id, count] : Goods())
      if (GameEntry::GetModule<GamePropManager>().GetDressConfigById(id))
        EXPECT_LE(count, 1) << id << " is hers twice";
  }
  Random calendar;  // whatever she presses, the same days come
};

TEST_F(Year, OfAPlayerWhoComesAndGoes) {
  const bool isTalking = std::getenv("YEAR_TALKS");
  std::set<GameEventType> seen;
  std::set<std::string> runs;
  std::size_t mostButtons = 0;
  const DateTime begin = now;
  constexpr int yearAndMore = 390;  // festival and sorting table come on the last days
  for (int day = 0; now < begin.AddDays(yearAndMore); ++day) {
    SCOPED_TRACE(PrintText(now));
    way.clear();
    if (dice.Range(0, 10) == 0) OpenTheGame();
    StorePurchase::IsDeclined = dice.Range(0, 3) == 0;
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
    if (GameEntry::GetModule<StylistXpControl>().Level() < 20 || dice.Range(0, 3) == 0) PlayMission();
    PressAround(3);
    ASSERT_TRUE(GoHome()) << "stuck" << way;
    ASSERT_TRUE(Drive::FindVisible("MenuView/Mission")) << way;

    bool isNew = false;
    std::string today;
    for (const Ref<IEvent>& event : GameEntry::GetModule<GameEventManager>().GetActiveEventList()) {
      EXPECT_TRUE(!event->IsShow() || now <= event->saleOfEndTime()) << event->eventId() << " doesn't end";
      seen.insert(event->eventType());
      isNew |= runs.insert(event->eventId()).second && event->eventType() != GameEventType::OOTD;
      today += " " + event->eventId();
    }
    const std::size_t buttons = Scenes::FindComponents<MapButtonView>().size();
    if (isTalking && buttons > mostButtons)
      std::printf("%s level %d, %d buttons:%s\n", PrintText(now).c_str(),
                  GameEntry::GetModule<StylistXpControl>().Level(), int(buttons), today.c_str());
    mostButtons = std::max(mostButtons, buttons);
    if (isNew) TryMapButtons();
    if (HasFatalFailure()) return;
    CheckGoods();
    for (const LogMessage& message : log.messages)
      if (!message.isExpected && (message.kind == LogKind::Error || message.kind == LogKind::Exception))
        ADD_FAILURE() << message.text << way;
    log.messages.clear();
    now = now.AddDays(day == 20 || day == 40 ? 21 : calendar.Range(2, 10))
              .AddSeconds(calendar.Range(-3600, 3600));
  }
  if (std::getenv("YEAR_SEED")) return;  // in other years she may be away when something has its only date
  for (const GameEventType type :
       {GameEventType::GetTheLook, GameEventType::FashionWeek, GameEventType::Maze, GameEventType::Zurizada,
        GameEventType::HiddenTreasure, GameEventType::Festival, GameEventType::FortuneWheel,
        GameEventType::Birthstone, GameEventType::FantasySale, GameEventType::TopStylist,
        GameEventType::PiggyBank, GameEventType::DynamicOffer, GameEventType::EngagementOffer,
        GameEventType::Sorting, GameEventType::HairOffer, GameEventType::Zodiac, GameEventType::OOTD})
    EXPECT_TRUE(seen.contains(type)) << NameOf(type) << " has not come";
}

}  // namespace

// Behind each door that is open on some day of the year, somebody presses whatever can be pressed. She finds her way home,
// analytics learn of every coin and gem once, and what is hers is there again after a start.
// MONKEY_SEED=3 takes another day and level, MONKEY_STEPS=40 lets her press more behind each door.
#include <map>
#include <set>

#include "engine/base/text.h"
#include "game/common/analytics/prop_analytics.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/game_event_manager.h"
#include "game/home/map/map_button_view.h"
#include "game/home/menu/game_menu_view.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/game_prop_save_data.h"
#include "game/missions/mission_manager.h"
#include "game/shop/items/purchase.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/monkey.h"

namespace {

// Brings the player to a drawn level on a drawn day, then visits the active events, the doors on
// the map and three places of the menu, in a calm round and a hurried one. Visit compares the
// goods before and after with the transactions that EventsTold has gathered meanwhile, and expects
// a way home. Each round ends with a new start, after which the goods must be the same. The
// pressed paths gather in `way`, which is printed with failures.
class MonkeyBehindDoors : public Monkey {
 protected:
  using Goods = std::map<std::string, int>;
  MonkeyBehindDoors() {
    Seed("MONKEY_SEED");
    pace = 2;
  }
  ~MonkeyBehindDoors() override {
    // This flag is static and outlives the fixture: left set, it would still hold for a later test
    // in the same process.
    StorePurchase::IsDeclined = false;
    pace = 1;
  }

  static Goods Hers() {
    Goods goods;
    // Things with a count of zero are left out, so a used-up entry and a missing one compare
    // alike; Count gives 0 for both.
    for (const GamePropSaveItem& item :
         GameEntry::GetModule<StorageManager>().StorageData().propData->propList)
      if (item.count != 0) goods[item.id] = item.count;
    return goods;
  }
  static void PlayToLevel(int level) {
    MissionManager& missions = GameEntry::GetModule<MissionManager>();
    // May stop below the level asked for, when the missions run out first.
    while (GameEntry::GetModule<StylistXpControl>().Level() < level && !missions.IsAllMissionComplete()) {
      ClientMission& next = *missions.Missions().front();
      missions.Accept(next);
      missions.Finish(next, next.Config().ScoreOf(next.Config().MostStars()));
    }
  }
  // She presses several times, goes back in the middle, and whatever runs may end meanwhile.
  void Hurry(int count) {
    for (; count > 0; --count) {
      if (dice.Range(0, 12) == 0) Input::Feed({.kind = InputEvent::Back});
      // In one of 15 turns on average the clock jumps ahead by a minute up to nearly 28 hours, so
      // that whatever has a time limit can run out while she is in it.
      if (dice.Range(0, 15) == 0) {
        now = now.AddSeconds(dice.Range(60, 100000));
        way += "\n  it is " + PrintText(now);
      }
      const std::vector<QzButton*> buttons = Reachable();
      if (buttons.empty()) {
        PressAround(1);
        continue;
      }
      const SceneObject& any = *buttons[std::size_t(dice.Range(0, int(buttons.size())))]->Owner();
      way += "\n  " + any.Path();
      // The place is read once, before the first tap, because that tap may already close the panel
      // and take the button with it. The remaining taps, three in all at most, land on whatever is
      // there by then.
      const Vector2 place = any.Rect()->WorldBounds().Center();
      for (int tap = dice.Range(1, 4); tap > 0; --tap) {
        Input::Feed({.kind = InputEvent::FingerDown, .position = place});
        Frames(2);
        Input::Feed({.kind = InputEvent::FingerUp, .position = place});
        Frames(dice.Range(1, 12));
      }
      Frames(dice.Range(1, 60));
    }
  }

  static int Count(const Goods& goods, const std::string& id) {
    const auto found = goods.find(id);
    return found == goods.end() ? 0 : found->second;
  }
  // Whatever she has more or less of, analytics know it.
  void CheckTold(const Goods& before, const Goods& after, const EventsTold& told) {
    std::map<std::string, int> changes, sums;
    // insert keeps the entries that exist already, which does no harm: only the names are used
    // below, and the counts come from `before` and `after`.
    Goods all = before;
    all.insert(after.begin(), after.end());
    for (const auto& [id, count] : all) {
      const IPropItemConfig* item = GameEntry::GetModule<GameConfigManager>().GetItemConfig(id);
      if (!item) continue;
      const PropCategory category = item->GetCategory();
      const bool isCurrency =
          IsPriceCurrency(category) || IsSpecialCurrency(category) || category == PropCategory::SkipAds;
      if (!isCurrency && !IsDressAsset(category) && category != PropCategory::WardrobeBooster) continue;
      // Currencies are summed under the event name of their category, other things under their id.
      // With 20000 coins before and 20150 after the change is 150, and told deltas of +200 and -50
      // match it.
      changes[isCurrency ? GetEventName(category) : id] += Count(after, id) - Count(before, id);
    }
    std::string lines;
    bool isSettled = false;
    for (const EventsTold::Told& event : told.all)
      for (const std::string kind : {"currency", "item", "booster"}) {
        if (event.name != kind + "_transaction") continue;
        const std::string name = event.Text(kind == "item" ? "item_id" : kind + "_name");
        sums[name] += std::atoi(event.Text(kind + "_delta").c_str());
        lines += "\n  " + name + " " + event.Text(kind + "_delta") + " " + event.Text("reason_extra");
        // A single event with such a reason ends the comparison for the whole visit.
        isSettled |= event.Text("reason_extra").ends_with("_auto_reward") ||
                     event.Text("reason_extra") == "star_upgrade";
      }
    if (isSettled) return;  // each thing is told as one
    if (isHurried)          // what an event has left is told when she is shown it
      std::erase_if(changes,
                    [](const auto& change) { return change.first != "coins" && change.first != "gems"; });
    // Unchanged things are checked too: what was told of them must add up to 0, and a name nobody
    // told of counts as 0.
    for (const auto& [name, change] : changes)
      EXPECT_EQ(change, sums[name]) << name << " told:" << lines << way;
  }

  void Visit(const std::string& door, const std::function<void()>& open) {
    SCOPED_TRACE(door);
    way.clear();
    log.messages.clear();
    // Listening and counting start before the door opens, so that a gift handed out on opening is
    // on both sides of the comparison.
    const EventsTold told;
    const Goods before = Hers();
    open();
    Frames(60);
    const char* steps = std::getenv("MONKEY_STEPS");
    const int count = steps ? std::atoi(steps) : 6;
    isHurried ? Hurry(count) : PressAround(count);
    // In about a quarter of the hurried visits the game is started anew in the middle. Clothes and
    // the two main currencies may have grown by then, but not shrunk.
    if (isHurried && dice.Range(0, 4) == 0) {  // the battery is empty
      const Goods had = Hers();
      OpenTheGame();
      for (const auto& [id, count] : had)
        if (GameEntry::GetModule<GamePropManager>().GetDressConfigById(id) || id == PropID::SoftCurrency ||
            id == PropID::HardCurrency)
          EXPECT_GE(Count(Hers(), id), count) << id << " is lost with a start" << way;
      way += "\n  the game begins anew";
    }
    ASSERT_TRUE(GoHome()) << "stuck" << way;
    Frames(120);
    const Goods after = Hers();
    CheckTold(before, after, told);
    // Whoever owned a piece of clothing must own exactly one afterwards: it can neither be lost
    // nor be given twice.
    for (const auto& [id, had] : before)
      if (GameEntry::GetModule<GamePropManager>().GetDressConfigById(id))
        EXPECT_EQ(Count(after, id), 1) << id << way;
    for (const auto& [id, has] : after) {
      EXPECT_GE(has, 0) << id << way;
      if (GameEntry::GetModule<GamePropManager>().GetDressConfigById(id)) EXPECT_LE(has, 1) << id << way;
    }
    for (const LogMessage& message : log.messages)
      if (!message.isExpected && message.kind != LogKind::Log) ADD_FAILURE() << message.text << way;
  }

  bool isHurried = false;
};

TEST_F(MonkeyBehindDoors, ComesHomeWithWhatSheHasPaidFor) {
  // Range leaves out its upper end: 0 to 364 days reach from 1 January to 31 December 2027, and 0
  // to 5 fit the six levels below.
  now = DateTime(2027, 1, 1, 9).AddDays(dice.Range(0, 365));
  const int level = std::array{5, 8, 10, 11, 13, 20}[std::size_t(dice.Range(0, 6))];
  SCOPED_TRACE(Format("{0}, level {1}", PrintText(now), level));
  PlayToLevel(level);
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::SoftCurrency, 20000, 1);
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::HardCurrency, 1000, 1);
  OpenTheGame();
  ASSERT_TRUE(GoHome()) << way;
  for (int round = 0; round < 2; ++round) {
    isHurried = round == 1;
    StorePurchase::IsDeclined = dice.Range(0, 4) == 0;
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
    // The ids are copied first, because a visit can change the list of events or start the game
    // anew.
    std::vector<std::string> events;
    for (const Ref<IEvent>& event : GameEntry::GetModule<GameEventManager>().GetActiveEventList())
      events.push_back(event->eventId());
    for (const std::string& id : events) {
      Visit(id, [&] { GameEntry::GetModule<GameEventManager>().OpenEventExpend(id); });
      // A failed ASSERT leaves only Visit. Without this line the next door would be opened while
      // she is still stuck behind the last one.
      if (HasFatalFailure()) return;
    }
    std::set<std::string> buttons;
    for (const MapButtonView* view : Scenes::FindComponents<MapButtonView>())
      buttons.emplace(view->Door().name);
    for (const std::string& name : buttons) {
      // The view is looked up again by name, since an earlier visit may have replaced it. If the
      // door has gone, nothing is opened and she presses whatever is at home.
      Visit(name, [&] {
        for (const MapButtonView* view : Scenes::FindComponents<MapButtonView>())
          if (view->Door().name == name && !view->IsLeaving())
            return view->Owner()->GetInChildren<QzButton>()->onClick();
      });
      if (HasFatalFailure()) return;
    }
    for (const GameStateType place :
         {GameStateType::Store, GameStateType::Wardrobe, GameStateType::Mission}) {
      Visit(NameOf(place), [&] { Panels().GetUIByType<GameMenuView>()->Open(place); });
      if (HasFatalFailure()) return;
    }
    const Goods before = Hers();
    OpenTheGame();
    Goods after = Hers();
    // Things that are new after the start are allowed; what was there before must have the same
    // count, and a missing entry reads as 0.
    for (const auto& [id, count] : before) EXPECT_EQ(after[id], count) << id << " after a start";
    ASSERT_TRUE(GoHome()) << "stuck after the start" << way;
    now = now.AddDays(dice.Range(0, 3)).AddSeconds(dice.Range(0, 40000));
  }
}

}  // namespace

// An event that no file outside its own knows: its names, record and currency are there all the same, also after a restart.
#include "engine/base/type_info.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/event_card.h"
#include "game/events/game_event_manager.h"
#include "game/items/catalogue/event_coin.h"
#include "game/items/inventory/game_prop_manager.h"
#include "tests/game/whole_game.h"

struct RainSaveData {
  int days = 0;
  RECORD(days)
};
REGISTER_TYPE(RainSaveData)

namespace {

constexpr auto rain = Coined<GameEventType, "Rain">();
constexpr std::string_view drops = EventCoin<"RainDrop">::Id();

struct RainyDay : IEvent {
  std::string eventId() const override { return "Rain_1"; }
  GameEventType eventType() const override { return rain; }
  DateTime startTime() const override { return DateTime(2026, 3, 1); }
  int durationDay() const override { return 3; }
};

struct RainModule : FrameworkModule, IEventControl {
  std::unique_ptr<RainyDay> day;
  void InitModule() override {}
  IEvent* BaseEvent() const override { return day.get(); }
  bool CheckGenerateEvent() override { return false; }
  static RainSaveData& Edit() {
    return GameEntry::GetModule<StorageManager>().Edit().features.Of<RainSaveData>();
  }
};
GAME_MODULE(RainModule)
const bool isKnown = Registry<TimedEvent>::Add(
                         {rain, []() -> IEventControl& { return GameEntry::GetModule<RainModule>(); }}) &&
                     Registry<EventCard>::Add({.type = rain, .open = [](IEvent&) {}});

using Newcomer = WholeGame;
TEST_F(Newcomer, BringsAllThatIsItsOwn) {
  ASSERT_TRUE(isKnown);
  GameEntry::GetModule<RainModule>().day = std::make_unique<RainyDay>();
  const auto events = GameEntry::GetModule<GameEventManager>().GetShowEventList();
  ASSERT_FALSE(events.empty());
  EXPECT_EQ(events.back()->GetEventName(), "Rain");  // without a place of its own it comes last
  RainModule::Edit().days = 2;
  EXPECT_EQ(StorageData::FromJson(WriteJson(GameEntry::GetModule<StorageManager>().StorageData()))
                ->features.Of<RainSaveData>()
                .days,
            2);
  EXPECT_EQ(ToPropID(ToCurrencyBarType(drops)), drops);
  EXPECT_TRUE(IsSpecialCurrency(ToPropCategory(ToCurrencyBarType(drops))));
}

}  // namespace

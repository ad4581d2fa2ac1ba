// An event that no file outside its own knows: its names, record and currency are there all the same, also after a restart.
#include "engine/base/type_info.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/event_card.h"
#include "game/events/game_event_manager.h"
#include "game/items/catalogue/event_coin.h"
#include "game/items/inventory/game_prop_manager.h"
#include "tests/game/whole_game.h"

struct SnowSaveData {
  int days = 0;
  SAVED_RECORD(days)
};
REGISTER_TYPE(SnowSaveData)

namespace {

constexpr auto snow = Coined<GameEventType, "Snow">();
constexpr std::string_view drops = EventCoin<"SnowDrop">::Id();

struct SnowyDay : IEvent {
  std::string eventId() const override { return "Snow_1"; }
  GameEventType eventType() const override { return snow; }
  DateTime startTime() const override { return DateTime(2026, 3, 1); }
  int durationDay() const override { return 3; }
};

struct SnowModule : FrameworkModule, IEventControl {
  std::unique_ptr<SnowyDay> day;
  void InitModule() override {}
  IEvent* BaseEvent() const override { return day.get(); }
  bool CheckGenerateEvent() override { return false; }
  static SnowSaveData& Edit() {
    return GameEntry::GetModule<StorageManager>().Edit().features.Of<SnowSaveData>();
  }
};
GAME_MODULE(SnowModule)
const bool isKnown = Registry<TimedEvent>::Add(
                         {snow, []() -> IEventControl& { return GameEntry::GetModule<SnowModule>(); }}) &&
                     Registry<EventCard>::Add({.type = snow, .open = [](IEvent&) {}});

using Newcomer = WholeGame;
TEST_F(Newcomer, BringsAllThatIsItsOwn) {
  ASSERT_TRUE(isKnown);
  GameEntry::GetModule<SnowModule>().day = std::make_unique<SnowyDay>();
  const auto events = GameEntry::GetModule<GameEventManager>().GetShowEventList();
  ASSERT_FALSE(events.empty());
  EXPECT_EQ(events.back()->GetEventName(), "Snow");  // without a place of its own it comes last
  SnowModule::Edit().days = 2;
  EXPECT_EQ(StorageData::FromJson(WriteJson(GameEntry::GetModule<StorageManager>().StorageData()))
                ->features.Of<SnowSaveData>()
                .days,
            2);
  EXPECT_EQ(ToPropID(ToCurrencyBarType(drops)), drops);
  EXPECT_TRUE(IsSpecialCurrency(ToPropCategory(ToCurrencyBarType(drops))));
}

}  // namespace

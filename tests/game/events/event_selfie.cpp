// Which event lends its theme to the photo shoot.
#include "game/events/event_selfie_handle.h"

#include "game/photo/event_selfie/event_selfie_module.h"
#include "tests/game/core/core_test.h"

namespace {

// Lender is a bare event that can lend its theme, open or closed by a flag. The test builds
// several and asks Current() who lends: the first keeps the theme until it closes, then the newest
// open one takes over, and with none open the answer is null.
struct Lender : IEvent, IEventSelfieHandle {
  Lender() : IEventSelfieHandle(static_cast<const IEvent&>(*this)) {}
  bool isOpen = true;
  std::string eventId() const override { return "Lender"; }
  GameEventType eventType() const override { return GameEventType::None; }
  DateTime startTime() const override { return DateTime(2027, 1, 20); }
  bool IsOpen() const override { return isOpen; }
  std::string CollectionID() const override { return ""; }
  std::string MissionBg() const override { return ""; }
  bool IsPopupShown() const override { return false; }
  void SetPopupShown() override {}
};

class EventSelfies : public CoreTest {};

TEST_F(EventSelfies, StayWithTheirEventUntilItEndsAndThenTakeTheNewest) {
  now = DateTime(2050, 1, 1);  // when no event of the calendar is on that another test may have begun
  auto& missions =
      StaticDataService<EventSelfieMissionConfigJson>::Instance().GameData.eventSelfieMissionConfig;
  // The index alone creates an empty row for the id. The table is shared, so the row is erased at
  // the end.
  missions["Lender"];
  EXPECT_EQ(IEventSelfieHandle::Current(), nullptr);
  Lender announced;
  // It outlives the block, so the last null shows that a closed event is passed over even when it
  // is the one left.
  announced.isOpen = false;
  {
    Lender first;
    EXPECT_EQ(IEventSelfieHandle::Current(), &first);
    Lender second, newest;
    EXPECT_EQ(IEventSelfieHandle::Current(), &first);
    first.isOpen = false;
    EXPECT_EQ(IEventSelfieHandle::Current(), &newest);
  }
  EXPECT_EQ(IEventSelfieHandle::Current(), nullptr);
  missions.erase("Lender");
}

}  // namespace

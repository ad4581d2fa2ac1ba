/*
 * Feeds the toggles hand-written JSON and asks which events and parts of events are still on. What
 * isn't listed stays on.
 */
#include "game/services/external/events_toggle.h"

#include "game/core/tables/settings.h"
#include "tests/game/core/core_test.h"

class EventsToggleTest : public CoreTest {
 protected:
  void Switch(const std::string& json) {
    // Clears what an earlier test has set; the debug switch must be on before the data is given.
    RuntimeResetter::InitOnLoad();
    DebugSettings::Instance().isEnabled = true;
    EXPECT_TRUE(EventsToggle::SetDebugData(json));
  }
};

TEST_F(EventsToggleTest, SwitchesOffWhatTheyName) {
  EXPECT_TRUE(EventsToggle::IsEventEnabled("maze"));
  // A missing "enabled" means off, for the wheel as for PacksPopup. The null is passed over, and
  // the second maze entry doesn't switch StoreSale off.
  Switch(R"({"events": [{"eventId": "maze", "enabled": true, "subEvents": [{"subEvent": "PacksPopup"}]}, null,
                        {"eventId": "maze", "enabled": true, "subEvents": [{"subEvent": "storesale"}]},
                        {"eventId": "wheel"}]})");
  EXPECT_TRUE(EventsToggle::IsEventEnabled("maze"));
  EXPECT_FALSE(EventsToggle::IsEventEnabled("wheel"));
  EXPECT_FALSE(EventsToggle::IsSubEnable("maze", FeatureSubType::PacksPopup));
  EXPECT_TRUE(EventsToggle::IsSubEnable("maze", FeatureSubType::StoreSale));
  EXPECT_TRUE(
      EventsToggle::IsEnableSubFeature(ToggleFeature::Maze, FeatureSubType::PacksPopup));  // none is running
  EXPECT_FALSE(EventsToggle::SetDebugData("<html>"));
}

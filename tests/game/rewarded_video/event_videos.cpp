// An event's map button offers some of the event's currency for a video, with pauses in between.
#include "game/common/rewarded_video/event_videos.h"

#include "engine/scene/scene_object.h"
#include "game/core/tables/map_button_config.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/rewarded_video/ads/rewarded_ad_view.h"
#include "game/rewarded_video/ads/rewarded_ads.h"
#include "game/rewarded_video/events/event_rv_popup.h"
#include "game/rewarded_video/home/home_rv_config.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Registers a sample event whose map button also offers 3 HalloweenCoin for a video, and follows
// that offer through its pauses. The registration happens once, before the tests run, and stays;
// isOpen decides whether the button and the currency are live, and is true only during a test of
// this fixture. The table rows behind them are added by the constructor and removed by the
// destructor.
constexpr const char* name = "SampleButton";
bool isOpen = false;
int eventsOpened = 0;

// The initialiser is there for its effects: && carries out the registrations in turn and stops at
// one that returns false.
const bool areRegistered =
    HomeDoors::Register({.name = name, .isOn = [] { return isOpen; }, .go = [] { ++eventsOpened; }}) &&
    Registry<EventCurrency>::Add({.id = PropID::HalloweenCoin, .isOpen = [] { return isOpen; }}) &&
    Registry<EventVideo>::Add({.mapButton = name, .reportName = "sample", .currency = [] {
                             return std::string_view(PropID::HalloweenCoin);
                           }});

class EventVideoOffer : public WholeGame {
 protected:
  // The rows and isOpen have to be set before Refresh, which brings the button up to date with
  // them.
  EventVideoOffer() {
    HomeRvConfig& row = Rows()["Event_Sample"];
    row.id = "Event_Sample";
    row.RVType = HomeRvType::EventRV;
    row.rewards = {{std::string(PropID::HalloweenCoin), 3}};
    Buttons()[name].id = name;
    isOpen = true;
    eventsOpened = 0;
    MapButtons::Refresh(name).Forget();
  }
  // The tables belong to the whole program, so later tests would find the sample rows.
  ~EventVideoOffer() override {
    isOpen = false;
    Rows().erase("Event_Sample");
    Buttons().erase(name);
  }
  static Dict<std::string, HomeRvConfig>& Rows() {
    return StaticDataService<HomeRvConfigJson>::Instance().GameData.homeRvConfigs;
  }
  static Dict<std::string, MapButtonConfig>& Buttons() {
    return StaticDataService<MapButtonConfigData>::Instance().GameData.mapButtonConfig;
  }
  // No step is checked for null, so the home with its map buttons must be on the screen.
  static MapButtonView& Button() {
    return *Panels().GetUIByType<MenuMapBtnManager>()->Owner()->Find(name)->Get<MapButtonView>();
  }
  static bool IsOffered() { return Button().video->Owner()->IsActive(); }
  static EventRvPopup* Popup() { return Panels().GetUIByType<EventRvPopup>(); }
  static void TapVideo() {
    Button().video->onClick();
    Frames(60);
  }
  static void Tap() {
    Button().Owner()->Get<QzButton>()->onClick();
    Frames(60);
  }
  static void Seconds(int seconds) { Frames(60 * seconds); }
};

TEST_F(EventVideoOffer, ComesOntoItsMapButtonNowAndThen) {
  Tap();
  EXPECT_EQ(eventsOpened, 1);  // too early
  Seconds(11);
  ASSERT_TRUE(IsOffered());
  RewardedAds::ReportReady(false);
  Seconds(2);
  EXPECT_FALSE(IsOffered());
  RewardedAds::ReportReady(true);
  Seconds(2);

  TapVideo();
  ASSERT_TRUE(Popup());
  Popup()->closeButton->onClick();
  // Closing the popup without a video brings a pause of about two minutes: the offer is still away
  // after 60 seconds and there after 60 + 62 = 122.
  Seconds(60);
  EXPECT_FALSE(IsOffered());
  Seconds(62);
  ASSERT_TRUE(IsOffered());

  TapVideo();
  Popup()->getButton->onClick();
  Frames(320);
  const Ref<RewardedAdView> ad = Scenes::FindComponent<RewardedAdView>();
  ASSERT_TRUE(ad);
  ad->close->onClick();
  Frames(2);
  EXPECT_EQ(GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::HalloweenCoin), 3);
  Seconds(10);
  EXPECT_FALSE(Popup());
  EventVideos::MarkArrived(name);  // 30 seconds don't shorten the 150
  // 60 seconds since the arrival are more than its 30, but only about 70 have passed since the
  // video. The offer stays away because the longer pause counts.
  Seconds(60);
  EXPECT_FALSE(IsOffered());
  // The taps on the video haven't opened the event; the one count is from the tap at the
  // beginning.
  EXPECT_EQ(eventsOpened, 1);

  isOpen = false;
  EXPECT_FALSE(EventCurrencies::IsOpen(PropID::HalloweenCoin));
}

}  // namespace

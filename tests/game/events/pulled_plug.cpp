// What events sell and give is hers whole or not at all, whenever the phone dies.
#include "engine/base/text.h"
#include "game/events/activity_manager.h"
#include "game/events/fashion_week/fashion_week_module.h"
#include "game/events/fortune_wheel/fortune_wheel_module.h"
#include "game/events/fortune_wheel/wheel_turn.h"
#include "game/events/game_event_manager.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/shop/shop_module.h"
#include "game/tutorial/ftue_module.h"
#include "game/ui/panels/ui_manager.h"
#include "tests/game/items/items_test.h"
#include "tests/source_folder.h"

namespace {

FashionWeekEvent& Week() { return *GameEntry::GetModule<FashionWeekModule>().CurEvent(); }
ZodiacEvent& Sign() { return *GameEntry::GetModule<ZodiacModule>().CurEvent(); }

struct Case {
  const char* name;
  DateTime time;
  void (*act)();
  std::string (*state)();  // of what must change together
  std::string after;
};

// Only what these events need, so that the game can begin many times.
class PulledPlug : public ItemsTest {
 protected:
  PulledPlug() {
    GameFolders().readOnly = SourceFile("/build/content");
    WheelTurn::fieldForDebugging = 1;  // coins
  }
  ~PulledPlug() override { WheelTurn::fieldForDebugging = -1; }

  template <class Module>
  void Begin() {
    Module& module = Make<Module>();
    module.InitModule();
    module.LaterInit();
  }
  void BeginGame(DateTime time) {
    now = time;
    Start();
    Make<GameEventManager>();
    Make<ActivityManager>();
    Make<FTUEModule>();
    Make<UIManager>();
    Begin<ShopModule>();
    Begin<FashionWeekModule>();
    Begin<FortuneWheelModule>();
    Begin<ZodiacModule>();
    while (GameEntry::GetModule<StylistXpControl>().Level() < 10)
      GameEntry::GetModule<StylistXpControl>().AddXP(1000);
    // Both have begun before.
    FashionWeekModule::Edit().Dict["1"].targetIndex = FashionWeekModule::Edit().lastIndex = 1;
    ZodiacItemSaveData& leo = ZodiacModule::Edit().Dict["Zodiac_7"];
    leo.configIndex = leo.targetIndex = ZodiacModule::Edit().lastIndex = 7;
    GameEntry::GetModule<FashionWeekModule>().CheckGenerateEvent();
    GameEntry::GetModule<ZodiacModule>().CheckGenerateEvent();
  }
  void BeginAnew(DateTime time) {
    Files::DeleteFolder(folder + "/storage_backup");
    Preferences::SetText(StorageManager::DOCUMENT_KEY, "");
    Preferences::Save();
    BeginGame(time);
    now = now.AddSeconds(1);
    for (const std::string_view currency : {PropID::FWButton, PropID::FortuneWheelCoin, PropID::ZodiacCoin_A})
      Props().SetItem(currency, 10, 1);
    Props().SetItem(PropID::SoftCurrency, 0, 1);
    if (GameEntry::GetModule<FashionWeekModule>().CurEvent())
      Props().AddItem(PropID::FWButton, 1);  // reaches its level
    if (GameEntry::GetModule<ZodiacModule>().CurEvent()) Props().AddItem(PropID::ZodiacCoin_A, 1);
    Frame();
  }
};

const DateTime frontRow(2027, 1, 14, 9), leo(2027, 7, 26, 9);
const Case cases[] = {
    {"the pass", frontRow, [] { GameEntry::GetModule<FashionWeekModule>().Pass()->Buy(); },
     [] { return Format("{0} {1}", GameEntry::GetModule<ShopModule>().IsPaidUser(), Week().HasPass()); },
     "True True"},
    {"a button's present", frontRow, [] { Week().DoReward(true, *Week().Levels().front()); },
     [] {
       return Format("{0} {1}", Week().IsRewarded(*Week().Levels().front(), true),
                     GameEntry::GetModule<GamePropManager>().SoftCurrencyCount());
     },
     "True 100"},
    {"a star's present", leo, [] { Sign().DoReward(*Sign().Stars().front()); },
     [] {
       return Format("{0} {1}", Sign().IsClaimed(*Sign().Stars().front()),
                     GameEntry::GetModule<GamePropManager>().SoftCurrencyCount());
     },
     "True 100"},
    {"a turn for tokens", leo, [] { WheelTurn::ForTokens(); },
     [] {
       return Format("{0} {1}",
                     GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::FortuneWheelCoin),
                     GameEntry::GetModule<GamePropManager>().SoftCurrencyCount());
     },
     "0 100"},
    {"a golden turn", leo, [] { GameEntry::GetModule<FortuneWheelModule>().GoldenTurn()->Buy(); },
     [] {
       return Format("{0} {1}", GameEntry::GetModule<ShopModule>().IsPaidUser(),
                     GameEntry::GetModule<GamePropManager>().SoftCurrencyCount());
     },
     "True 5000"}};

TEST_F(PulledPlug, NeverSeparatesWhatChangesTogetherInEvents) {
  for (const Case& one : cases) {
    int cut = 1;
    for (bool isCut = true; isCut; ++cut) {  // whichever file operation is the last one
      SCOPED_TRACE(Format("{0}, operation {1}", one.name, cut));
      ASSERT_LT(cut, 100);
      BeginAnew(one.time);
      const std::string before = one.state();
      Files::FailOperation(cut, true);
      one.act();
      EXPECT_EQ(one.state(), one.after);
      Frame();
      isCut = !Files::Write(folder + "/probe", "");
      Files::FailOperation(0);
      BeginGame(one.time);
      const std::string now = one.state();
      EXPECT_TRUE(now == one.after || (isCut && now == before)) << now;
    }
  }
}

}  // namespace

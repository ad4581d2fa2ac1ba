/*
 * Checks the announcing of game states, the labels and ends of offer timers, dates kept as file
 * times, the choice of language and text, and the record of the installation. The fixture supplies
 * a folder, a log and a clock named now. Tests write their files into the folder before the code
 * under test reads them, and move the clock by hand instead of waiting.
 */
#include "game/core/start/game_state.h"

#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/installation_save_data.h"
#include "game/core/saving/offer_timer.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/settings.h"
#include "tests/game/core/core_test.h"

namespace {

using GameStateTest = CoreTest;
using OfferTimerTest = CoreTest;
using MultilingualTest = CoreTest;
using InstallationTest = CoreTest;

TEST_F(GameStateTest, AChangeIsToldOnce) {
  std::string heard;
  const Ref<Object> listener = MakeRef<Object>();
  GlobalEvent::AddEvent(GameStateEvent::CHANGE_STATE, listener.Get(), [&](const Arguments& states) {
    // The first argument is the new state and the second the one before it. The repeated change to
    // Home adds nothing, as that state is already current.
    heard += NameOf(states.Get<GameStateType>(0)) + "<" + NameOf(states.Get<GameStateType>(1)) + " ";
  });
  GameStateMgr::Instance().ChangeState(GameStateType::Home);
  GameStateMgr::Instance().ChangeState(GameStateType::Home);
  GameStateMgr::Instance().ChangeState(GameStateType::Dressup);
  EXPECT_EQ(heard, "Home<None Dressup<Home ");
}

// The entries are uneven on purpose: the first has no id field, and the other two have no Spanish
// text. In the raw string, \\n reaches the game as a backslash and an n, which the lookup turns
// into a line break.
constexpr const char* timeTexts = R"({
  "txt_General_Time_001": {"EnglishText": "{0}d {1}h", "SpainText": "{0} días\\n{1} h"},
  "txt_General_Time_002": {"id": "txt_General_Time_002", "EnglishText": "{0}h {1}m"},
  "txt_General_Time_003": {"id": "txt_General_Time_003", "EnglishText": "{0}m {1}s"}})";

TEST_F(OfferTimerTest, TellsTheTwoLargestUnits) {
  Files::Write(folder + "/_GameData/multilingualConfig.json", timeTexts);
  GameMultilingualModule::LoadMultilingualData();
  // The largest unit that isn't zero picks the text: 93600 seconds are 1 day and 2 hours, while
  // 3599 are 59 minutes and 59 seconds. Time that has run out counts as zero, not as a negative
  // label.
  const auto label = [](double seconds) { return GameGlobalUtil::toCdLabel(TimeSpan::FromSeconds(seconds)); };
  EXPECT_EQ(label(86400), "1d 0h");
  EXPECT_EQ(label(86400 + 7200), "1d 2h");
  EXPECT_EQ(label(3600), "1h 0m");
  EXPECT_EQ(label(3599), "59m 59s");
  EXPECT_EQ(label(-500), "0m 0s");
}

TEST_F(OfferTimerTest, EndsAfterItsSeconds) {
  Timer timer(60, now);
  // The last second still belongs to the offer: at exactly 60 it is available, at 61 it is over.
  now = now.AddSeconds(60);
  EXPECT_TRUE(timer.IsAvailable());
  now = now.AddSeconds(1);
  EXPECT_FALSE(timer.IsAvailable());
  // A length of 0 means no end, so even a start 100 days ago leaves the timer available.
  timer.SetTimer(0, now.AddDays(-100));
  EXPECT_TRUE(timer.IsAvailable());
}

// Written in winter, read in summer: the day stays.
TEST_F(OfferTimerTest, ADateKeepsTheZoneOfItsOwnDay) {
  // Central European time written as a rule, so the result doesn't depend on the machine's own
  // zone: one hour ahead of UTC in winter, two in summer. The C library takes up a changed TZ for
  // certain after tzset.
  setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
  tzset();
  const DateTime summer(2026, 7, 1), winter(2026, 1, 1);
  // The offset must be that of the stored date, not of today: 7200 seconds for July and 3600 for
  // January, whatever season the test runs in.
  EXPECT_EQ(summer - DateTime::FromFileTime(JsonDateTime(summer).value), TimeSpan::FromSeconds(7200));
  EXPECT_EQ(winter - DateTime::FromFileTime(JsonDateTime(winter).value), TimeSpan::FromSeconds(3600));
  EXPECT_EQ(DateTime(JsonDateTime(summer)), summer);
  unsetenv("TZ");
  tzset();
}

TEST_F(OfferTimerTest, ADateSurvivesAsAFileTime) {
  EXPECT_EQ(DateTime(JsonDateTime(now)), now);
  // File times count from the year 1601, so the year 11 can't be expressed. The current time takes
  // its place and the log says so.
  EXPECT_EQ(DateTime(JsonDateTime(DateTime(11, 1, 1))), now);  // too early to be kept
  EXPECT_TRUE(log.Has("has no file time"));
}

TEST_F(MultilingualTest, FallsBackToEnglishAndThenToTheKey) {
  Files::Write(folder + "/_GameData/multilingualConfig.json", timeTexts);
  GameMultilingualModule::LoadMultilingualData();
  EXPECT_EQ(GameMultilingualModule::GetLocalizationText("txt_General_Time_003"), "{0}m {1}s");
  GameMultilingualModule::SetCurrentLanguage(GameLanguage::Spain);
  EXPECT_EQ(GameMultilingualModule::GetLocalizationText("txt_General_Time_001", 1, 2), "1 días\n2 h");
  // Checked before the next lookup, because that one falls back to English and does write this
  // message.
  EXPECT_FALSE(log.Has("text is empty"));
  EXPECT_EQ(GameMultilingualModule::GetLocalizationText("txt_General_Time_003"), "{0}m {1}s");
  EXPECT_TRUE(log.Has("The key name txt_General_Time_003 in the Spain text is empty !!!"));
  EXPECT_EQ(GameMultilingualModule::GetLocalizationText("txt_Missing"), "txt_Missing");
  EXPECT_EQ(GameMultilingualModule::GetDialogLocalizationText("txt_Missing"), "txt_Missing");
}

TEST_F(MultilingualTest, SpeaksThePhonesLanguageUntilOneIsChosen) {
  // Only the language part decides: "de-AT" gives German although the region is Austria. A
  // language set by the player then goes before it.
  Files::Write(folder + "/settings/qz/simulation_settings.json",
               R"({"NativeSimulationSettings": {"languageCode": "de-AT"}})");
  EXPECT_EQ(GameMultilingualModule::CurrentLanguage(), GameLanguage::German);
  GameMultilingualModule::SetCurrentLanguage(GameLanguage::French);
  EXPECT_EQ(GameMultilingualModule::CurrentLanguage(), GameLanguage::French);
}

TEST_F(InstallationTest, IsRecordedOnce) {
  InstallationSaveData data;
  data.Init();
  EXPECT_EQ(data.installVersion, 4300);
  EXPECT_EQ(data.installTimeTicks, now.ticks);
  EXPECT_TRUE(GameGlobalUtil::IsNewInstallation);
  const std::int64_t before = data.installTimeTicks;
  // The clock moves so that a second recording would show: the ticks must still be those of the
  // first Init.
  now = now.AddDays(1);
  data.Init();
  EXPECT_EQ(data.installTimeTicks, before);
  EXPECT_TRUE(log.Has("exists install - version: 4300"));
}

}  // namespace

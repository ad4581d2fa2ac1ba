// The debug panel's rows for the Look of the Day: whole days without dressing, and how she stands in them.
#include <functional>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/challenge_pk_control.h"
#include "game/events/challenge/challenge_tables.h"

static ChallengeManager& Challenge() { return GameEntry::GetModule<ChallengeManager>(); }
// Null while no challenge runs, so callers check it before they use it.
static ChallengeMission* Day() { return Challenge().Current(); }
// A reference into the saved record: what the rows write through it changes her real progress.
static ChallengeSaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().challengeSaveData; }

// Takes a battle through its whole course without the scene: start, dress a rival, finish, prepare
// the next. The player's score is made up, from 2701 upwards.
static void SkipBattle() {
  if (!Day()) return;
  const int score = 2700 + GameRandom().Range(1, 500);
  Day()->StartBattle();
  // The rival is dressed to fit the outcome already prepared for this battle, so a skipped battle
  // is won or lost as a played one would be. This has to come before FinishBattle, while
  // NextBattle and Outcome still belong to this battle.
  const ChallengeRival rival =
      ChallengeRival::Dress(Day()->Config(), Day()->NextBattle(), score, Day()->Outcome().isWin, {});
  Day()->FinishBattle(score, rival.score.totalScore, 0);
  // Makes the next battle ready, so that the button can be pressed again straight away.
  Day()->PrepareBattle();
  CurrencyMenuTool::SetAutoChange(true);
  LogInfo("Skip 1 Battle -> cur playTimes:{0}", Day()->Data().playTimes);
}

// Repeats the decision 10000 times with the same day, play count and total, to hold the share of
// wins against the chance in the prepared outcome. With 4200 won, the log shows 5800 lost, a share
// of 42 percent.
static void LogWinRate() {
  if (!Day()) return;
  constexpr int draws = 10000;
  int won = 0;
  for (int i = 0; i < draws; ++i)
    won +=
        ChallengeRival::Decide(Day()->Config().index, Day()->Data().playTimes, Edit().totalBattleCount).isWin;
  LogInfo("[WinRate Result] -> win : {0} lose:{1} chance:{2}", won, draws - won, Day()->Outcome().winChance);
}

static void LogState() { LogInfo("State ->  {0}", WriteJson(Edit())); }

// Dresses a rival for a fixed score of 1600 and logs its total and its pieces. It neither starts
// nor finishes a battle, and it draws who wins by itself instead of taking the prepared outcome.
static void TestBot() {
  if (!Day()) return;
  constexpr int playerScore = 1600;
  const bool isPlayerToWin = GameRandom().Range(0, 2) == 0;
  const ChallengeRival rival =
      ChallengeRival::Dress(Day()->Config(), Day()->NextBattle(), playerScore, isPlayerToWin, {});
  std::string text = Format("Test Bot -> {0} to {1}:", rival.score.totalScore, playerScore);
  for (const std::string& id : rival.dressIds) text += " " + id;
  LogInfo("{0}", text);
}

static void EndDayNow() {
  // An end equal to the start lies in the past for any day that has begun, so the check that
  // follows finds the day over. The check runs even when there is no day.
  if (Day()) Edit().stateData->endTime = Day()->Data().startTime;
  Challenge().CheckGenerateEvent();
}

// One number that can be typed in. The place is asked for through a function at each use, because
// a pointer taken at start-up could outlive the state it points into.
struct Field {
  const char* name;
  std::function<int*()> value;  // null: there is none now
  int least, most;
};

START_UP_STEP("ChallengeManager.AddOOTDDebug", [] {
  DebugLayerConfig& tab = *DebugLayer::Config().GetTab(GameDebugTabs::Mission);
  tab.AddDefaultPrefabs("Look of the Day")
      ->AddButtons({{"Reset OOTD Data", [] { Challenge().ResetForDebugging(); }},
                    {"Log WinRate", &LogWinRate},
                    {"Log State", &LogState},
                    {"Test Bot", &TestBot},
                    {"Skip 1 Battle", &SkipBattle},
                    {"End the day", &EndDayNow}});
  // Turns a member of the day's state into such a function. The state is only dereferenced while
  // there is a day; otherwise the field shows an empty text and takes no input.
  const auto ofDay = [](int ChallengeStateData::*field) {
    return [field] { return Day() ? &((*Edit().stateData).*field) : nullptr; };
  };
  constexpr int any = 1000000;
  for (const Field& field :
       {Field{"Total Battle Count", [] { return &Edit().totalBattleCount; }, 0, any},
        Field{"Cur OOTD PlayTimes", ofDay(&ChallengeStateData::playTimes), 0, any},
        Field{"Last OOTD Index", [] { return &Edit().lastChallengeIndex; }, 0, any},
        Field{"Set Rank Pos", ofDay(&ChallengeStateData::rank), 1, 10},
        Field{"Set baseline", ofDay(&ChallengeStateData::baseline), 1, any},
        Field{"Set top score", ofDay(&ChallengeStateData::topScore), 1, any},
        Field{"Set PK Anim", [] { return &ChallengePKControl::debugPose; }, 1, 12},
        Field{"Set Player Score", [] { return &ChallengePKControl::debugScore; }, 1, any}})
    tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
        field.name, [field] { return field.value() ? std::to_string(*field.value()) : std::string(); },
        [field](const std::string& typed) -> std::string {
          // The range is checked on the 64-bit number, before it is cut to an int. For "Set Rank
          // Pos", 11 is answered with "value >=1 and <=10" and the old rank stays.
          std::int64_t number = 0;
          int* const value = field.value();
          if (!value || !ParseInt(typed, number)) return "value is null";
          if (number < field.least || number > field.most)
            return Format("value >={0} and <={1}", field.least, field.most);
          *value = int(number);
          // The coming battle was prepared with the old numbers, so it is prepared again.
          if (Day()) Day()->PrepareBattle();
          return "Finish";
        }));
})

// Days of the Look of the Day by their rules alone: what a battle books, what a place takes, and what the next morning brings.
#include "engine/loop/drive.h"
#include "engine/ui/text.h"
#include "game/common/activities.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/challenge_ranking.h"
#include "game/events/challenge/challenge_reward_ui.h"
#include "game/events/challenge/challenge_speedup_popup.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/events/challenge/event_item_view_ootd.h"
#include "game/events/game_event_manager.h"
#include "game/events/skippable_wait.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/items/rewards/stylist_points.h"
#include "game/missions/list/mission_guest.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/bots/rivals_test.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/whole_game.h"

namespace {

// Checks the challenge from a single battle to two weeks of days, and then the rivals she meets in
// it. A day is made by CheckGenerateEvent, which the fixture calls before any test uses Day(),
// because Day() takes the current mission for granted. A battle runs through StartBattle,
// FinishBattle and PrepareBattle, and its outcome is settled before the points are known. When the
// clock passes the end of a day, its ranking is paid by Complete and a new theme follows. Chance
// is seeded, so that the battles of a test repeat from run to run.
struct ChallengeDays : WholeGame {
  ChallengeDays() {
    GameRandom().Seed(3);
    AddStylistPoints(100000);  // far above its level
    Challenge().CheckGenerateEvent();
  }

  static ChallengeManager& Challenge() { return GameEntry::GetModule<ChallengeManager>(); }
  static ChallengeMission& Day() { return *Challenge().Current(); }
  static const ChallengeSaveData& Saved() {
    return *GameEntry::GetModule<StorageManager>().StorageData().challengeSaveData;
  }
  static int Coins() {
    return GameEntry::GetModule<GamePropManager>().GetItemCount(std::string(PropID::SoftCurrency));
  }
  static void GoTo(DateTime date) { now = date; }

  // With this many points, as the outcome says.
  static bool Play(int score) {
    Day().StartBattle();
    // The outcome is read first and the rival's points are made to agree with it: for 500 points
    // he gets 480 if she is to win and 520 if she is to lose.
    const bool isWin = Day().Outcome().isWin;
    Day().FinishBattle(score, isWin ? score - 20 : score + 20, 0);
    Day().PrepareBattle();
    return isWin;
  }
};

TEST_F(ChallengeDays, ABattleIsBookedOnce) {
  const int coins = Coins();
  EXPECT_TRUE(Play(500));  // the first one of a day is won
  EXPECT_EQ(Coins(), coins + 100);
  EXPECT_EQ(Day().Data().topScore, 500);
  EXPECT_GE(Day().Data().rank, 1);
  EXPECT_LE(Day().Data().rank, 9);
  EXPECT_EQ(Day().Data().battles[0].state, BattleState::Finish);
  EXPECT_TRUE(Day().Data().battles[0].isWin);
  EXPECT_EQ(Day().Data().battles[1].state, BattleState::Normal);
  EXPECT_EQ(Day().Wait().Price(), 3);  // ten minutes
  Day().EndWait({.gems = 3}, "");
  EXPECT_TRUE(Day().Wait().IsOver());
}

TEST_F(ChallengeDays, AnalyticsHearOfEachBattleOnce) {
  // Made after the fixture has begun the day, so what was told until then isn't counted.
  const EventsTold events;
  for (int battle = 1; battle <= 3; ++battle) {
    Day().StartBattle();
    // Starting the same battle again must not be told a second time.
    Day().StartBattle();  // she had left it
    Day().FinishBattle(500, 480, 0);
    Day().PrepareBattle();
    // Nor may another look at the day announce the waiting battle again.
    Challenge().CheckGenerateEvent();
    EXPECT_EQ(events.Count("mission_started"), battle);
    EXPECT_EQ(events.Count("mission_available"), battle);  // the first one was told when the day began
    EXPECT_EQ(events.Last("mission_available").Text("mission_id"), Day().NextBattle().id);
  }
}

TEST_F(ChallengeDays, TheSpeedUpPopupTakesItsPriceOnceAndLeadsToTheNextBattle) {
  // A finished battle is needed first, since the popup shortens the wait that follows it.
  Play(500);
  GameEntry::GetModule<GamePropManager>().SetItem(std::string(PropID::HardCurrency), 10, 1);
  Task<bool> begins = ChallengeSpeedupPopup::Ask();
  Frames(60);
  Panels().GetUIByType<ChallengeSpeedupPopup>()->btnClose->onClick();
  Frames(60);
  ASSERT_TRUE(begins.IsDone());
  EXPECT_FALSE(begins.Result());

  begins = ChallengeSpeedupPopup::Ask();
  Frames(60);
  const Ref<ChallengeSpeedupPopup> popup = Panels().GetUIByType<ChallengeSpeedupPopup>();
  // The presses come without a frame between them. Three payments of 3 would fit into her 10 gems
  // and leave 1, so the 7 below prove that a single one was taken.
  for (int i = 0; i < 3 && popup; ++i) popup->wait->btnSpeedup->onClick();
  Frames(30);
  ASSERT_TRUE(begins.IsDone());
  EXPECT_TRUE(begins.Result());
  EXPECT_EQ(GameEntry::GetModule<GamePropManager>().HardCurrencyCount(), 7);
  EXPECT_TRUE(Day().Wait().IsOver());
}

TEST_F(ChallengeDays, AVideoMayDoubleWhatABattleBrings) {
  const RewardList rewards = GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward,
                                                                                  {{"SoftCurrency", 100}});
  const Task<bool> goesOn = ChallengeRewardUI::Show(rewards, true);
  Frames(60 * 2);
  const Ref<ChallengeRewardUI> panel = Panels().GetUIByType<ChallengeRewardUI>();
  ASSERT_TRUE(panel);
  // The back button is pressed before the doubling has run for a frame. It must not cut the
  // doubling short: a second later the panel is still open, and it ends by itself within the
  // following frames.
  panel->PlayRewardDouble().Forget();
  panel->HandleBackButtonPress();
  Frames(60);
  EXPECT_FALSE(goesOn.IsDone() || Panels().GetUIByType<MultiplyRewardPop>()) << "she reads it first";
  Frames(60 * 8);
  ASSERT_TRUE(goesOn.IsDone());
  EXPECT_FALSE(goesOn.Result());
}

// The guest below is registered for the whole test program as soon as it is loaded. This switch
// keeps the card out of the mission list of all tests but one.
bool isAmongMissions = false;
const bool isGuest =
    Registry<MissionGuest>::Add({.row = "parts/ChallengeItemView", .isHere = [] { return isAmongMissions; }});

TEST_F(ChallengeDays, ItsCardMayStandAmongTheMissions) {
  isAmongMissions = true;
  Activities::Open(ActivityType::Mission);
  Frames(180);
  // Switched off before the ASSERT, which leaves the test when it fails and would otherwise let
  // the card stand in the lists of later tests.
  isAmongMissions = false;
  const SceneObject* card = Drive::FindVisible("ActivityMainView/ChallengeItemView/card");
  ASSERT_TRUE(card);
  EXPECT_EQ(card->Get<EventItemView_OOTD>()->titleTxt->text, Day().name());
  card->Get<EventItemView_OOTD>()->btn->onClick();
  Frames(180);
  EXPECT_TRUE(Drive::FindVisible("ChallengeMissionInfoView/accetpButton"));
}

TEST_F(ChallengeDays, ThereIsAlwaysAnotherBattle) {
  for (int i = 0; i < 12; ++i) Play(i == 4 ? 0 : 500);  // also after one without points
  // Twelve are played and two lie ahead: number 12, counted from zero, is the next one and 13
  // follows it.
  EXPECT_EQ(Day().Data().battles.size(), 14u);
  EXPECT_EQ(Day().Data().battles[12].state, BattleState::Normal);
  // The battles of a theme repeat in threes, so twelve are four full rounds.
  EXPECT_EQ(Day().NextBattle().index, 1);  // after the third comes the first
}

TEST_F(ChallengeDays, TheNextMorningPaysAndBringsANewTheme) {
  Play(500);
  Day().RememberRival({"Dress_TieredBoho"});
  // Both are kept now, because Day() means another mission once the next theme has begun.
  const int theme = Day().Config().index, place = Day().Data().rank;
  EXPECT_FALSE(Challenge().HasRanking());
  GoTo(Day().endTime().AddSeconds(1));
  Challenge().CheckGenerateEvent();
  ASSERT_TRUE(Challenge().HasRanking());
  // The prize is that of the place she held when the day ended. It is paid once: the second call
  // brings nothing.
  const RewardList prize = Challenge().Complete();
  EXPECT_EQ(prize.size(), ChallengeRanking::PrizeOf(place).size());
  EXPECT_TRUE(Challenge().Complete().empty());
  ASSERT_TRUE(Challenge().Current());
  EXPECT_EQ(Day().Config().index, theme + 1);
  EXPECT_EQ(Day().RivalsWore().size(), 1u) << "the next rival may come in the same dress";
}

TEST_F(ChallengeDays, ADayWithoutAWinJustEnds) {
  GoTo(Day().endTime().AddSeconds(1));
  {
    // As long as this object lives no day is ended or begun. The braces end its life, and the same
    // call succeeds right after them.
    const ChallengeManager::Playing playing;  // but not in the middle of a battle
    EXPECT_FALSE(Challenge().CheckGenerateEvent());
  }
  EXPECT_TRUE(Challenge().CheckGenerateEvent());
  EXPECT_EQ(Saved().totalChallengeCount, 1);
  EXPECT_EQ(Day().Data().playTimes, 0);
}

TEST_F(ChallengeDays, PlacesFollowFromHerUsualScore) {
  // The place sets a share of her usual score: of 1000 points the first place has half as much
  // again and the tenth four fifths. For a theme without a row the usual score comes back as it
  // is.
  EXPECT_EQ(ChallengeRanking::ScoreFor(1, 1000, 1), 1500);
  EXPECT_EQ(ChallengeRanking::ScoreFor(8, 1000, 1), 900);
  EXPECT_EQ(ChallengeRanking::ScoreFor(10, 1000, 1), 800);
  EXPECT_EQ(ChallengeRanking::ScoreFor(3, 1000, 99), 1000);  // nobody has written that theme down
  ChallengeSaveData save;
  save.lastBattleScores = {900, 1000, 1100};
  save.stateData.emplace();
  // A reference into the save, taken after emplace has made the state, so it shows what each Book
  // call writes.
  const ChallengeStateData& day = *save.stateData;
  ChallengeRanking::Book(save, 1, 700, 600);
  // Her last scores average 1000, but a weak first battle of 700 lowers what is expected of her
  // today to 850.
  EXPECT_EQ(day.baseline, 850);
  EXPECT_EQ(day.rank, 9);
  ChallengeRanking::Book(save, 1, 1010, 900);
  EXPECT_EQ(day.rank, 5);
  // The 1010 points have just lifted her from the ninth to the fifth place. The 900 that follow
  // change neither her place nor her top score, and then the flag is set.
  EXPECT_FALSE(day.autoShowPlaceTip);
  ChallengeRanking::Book(save, 1, 900, 800);
  EXPECT_EQ(day.rank, 5);  // it never falls
  EXPECT_EQ(day.topScore, 1010);
  EXPECT_TRUE(day.autoShowPlaceTip);
}

TEST_F(ChallengeDays, APlaceThatCouldNotBeReadIsTheLast) {
  EXPECT_TRUE(Play(500));
  GameEntry::GetModule<StorageManager>().Edit().challengeSaveData->stateData->rank = 0;
  // Goes over the spoilt save as it stands; a place of 0 is replaced by the last one.
  Challenge().LaterInit();
  EXPECT_EQ(Day().Data().rank, ChallengeRanking::places) << "without one, nobody could collect";
}

TEST_F(ChallengeDays, NobodyHasMoreThanTheRowAbove) {
  // A hard case: by ScoreFor the tenth place would have 800 points at this baseline, more than the
  // 500 she has on the ninth. The row below her must still not exceed hers.
  ChallengeStateData day{.rank = 9, .topScore = 500, .baseline = 1000};
  for (int draw = 0; draw < 20; ++draw) {
    const std::vector<ChallengeRankItemData> rows = ChallengeRanking::Rows(day, 1);
    ASSERT_EQ(rows.size(), 10u);
    // With greater as the order equal neighbours pass; only a row with more than the one above
    // fails.
    EXPECT_TRUE(std::ranges::is_sorted(rows, std::greater(), &ChallengeRankItemData::score));
    // Rows count from zero, so the ninth place is row 8.
    EXPECT_TRUE(rows[8].isSelf);
  }
}

// With the clothes of the first days and five battles a day.
TEST_F(ChallengeDays, SheIsSometimesAmongTheFirstThree) {
  int onTop = 0;
  constexpr int days = 14;
  for (int i = 0; i < days; ++i) {
    for (int battle = 1; battle <= 5; ++battle) {
      // Her looks improve by 6 points a day, as her wardrobe would: 78 more on the last of the 14
      // days than on the first.
      const int look = GameRandom().Range(420, 560) + 6 * i;
      const bool isWin = Day().Outcome().isWin;
      // A won battle adds the share of the look that its modifier names, a lost one adds nothing.
      const int bonus = isWin ? int(ChallengeTables::Get().ModifierOf(battle) * float(look)) : 0;
      Play(look + bonus);
    }
    onTop += Day().Data().rank <= 3;
    GoTo(Day().endTime().AddSeconds(60));
    Challenge().Complete();
    // Where no new day has come with the prize, the clock moves on to nine the next morning and
    // the day is asked for there.
    if (!Challenge().Current())
      GoTo(now.Date().AddDays(1).AddSeconds(9 * 3600)), Challenge().CheckGenerateEvent();
    ASSERT_TRUE(Challenge().Current()) << i;
  }
  // Both ends are guarded: a place among the first three must be within reach, but must not come
  // nearly every day.
  EXPECT_GE(onTop, 2);
  EXPECT_LE(onTop, days - 2);
}

struct ChallengeRivals : RivalsTest {
  ChallengeRivals() { StaticDataService<ChallengeTables>::Instance().Init(); }

  // An outfit whose parts add up exactly. The shoes take what halving leaves over, so 995 becomes
  // 497 and 498, and the whole bonus lies on the shirt.
  static OOTDBotResult Outfit(int basic, int bonus) {
    return {.status = BotResultStatus::FailedWithBackup,
            .finalScore = basic + bonus,
            .items = {{.itemId = "Shirt_PuffCrop", .basicScore = basic / 2, .bonusScore = bonus},
                      {.itemId = "Shoes_FluffyMule", .basicScore = basic - basic / 2}}};
  }
};

TEST_F(ChallengeRivals, CanMeetEveryBattle) {
  for (const auto& [id, theme] : ChallengeTables::Get().ootdChallengeConfig) {
    const auto battles = ChallengeTables::Get().BattlesOf(id);
    EXPECT_EQ(battles.size(), 3u) << id;
    for (const BattleConfig* battle : battles)
      ExpectRivals(battle->id, battle->Requirements(), theme.themeStyle);
  }
}

// A new player has few points, and few pieces are worth as little. Still she meets many different looks in a day.
TEST_F(ChallengeRivals, OfOneDayDressDifferently) {
  constexpr int points = 320, battles = 9, most = 3;
  const BotDataModel& wardrobe = BotDataInitializer::DataModel();
  for (const auto& [id, theme] : ChallengeTables::Get().ootdChallengeConfig) {
    const auto rows = ChallengeTables::Get().BattlesOf(id);
    std::vector<std::string> seen;
    Dict<std::string, int> worn;
    for (std::size_t i = 0; i < battles; ++i)
      for (const std::string& piece :
           ChallengeRival::Dress(theme, *rows[i % rows.size()], points, i % 2 == 0, {}, seen).dressIds) {
        // Handed to the next Dress call, which can thus tell what the earlier rivals of the day
        // have worn.
        seen.push_back(piece);
        // Adds one for a garment and nothing for other kinds, so shared pieces outside botGarments
        // never reach the limit.
        worn[piece] += HasKind(botGarments, wardrobe.Items()[std::size_t(wardrobe.Find(piece))].kind);
      }
    for (const auto& [piece, count] : worn) EXPECT_LE(count, most) << id << " " << piece;
  }
}

// Whatever the generator has found, the outcome that was decided holds, and the parts make up the whole.
TEST_F(ChallengeRivals, EndOnTheirSide) {
  for (const bool isPlayerToWin : {false, true})
    for (const int bonus : {0, 5, 12, 50})
      for (const int player : {940, 990, 1000, 1040})
        for (int draw = 0; draw < 20; ++draw) {
          // The outfit is always worth 1000, while the player has from 940 to 1040. So many cases
          // contradict the decision: against 940 points and a player who is to win, the rival has
          // to end below 940.
          const MissionScore score =
              ChallengeRival::ScoreOf(Outfit(1000 - bonus, bonus), player, isPlayerToWin);
          // A tie goes to the rival: if she is to lose with 1000, a total of 1000 is enough, but
          // if she is to win it must be less.
          EXPECT_EQ(score.totalScore < player, isPlayerToWin) << bonus << " " << player;
          int sum = 0;
          for (const ScoreCategoryData& part : score.datas) {
            sum += part.score;
            EXPECT_GE(part.score, 0);
          }
          EXPECT_EQ(sum, score.totalScore);
        }
}

}  // namespace

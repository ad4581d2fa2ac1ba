// The chain of missions: what an attempt gives, what is left for the next one, and who comes after it.
#include <set>

#include "engine/loop/drive.h"
#include "game/characters/role/role_look.h"
#include "game/core/saving/storage_manager.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/game_prop_save_data.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/mission_manager.h"
#include "tests/game/whole_game.h"

// Plays the chain through the managers alone, without panels, except for the last test. Coins
// before and after an attempt show which rewards were paid.
class MissionChain : public WholeGame {
 protected:
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  ClientManager& clients = GameEntry::GetModule<ClientManager>();

  // Accepts and finishes in one go; the score alone decides between losing and winning. An id that
  // isn't open gives -1, which can't be mistaken for an attempt that paid 0.
  int Play(const std::string& id, int score) {  // the coins that it brought
    ClientMission* mission = missions.Find(id);
    if (!mission) return -1;
    const int before = GameEntry::GetModule<GamePropManager>().SoftCurrencyCount();
    missions.Accept(*mission);
    missions.Finish(*mission, score);
    return GameEntry::GetModule<GamePropManager>().SoftCurrencyCount() - before;
  }
  // Adds up the entries in coins and passes over pieces and other rewards, so the sum can be
  // compared with what Play returns.
  static int Coins(const std::vector<RewardConfig>& rewards) {
    int coins = 0;
    for (const RewardConfig& reward : rewards)
      if (reward.rewardId == PropID::SoftCurrency) coins += reward.count;
    return coins;
  }
};

TEST_F(MissionChain, GivesEachStarOnce) {
  const ClientMission* mission = missions.Find("0001");
  ASSERT_TRUE(mission);
  const ClientMissionConfig& config = mission->Config();
  const ClientMissionRewardConfig& rewards = mission->Rewards();

  // One point short of the first star: the reward for failing is paid, the mission stays open and
  // the next one stays hidden.
  EXPECT_EQ(Play("0001", config.requireScore - 1), Coins(rewards.failed));
  EXPECT_EQ(mission->Data().MissionState, MissionState::Incomplete);
  EXPECT_FALSE(missions.Find("0002"));

  // A first win with two stars pays for both at once, not just for the higher one.
  EXPECT_EQ(Play("0001", config.requireScore2), Coins(rewards.star1) + Coins(rewards.star2));
  EXPECT_TRUE(missions.Find("0002"));
  // A win below the earlier result pays the repeating reward and leaves the two stars as they are.
  EXPECT_EQ(Play("0001", config.requireScore), Coins(rewards.repeating));
  EXPECT_EQ(mission->Data().star, 2);
  // Only the third star is still missing, so only its reward is paid.
  EXPECT_EQ(Play("0001", config.requireScore3), Coins(rewards.star3));
  EXPECT_TRUE(mission->IsDone());
  EXPECT_EQ(mission->Data().failedCount, 1);
}

TEST_F(MissionChain, LeadsThroughAllMissionsAndClients) {
  const ClientData* noor = clients.GetClient("Client_02");
  ASSERT_TRUE(noor);
  EXPECT_EQ(clients.GetClientList().front().config->id, "Client_01");
  EXPECT_FALSE(clients.TakeNext());  // the first client is simply there
  // Noor comes after two missions, and each one passed brings the count down by one until she
  // arrives.
  EXPECT_EQ(clients.MissionsToGo(*noor), 2);
  Play("0001", 9999);
  EXPECT_EQ(clients.MissionsToGo(*noor), 1);
  EXPECT_FALSE(clients.HasArrived(*noor));
  Play("0002", 9999);
  EXPECT_TRUE(clients.HasArrived(*noor));
  EXPECT_TRUE(clients.IsNew(*noor));
  // TakeNext hands out an arrival a single time. She still counts as new after that, until
  // MarkSeen.
  EXPECT_EQ(clients.TakeNext(), noor);
  EXPECT_FALSE(clients.TakeNext());
  clients.MarkSeen();
  EXPECT_FALSE(clients.IsAnyNew());

  const auto& table = StaticDataService<ClientMissionConfigJson>::Instance().GameData.clientMissionConfig;
  // The size of the table bounds the loop, so a chain that stopped moving on would fail the checks
  // below instead of hanging the test.
  for (size_t played = 0; played < table.size(); ++played) {
    ClientMission* next = missions.Missions().front();
    // The open mission stands at the front. A complete one there means that nothing is left to
    // play.
    if (next->IsComplete()) break;
    Play(next->Config().id, 9999);
  }
  EXPECT_EQ(missions.Missions().size(), table.size());
  EXPECT_EQ(missions.PassedCount(), int(table.size()) - 1);
}

// Her document was written when there were no further missions.
TEST_F(MissionChain, GoesOnForWhoHadComeToItsEnd) {
  while (!missions.Find("1101")) Play(missions.Missions().front()->Config().id, 9999);
  // Maps each completed mission to its stars, to be compared before and after the reload.
  const auto stars = [this] {
    std::map<std::string, int> won;
    for (const ClientMission* mission : missions.Missions())
      if (mission->IsComplete()) won[mission->Config().id] = mission->Data().star;
    return won;
  };
  const std::map<std::string, int> won = stars();
  EXPECT_EQ(won.size(), 22);
  // A copy of the list, taken before the reload, so that it keeps the old counts whatever
  // LaterInit does to the document.
  const auto hers = GameEntry::GetModule<StorageManager>().StorageData().propData->propList;
  GameMissionData& saved = *GameEntry::GetModule<StorageManager>().Edit().missionData;
  // Takes 1101 out of the list and empties the current group, which leaves the document of a
  // player who has finished all there was.
  saved.clientMissiomList.pop_back();
  saved.curGroup.clear();
  // InitModule alone still finds the chain at its end; it is LaterInit that opens the mission that
  // has been added.
  missions.InitModule();
  EXPECT_TRUE(missions.IsAllMissionComplete());
  missions.LaterInit();
  EXPECT_FALSE(missions.IsAllMissionComplete());
  EXPECT_EQ(missions.Missions().front()->Config().id, "1101");
  EXPECT_EQ(stars(), won);
  // Going on mustn't pay the 22 won missions again, so each item keeps its count.
  for (const GamePropSaveItem& item : hers)
    EXPECT_EQ(GameEntry::GetModule<GamePropManager>().GetItemCount(item.id), item.count) << item.id;
}

// She had won two stars everywhere before an update moved pieces there.
TEST_F(MissionChain, StarsAreWorthWhatTheyGiveToday) {
  while (!missions.IsAllMissionComplete()) {
    const ClientMissionConfig& next = missions.Missions().front()->Config();
    // Scores exactly what the second star asks for, or the highest star of a mission that has
    // fewer: with MostStars of 1, the score of star 1.
    Play(next.id, next.ScoreOf(std::min(2, next.MostStars())));
  }
  // A set, as a piece may be the reward of more than one star and is still expected once.
  std::set<std::string> pieces;
  for (const ClientMission* mission : missions.Missions())
    for (int star = 1; star <= std::min(2, mission->Data().star); ++star)
      for (const RewardConfig& reward : mission->Rewards().OfStar(star))
        if (FindDress(reward.rewardId)) pieces.insert(reward.rewardId);
  // With too few pieces the checks below would pass without proving much.
  ASSERT_GT(pieces.size(), 20u);
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  // A count of 0 makes it look as if the stars had been won without these pieces. The reload has
  // to hand them out, but no coins.
  for (const std::string& piece : pieces) props.SetItem(piece, 0, 1);
  const int coins = props.SoftCurrencyCount();
  missions.InitModule();
  missions.LaterInit();
  for (const std::string& piece : pieces) EXPECT_EQ(props.GetItemCount(piece), 1) << piece;
  EXPECT_EQ(props.SoftCurrencyCount(), coins) << "coins of a star come once";
}

TEST_F(MissionChain, TheCardShowsWhatAVideoHasDoubled) {
  ClientMission* mission = missions.Find("0001");
  const RewardConfig coins{std::string(PropID::SoftCurrency), 50}, piece{"Coat_RainCape", 1};
  missions.Accept(*mission);
  const MissionResult result = missions.Finish(*mission, 9999);
  // Before the video counts, the card shows the plain 50 coins. Afterwards it shows 100, while a
  // piece stays at 1.
  EXPECT_EQ(mission->CountOf(coins, 3), 50);
  mission->MarkDoubled(result);
  EXPECT_EQ(mission->CountOf(coins, 3), 100);
  EXPECT_EQ(mission->CountOf(piece, 3), 1);
}

TEST_F(MissionChain, WhoWaitsForMissionsToCatchUpIsCountedByThem) {
  const ClientData* noor = clients.GetClient("Client_02");
  // Noor's own first mission closes the list of four. The answer is 4 here, against 2 in a new
  // game without such a list.
  GameEntry::GetModule<StorageManager>().Edit().missionData->fillList = {"0001", "0002", "0003",
                                                                         noor->missions.front()->id};
  EXPECT_EQ(clients.MissionsToGo(*noor), 4);
}

TEST_F(MissionChain, GoesOnWhenTheMissionInPlayIsGone) {
  Play("0001", 9999);
  GameMissionData& saved = *GameEntry::GetModule<StorageManager>().Edit().missionData;
  ASSERT_EQ(saved.curGroup, std::vector<std::string>{"0002"});
  // The same unknown id goes into the list and the current group, so that both agree on a mission
  // that no table has.
  saved.clientMissiomList.back().configId = saved.curGroup.front() = "of an older game";
  missions.InitModule();
  missions.LaterInit();
  // The reload puts 0002 back in play, as it follows the last mission that was passed.
  EXPECT_EQ(saved.curGroup, std::vector<std::string>{"0002"});
  EXPECT_FALSE(missions.Missions().front()->IsComplete());
}

TEST_F(MissionChain, SheIsToldOnceThatAClientHasMoreToGive) {
  // Just enough for the first star, so that further stars are left to win from this client.
  Play("0001", missions.Find("0001")->Config().requireScore);
  // The tip shows on the first visit and not on the second. Going home in between makes the panel
  // open anew.
  for (const bool isFirstTime : {true, false}) {
    Home::Open(GameStateType::Mission);
    Frames(120);
    ASSERT_TRUE(Drive::FindVisible("SmallMissionView/stars"));
    EXPECT_EQ(Drive::FindVisible("ActivityMainView/starTip") != nullptr, isFirstTime);
    Home::Open(GameStateType::Home);
    Frames(120);
  }
}

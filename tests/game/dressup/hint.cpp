// Who does what the dress-up's hints say wins two stars, first with what is hers, later with stars on that.
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "game/tutorial/obedient_player.h"
#include "tests/game/whole_game.h"

class FollowedHint : public WholeGame, public testing::WithParamInterface<const char*> {};
// Each mission is a test of its own, starting from a fresh game.
INSTANTIATE_TEST_SUITE_P(Missions, FollowedHint, testing::Values("0008", "0015", "1203"));

TEST_P(FollowedHint, WinsTwoStars) {
  const std::string id = GetParam();
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::SoftCurrency, 5000);
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  // Plays through the missions before this one without dressing anybody, at two stars or fewer
  // where a mission has less to give, until the wanted one appears.
  while (!missions.Find(id)) {
    ClientMission* next = missions.Missions().front();
    missions.Accept(*next);
    missions.Finish(*next, next->Config().ScoreOf(std::min(2, next->Config().MostStars())));
  }
  for (int i = 0; i < 600 && !Home::IsIdle(); ++i) Frames(1);
  // The flag is static and would outlast the test, so it is cleared again before the first
  // assertion that can end it.
  MissionManager::IsSkipMissionAni = true;
  PlayMission(id).Forget();
  const Task<> playing = ObedientPlayer::Play([&] { return missions.Find(id)->IsComplete(); });
  // Thirty frames at a time, up to 90,000 in all; the player stops by itself once the mission is
  // complete.
  for (int i = 0; i < 3000 && !playing.IsDone(); ++i) Frames(30);
  MissionManager::IsSkipMissionAni = false;
  ASSERT_TRUE(missions.Find(id)->IsComplete());
  EXPECT_GE(missions.Find(id)->Data().star, 2);
}

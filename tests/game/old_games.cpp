// A game that was saved by an older build opens: she finds all that was hers, and nothing begins anew.
#include <map>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "engine/loop/run_options.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/document_version.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/singleton.h"
#include "game/decoration/rules/deco_save_data.h"
#include "game/events/maze/maze_module.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/mission_manager.h"
#include "game/tutorial/ftue_module.h"
#include "tests/game/whole_game.h"

namespace {

// Makes save documents with earlier version numbers, starts the game on them and compares what was
// loaded with what the player had before. SetBackTo turns the present save into such a text, Open
// puts a text into the preferences and runs the start again, and All takes a snapshot that can be
// compared. Saved reads whatever the running game holds, so the documents have to be made before
// the first Open. One test switches isGuided on, and the destructor switches it off for the tests
// that follow.
class OldGames : public WholeGame {
 protected:
  ~OldGames() override { Options().isGuided = false; }
  static const StorageData& Saved() { return GameEntry::GetModule<StorageManager>().StorageData(); }
  // Takes the first mission of the list each time and finishes it with the score for its most
  // stars. The list must not be empty, as front() isn't checked.
  static void PlayToLevel(int level) {
    MissionManager& missions = GameEntry::GetModule<MissionManager>();
    while (GameEntry::GetModule<StylistXpControl>().Level() < level) {
      ClientMission& next = *missions.Missions().front();
      missions.Accept(next);
      missions.Finish(next, next.Config().ScoreOf(next.Config().MostStars()));
    }
    // Level rewards are claimed one by one until none waits. A refused claim ends the loop, which
    // would otherwise ask for the same level for ever.
    while (const int waiting = GameEntry::GetModule<StylistXpControl>().WaitingLevel())
      if (!GameEntry::GetModule<StylistXpControl>().ClaimReward(waiting)) break;
    Frames(60);
  }
  // As an older build wrote it.
  static std::string SetBackTo(int version) {
    std::string text = WriteJson(Saved());
    const std::string now = Format("\"version\":{0},\"Music\"", documentVersion);
    // The "Music" key behind the number is part of the search, so that a "version" field elsewhere
    // in the document isn't taken for this one.
    const std::size_t place = text.find(now);
    EXPECT_NE(place, text.npos);
    text.replace(place, now.size(), Format("\"version\":{0},\"Music\"", version));
    // Below version 10 the booster had the singular key. Document 9 thus checks that the three
    // Booster_Earrings are found again under the plural one. The quotes keep the replacement to
    // whole strings.
    if (version < 10) text = Replace(text, "\"Booster_Earrings\"", "\"Booster_Earring\"");
    return text;
  }
  void Open(const std::string& document) {  // empty: what the game itself has saved
    EndAllFrames();
    if (!document.empty()) {
      // Nothing of the former save may lie beside the document that is put into the preferences.
      Files::DeleteFolder(folder + "/storage_backup");
      Preferences::SetText(StorageManager::DOCUMENT_KEY, document);
      Preferences::Save();
    }
    RuntimeResetter::InitOnLoad();
    Scenes::Load("Init");
    // Waits until the player stands in her home and the loading view is gone, for 2000 frames at
    // most. Running out of frames shows only in the checks of the caller.
    for (int i = 0; i < 2000 && (!Home::Player() || !Scenes::FindComponents<GameLoadingView>().empty()); ++i)
      Frames(1);
    Frames(60);
  }

  // The maps are ordered by id, so the order of the saved lists has no influence on ==.
  struct Hers {
    std::map<std::string, int> goods, stars;
    std::map<std::string, std::string> studio;
    int level = 0;
    bool operator==(const Hers&) const = default;
  };
  static Hers All() {
    Hers hers{.level = GameEntry::GetModule<StylistXpControl>().Level()};
    for (const GamePropSaveItem& item : Saved().propData->propList) hers.goods[item.id] = item.count;
    // A mission without a star is left out: being on the list doesn't make it hers.
    for (const ClientDBData& mission : Saved().missionData->clientMissiomList)
      if (mission.star > 0) hers.stars[mission.configId] = mission.star;
    for (const DecoStoragePlacementData& place : Saved().roomDecoSaveData->placements)
      hers.studio[place.id] = place.placedItemId;
    return hers;
  }
};

TEST_F(OldGames, SheFindsWhatWasHersAndNothingBeginsAnew) {
  PlayToLevel(13);
  GameEntry::GetModule<GamePropManager>().SetItem("Booster_Earrings", 3, 1);
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::SoftCurrency, 500, 1);
  const Hers before = All();
  ASSERT_GE(before.stars.size(), 20u);
  // Document 9 is written before Skip, the two others after it, so only they contain guides that
  // were skipped.
  std::vector<std::pair<int, std::string>> documents{{9, SetBackTo(9)}};  // there were no guides yet
  GameEntry::GetModule<FTUEModule>().Skip();
  for (const int version : {2100, 3300}) documents.emplace_back(version, SetBackTo(version));

  Options().isGuided = true;
  for (const auto& [version, document] : documents) {
    SCOPED_TRACE(version);
    Open(document);
    const Hers opened = All();
    EXPECT_EQ(Saved().version, documentVersion);
    EXPECT_EQ(opened.level, before.level);
    EXPECT_EQ(opened.stars, before.stars);
    EXPECT_EQ(opened.studio, before.studio);
    // A good that is missing after the start counts as 0, so an entry with count 0 may vanish
    // without a failure.
    for (const auto& [id, count] : before.goods) {
      const auto found = opened.goods.find(id);
      EXPECT_EQ(found == opened.goods.end() ? 0 : found->second, count) << id;
    }
    for (const auto& [id, count] : opened.goods)
      if (!before.goods.contains(id)) ADD_FAILURE() << "new: " << id;
    Frames(300);
    EXPECT_FALSE(GameEntry::GetModule<FTUEModule>().IsRunning());
    // Preferences and backup stay as they are here. A conversion that ran again on the second
    // start would change the snapshot.
    Open({});
    EXPECT_EQ(All(), opened) << "a second start";
  }
}

// Their runs were saved with their dates alone, and what the latest one had left stood beside them.
TEST_F(OldGames, SignsOfTheZodiacGoOnAndPayWhatWasLeft) {
  PlayToLevel(13);
  GameEntry::GetModule<MazeModule>().ResetForDebugging(2);
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::ZodiacCoin_B, 25, 1);
  // This day lies in Virgo, so Zodiac_8 is the current run and Zodiac_7 a past one.
  now = DateTime(2027, 8, 24, 8);
  JsonValue document = JsonValue::Parse(WriteJson(Saved()));
  document["zodiacSaveData"] = JsonValue::Parse(R"({
    "Dict": {
      "Zodiac_7": {"id": "zodiac_leo", "targetIndex": 7, "endExchanged": true, "endCollected": true},
      "Zodiac_8": {"id": "zodiac_virgo", "targetIndex": 8, "curLevel": 2, "collectedList": [1], "ftueStep": 4}},
    "exchangeData": {"festivalType": 0, "zodiacType": 1, "count": 7},
    "firstGuideType": 1})");
  Open(document.Print());

  ZodiacModule& zodiac = GameEntry::GetModule<ZodiacModule>();
  ASSERT_TRUE(zodiac.CurEvent());
  EXPECT_EQ(zodiac.CurEvent()->eventId(), "zodiac_virgo");
  EXPECT_EQ(zodiac.CurEvent()->CurrencyCount(), 25);
  EXPECT_TRUE(zodiac.CurEvent()->IsClaimed(*zodiac.CurEvent()->Stars()[0]));
  // Leo has endExchanged and endCollected set and is still reported, because 7 coins were left in
  // exchangeData.
  ASSERT_EQ(zodiac.WaitingExchange(), "Zodiac_7");
  // The count that stood beside the runs now belongs to the run itself.
  EXPECT_EQ(zodiac.FindRun("Zodiac_7")->exchangedCount, 7);
  const std::string saved = Saved().zodiacSaveData.Json();
  EXPECT_TRUE(saved.contains(R"("ftueStep":4)") && saved.contains(R"("firstGuideType":1)")) << saved;
}

}  // namespace

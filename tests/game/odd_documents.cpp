// A saved game in which some value is wrong, whatever has happened to it: it opens, events come and go, and she can play.
// ODD_SEED=3 spoils other values, ODD_COUNT=200 more games, ODD_TALKS=1 says which.
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/game_event_manager.h"
#include "game/home/menu/game_menu_view.h"
#include "game/missions/mission_manager.h"
#include "tests/game/monkey.h"

namespace {

// Plays 40 days to get a rich saved game, writes it out as JSON, and then opens copies of it in
// which a few values have been replaced. After each opening she must find her way home, visit
// three places and finish a mission. Spoil picks and changes a value, and Replaced notes each
// change in `spoiled`, which is printed with failures.
class OddDocuments : public Monkey {
 protected:
  OddDocuments() {
    pace = 4;
    Seed("ODD_SEED");
  }
  ~OddDocuments() override { pace = 1; }

  static void Play() {
    MissionManager& missions = GameEntry::GetModule<MissionManager>();
    if (missions.IsAllMissionComplete()) return;
    ClientMission& next = *missions.Missions().front();
    missions.Accept(next);
    missions.Finish(next, next.Config().ScoreOf(next.Config().MostStars()));
  }
  void Open(const std::string& document) {
    // The running game is ended first, so that it can't save over the new document. The backup
    // folder goes too, which leaves no sound copy beside the spoiled one, and the text is stored
    // before the game starts and reads it.
    EndAllFrames();
    Files::DeleteFolder(folder + "/storage_backup");
    Preferences::SetText(StorageManager::DOCUMENT_KEY, document);
    Preferences::Save();
    OpenTheGame();
  }

  // Another number, another text, or a list that has lost all.
  std::string Spoil(const std::string& document) {
    for (;;) {
      // Starts at a random character and takes the next sign that a value can follow. Where no
      // fitting value is found, the loop draws again: past the last sign, at a list within a list,
      // at a key, or at true, null or an object. A list [1,2] becomes [].
      const std::size_t place =
          document.find_first_of(":[,", std::size_t(dice.Range(0, int(document.size()))));
      if (place == document.npos) continue;
      std::size_t begin = place + 1, end = begin;
      if (document[place] == '[') {
        end = document.find_first_of("[]", begin);
        if (end == document.npos || document[end] == '[') continue;
        return Replaced(document, begin, end, "");
      }
      if (document[begin] == '"') {
        end = document.find('"', begin + 1);
        // A text followed by a colon is a key; only values are changed, so the names stay
        // readable.
        if (end == document.npos || document[end + 1] == ':') continue;
        return Replaced(document, begin, end + 1, dice.Range(0, 2) ? "\"\"" : "\"nothing\"");
      }
      while (end < document.size() &&
             (std::isdigit(document[end]) || document[end] == '-' || document[end] == '.'))
        ++end;
      if (end == begin) continue;
      // Among them are both ends of the 32-bit range and a number far beyond it.
      const char* numbers[] = {"-1", "0", "1", "99", "-2147483648", "2147483647", "3000000000000000000"};
      return Replaced(document, begin, end, numbers[dice.Range(0, 7)]);
    }
  }
  std::string Replaced(const std::string& document, std::size_t begin, std::size_t end,
                       const std::string& with) {
    const std::size_t from = begin < 90 ? 0 : begin - 90;
    spoiled += "\n  " + document.substr(from, std::min(end, begin + 60) - from) + "  ->  " + with;
    return document.substr(0, begin) + with + document.substr(end);
  }

  std::string spoiled;
};

TEST_F(OddDocuments, Open) {
  now = DateTime(2027, 1, 1, 9).AddDays(dice.Range(0, 365));
  while (GameEntry::GetModule<StylistXpControl>().Level() < 13) Play();
  // Ten rounds, four days apart, so that the document also holds what events leave behind.
  for (int day = 0; day < 40; day += 4, now = now.AddDays(4)) {
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
    Play();
    PressAround(6);
    ASSERT_TRUE(GoHome());
  }
  const std::string document = WriteJson(GameEntry::GetModule<StorageManager>().StorageData());
  const char* count = std::getenv("ODD_COUNT");
  for (int i = 0; i < (count ? std::atoi(count) : 6); ++i) {
    spoiled.clear();
    std::string odd = document;
    // One to five changes, each made to the result of the last. Every game starts from the same
    // sound document, but `now` moves on.
    for (int k = dice.Range(1, 6); k > 0; --k) odd = Spoil(odd);
    if (std::getenv("ODD_TALKS")) std::printf("%d%s\n", i, spoiled.c_str()), std::fflush(stdout);
    log.messages.clear();
    Open(odd);
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
    ASSERT_TRUE(GoHome()) << "stuck" << spoiled;
    for (const GameStateType place :
         {GameStateType::Store, GameStateType::Wardrobe, GameStateType::Mission}) {
      Panels().GetUIByType<GameMenuView>()->Open(place);
      Frames(60);
      PressAround(3);
      ASSERT_TRUE(GoHome()) << "stuck" << spoiled;
    }
    ASSERT_FALSE(GameEntry::GetModule<MissionManager>().Missions().empty()) << spoiled;
    Play();
    now = now.AddDays(1);
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
    ASSERT_TRUE(GoHome()) << "stuck" << spoiled;
    // Complaints about wrong values are allowed here; only exceptions and messages that name
    // something from std:: count as failures.
    for (const LogMessage& message : log.messages)
      if (message.kind == LogKind::Exception || message.text.find("std::") != std::string::npos)
        ADD_FAILURE() << message.text << spoiled;
  }
}

}  // namespace

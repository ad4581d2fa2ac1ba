// What ships as talks: every mission has its own, and each line can be read and played.
#include <set>

#include "engine/base/text.h"
#include "engine/draw/text_layout.h"
#include "game/characters/figure/movement.h"
#include "game/common/dialogue/game_dialog_module.h"
#include "game/core/tables/multilingual_module.h"
#include "game/missions/client_mission_config.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, EveryMissionHasItsOwnTalks) {
  const Movements movements(GameFolders().readOnly + "/movement");
  const TypeRole* speech = Style::FindType("speech");
  ASSERT_TRUE(speech);
  // The style takes the line height as a multiple of the size, so the height from the type role is
  // divided by it.
  const TextStyle style{.size = speech->size, .lineHeight = speech->lineHeight / speech->size};
  // Shared by all missions, so a line repeated anywhere fails. The language is part of the key, as
  // two languages may write a line alike.
  std::set<std::string> said;
  for (const auto& [id, mission] :
       StaticDataService<ClientMissionConfigJson>::Instance().GameData.clientMissionConfig) {
    if (mission.missionIndex == 0 || mission.missionType != MissionType::Normal) continue;
    std::vector<std::string> talks = {mission.preDressup, mission.postDressupHappy, mission.postDressupSad};
    if (!mission.feast.empty()) talks.push_back(mission.feast);
    for (const std::string& talk : talks) {
      const DialogLines& lines = GameEntry::GetModule<GameDialogModule>().GetDialogData(talk);
      // Ends the test when a talk is too short, since the checks below read its last line.
      ASSERT_GE(lines.size(), 2u) << id << " " << talk;
      // Only the talk after a lost attempt ends in a choice, which is where the client asks to try
      // again.
      EXPECT_EQ(lines.back()->HasButton(), talk == mission.postDressupSad) << talk;
      for (const DialogConfigData* line : lines) {
        EXPECT_TRUE(line->animation.empty() || movements.Find(line->animation)) << line->id;
        // Lines with buttons may repeat between missions and aren't measured.
        if (line->HasButton()) continue;
        for (const GameLanguage language : {GameLanguage::English, GameLanguage::French, GameLanguage::German,
                                            GameLanguage::Japanese, GameLanguage::Spain}) {
          GameMultilingualModule::SetCurrentLanguage(language);
          const std::string text = GameMultilingualModule::GetDialogLocalizationText(line->text);
          EXPECT_TRUE(said.insert(Format("{0} {1}", language, text)).second) << line->id << ": " << text;
          // At most four lines in a width of 738; the 1 leaves room for rounding.
          EXPECT_LE(PreferredHeight(text, style, 738), 4 * speech->lineHeight + 1)
              << line->id << ": " << text;
          // The last line leaves by itself: it must be read by then.
          if (line == lines.back())
            EXPECT_LE(LayOutText(text, style, {}).glyphs.size(), 40u) << line->id << ": " << text;
        }
      }
    }
  }
}

/*
 * Works out an outfit's worth from the command line and prints it as a table. RunScoreCommand
 * splits the words into items and styles, starts the engine headless, fills the tables and calls
 * DescribeOutfit, which scores each piece through ScoreManager and sums them in one MissionScore.
 * What isn't recognised is left out, gathered in an error text and reflected in the exit code.
 */
#include "game/items/scoring/score_command.h"

#include <algorithm>
#include <cctype>
#include <cstdio>

#include "engine/base/log.h"
#include "engine/loop/application.h"
#include "engine/loop/run_options.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/items/scoring/score_manager.h"

// Columns end at 54, 64, 74 and so on: "power" starts after 49 characters and ends at 54. A long
// name pushes its columns to the right but is never cut, and at least one space parts them.
static std::string Line(std::string text, const std::vector<std::string>& columns) {
  std::size_t end = 44;
  for (const std::string& column : columns) {
    end += 10;
    text.resize(std::max(text.size() + 1, end - column.size()), ' ');
    text += column;
  }
  return text + "\n";
}

static std::string Line(std::string name, int power, int tagPower) {
  return Line(std::move(name),
              {std::to_string(power), std::to_string(tagPower), std::to_string(power + tagPower)});
}

// What a half remembered id may mean: ids that hold it, whatever its capitals.
static std::string Similar(const std::string& id) {
  // The match of an empty id is itself empty, so such an id brings no suggestions.
  const auto isSame = [](char a, char b) { return std::tolower(a) == std::tolower(b); };
  std::vector<std::string> similar;
  for (const auto& [known, row] : StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress)
    if (!std::ranges::search(known, id, isSame).empty()) similar.push_back(known);
  return similar.empty() ? "" : " Similar: " + Join(similar, ", ");
}

static std::string StyleNames() {
  std::vector<std::string> names;
  for (const DressTag1 style : AllStyles) names.push_back(NameOf(style));
  return Join(names, ", ");
}

std::string DescribeOutfit(const std::vector<std::string>& items, const std::vector<std::string>& styles,
                           std::string& error) {
  // The styles are read before the first piece, as each Add needs the whole list.
  std::vector<DressTag1> bonus;
  for (const std::string& style : styles)
    if (DressTag1 tag; ParseEnum(style, tag))
      bonus.push_back(tag);
    else
      error += Format("There is no style {0}, only {1}.\n", style, StyleNames());
  MissionScore outfit;
  std::string text = Line("item", {"power", "tags", "total"});
  for (const std::string& id : items) {
    const auto* item = GameEntry::GetModule<GameConfigManager>().GetItemConfig<PropItemConfig_Dress>(id);
    if (!item) {
      error += Format("There is nothing to wear called {0}.{1}\n", id, Similar(id));
      continue;
    }
    // What Add puts on the total beyond the piece's own power is its tag share: a rise from 500 to
    // 845 with a power of 300 leaves 45.
    const int before = outfit.totalScore;
    const ItemPowerData power =
        GameEntry::GetModule<ScoreManager>().GetItemPowerData(PropBagData(item, nullptr));
    outfit.Add(power, bonus);
    text += Line(Format("{0} ({1}, {2})", id, item->clothesType, item->rarity), power.totalPower,
                 outfit.totalScore - before - power.totalPower);
  }
  // The bonus is part of totalScore, so it is taken out again for the power column.
  const int tagPower = outfit.ScoreOf(ScoreCategoryType::Bonus);
  return text + Line("total", outfit.totalScore - tagPower, tagPower);
}

int RunScoreCommand(const std::vector<std::string>& words) {
  std::vector<std::string> items, styles;
  // Words go to the items until --tags turns those after it over to the styles.
  std::vector<std::string>* list = &items;
  for (const std::string& word : words)
    if (word == "--tags")
      list = &styles;
    else
      list->push_back(word);
  if (items.empty()) {
    std::fputs("Missing value for --score: the id of something to wear\n", stderr);
    return 2;
  }
  EngineLog::SetFilter(LogKind::Error);
  Options().isHeadless = true;
  Application::Open();
  GameEntry::GetModule<GameConfigManager>().InitModule();
  // Until this has run, ScoreManager knows no kinds and every piece would count 0.
  GameEntry::GetModule<ScoreManager>().InitModule();
  std::string error;
  // This call also fills `error`, so it has to come before the next line prints it.
  std::fputs(DescribeOutfit(items, styles, error).c_str(), stdout);
  std::fputs(error.c_str(), stderr);
  Application::Close();
  // The code is 1 even when a table was printed, as soon as one item or style was left out of it.
  return error.empty() ? 0 : 1;
}

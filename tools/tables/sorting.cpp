// The sorting tables, from their drawings in content/tables/sorting: five lines of six places, "5,2" is a 5 with a 2 behind it.
#include <sstream>

#include "engine/base/text.h"
#include "tables.h"

// "map 1, stage 2" begins a table with the id 1_2; its lines become the rows 1_2_1, 1_2_2 and so
// on, each with MapID 1_2. A line belongs to the last heading read, so the heading must stand
// above it.
void AddSorting(Tables& tables, const std::string& file) {
  std::istringstream lines(ReadFile(file));
  std::string line, map, stage;
  int lineOfTable = 0;
  for (int number = 1; std::getline(lines, line); ++number) {
    SheetRow place;
    place.place = file + ":" + std::to_string(number);
    if (line.starts_with('#') || Trim(line).empty() || Trim(line).starts_with("moves:")) continue;
    if (line.starts_with("map ")) {
      // Without its comma the heading is four words, with the numbers second and fourth.
      const std::vector<std::string> words = Split(Replace(line, ",", ""), ' ');
      if (words.size() != 4) place.Fail("a table begins with \"map 1, stage 1\"");
      map = words[1], stage = words[3];
      lineOfTable = 0;
      continue;
    }
    const std::string id = Format("{0}_{1}", map, stage);
    JsonValue& row = tables.Add("sortingMapConfig", Format("{0}_{1}", id, ++lineOfTable), place);
    row["MapID"] = TextValue(id);
    const std::vector<std::string> cells = Split(line, '|');
    if (cells.size() != 6) place.Fail("a line has six places");
    for (std::size_t i = 0; i < cells.size(); ++i)
      row["T" + std::to_string(i + 1)] = TextValue(std::string(Trim(cells[i])));
    // Only the first row of a table holds Stage and Index.
    if (lineOfTable > 1) continue;
    row["Stage"] = NumberValue(stage);
    row["Index"] = NumberValue(map);
  }
}

// The boards of the hidden treasure, from their drawings in content/tables/treasure:
//
//   map 1, stage 1
//   . . . .  | 1 1 1 3 3
//   1 1 . .  | 1 1 1 3 3
//   . . . 3
//   . . . 3
#include <sstream>

#include "engine/base/text.h"
#include "tables.h"

static void AddCodes(JsonValue& row, const SheetRow& place, const char* field, const std::string& codes) {
  int column = 0;
  for (const std::string& code : Split(codes, ' ')) {
    std::int64_t number = 0;
    if (code.empty()) continue;
    if (code != "." && !ParseInt(code, number)) place.Fail("a field is a number or a dot, not " + code);
    row[field + std::to_string(++column)] = NumberValue(int(number));
  }
}

void AddTreasure(Tables& tables, const std::string& file) {
  std::istringstream lines(ReadFile(file));
  std::string line, map, stage;
  int rowInBoard = 0;
  for (int number = 1; std::getline(lines, line); ++number) {
    SheetRow place;
    place.place = file + ":" + std::to_string(number);
    if (line.starts_with('#') || Trim(line).empty()) continue;
    if (line.starts_with("map ")) {
      const std::vector<std::string> words = Split(Replace(line, ",", ""), ' ');
      if (words.size() != 4) place.Fail("a board begins with \"map 1, stage 1\"");
      map = words[1], stage = words[3];
      rowInBoard = 0;
      continue;
    }
    const std::string id = Format("{0}_{1}", map, stage);
    JsonValue& row = tables.Add("hiddenMapConfig", Format("{0}_{1}", id, ++rowInBoard), place);
    row["MapID"] = TextValue(id);
    const std::vector<std::string> parts = Split(line, '|');
    AddCodes(row, place, "T", parts[0]);
    if (parts.size() > 1) AddCodes(row, place, "H", parts[1]);
    if (rowInBoard > 1) continue;
    int size = 0;
    while (row.Find("T" + std::to_string(size + 1))) ++size;
    row["Stage"] = NumberValue(stage);
    row["Index"] = NumberValue(map);
    row["TileSize"] = NumberValue(size);
  }
}

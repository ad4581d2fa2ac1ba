// The mazes of content/tables/maze, each a drawing. What its letters stand for is written above it:
//
//   c = SoftCurrency 40 for 5
//   A = Earrings_PottedTrees for 8
//
//   S   c   A | P
//       -
//   c | c   c   c
#include <array>
#include <filesystem>
#include <sstream>

#include "engine/base/text.h"
#include "game/events/maze/maze_config.h"
#include "tables.h"

using MazeRows = std::vector<std::vector<MazeTileConfig>>;

// Reads what follows the " = " of a legend line. "SoftCurrency 40 for 5" gives contentAmount 40
// and cost 5. The count may be left out: in "SoftCurrency for 5" the second word is no number and
// has to be the "for". Dress ids are looked up in propConfigDress, so that table must be filled
// first.
static MazeTileConfig ReadPresent(const Tables& tables, const SheetRow& row, const std::string& text) {
  MazeTileConfig tile;
  std::istringstream words(text);
  std::string id, word;
  words >> id >> word;
  std::int64_t count = 1, cost = 0;
  if (ParseInt(word, count)) words >> word;
  MazeTileContent content;
  // A dress id goes before an enum name. Every dress gets the same content, CollectionID, and
  // param says which one it is.
  const bool isPiece = tables.Has("propConfigDress", id);
  if (word != "for" || !(words >> word) || !ParseInt(word, cost))
    row.Fail("a present is \"id count for price\"");
  if (!isPiece && !ParseEnum(id, content)) row.Fail("nothing is called " + id);
  tile.tileContent = int(isPiece ? MazeTileContent::CollectionID : content);
  if (isPiece) tile.param = id;
  tile.contentAmount = int(count);
  tile.cost = int(cost);
  return tile;
}

// A hedge hangs in both tiles that it parts.
static void AddHedge(MazeTileConfig& tile, MazeTileWall side, MazeTileConfig& next, MazeTileWall otherSide) {
  tile.walls.push_back(int(side));
  next.walls.push_back(int(otherSide));
}

static MazeRows ReadMaze(const Tables& tables, const std::string& file) {
  constexpr std::size_t columns = 5, step = 4;  // characters from one tile to the next
  Dict<std::string, MazeTileConfig> meanings;
  meanings["S"].tileContent = int(MazeTileContent::StartPoint);
  // The three obstacles share one content and are told apart by param alone.
  for (const auto& [letter, kind] : {std::pair("P", "plant"), {"T", "thread"}, {"M", "mannequin"}}) {
    meanings[letter].tileContent = int(MazeTileContent::ObstacleID);
    meanings[letter].param = kind;
  }
  MazeRows rows;
  std::vector<std::string> hedges;  // below each row
  bool isHedgeNext = false;
  std::istringstream lines(ReadFile(file));
  std::string line;
  for (int number = 1; std::getline(lines, line); ++number) {
    SheetRow place;
    place.place = file + ":" + std::to_string(number);
    // Blank lines are skipped only before the first row of tiles. After it a blank line is a hedge
    // line without hedges and must be counted, or tiles and hedges would change places.
    if (line.starts_with('#') || (rows.empty() && Trim(line).empty())) continue;
    if (const std::size_t equals = line.find(" = "); equals != line.npos) {
      // Rows copy the meaning of a letter as they are read, so it must be explained above the
      // first row that uses it.
      meanings[line.substr(0, equals)] = ReadPresent(tables, place, line.substr(equals + 3));
      continue;
    }
    // Pads or cuts the line to 20 characters, so that every index below lies inside it.
    line.resize(columns * step, ' ');
    if (std::exchange(isHedgeNext, !isHedgeNext)) {
      hedges.push_back(line);
      continue;
    }
    std::vector<MazeTileConfig>& row = rows.emplace_back();
    for (std::size_t column = 0; column < columns; ++column) {
      const MazeTileConfig* meaning = meanings.Find(line.substr(column * step, 1));
      if (!meaning) place.Fail("nobody says what \"" + line.substr(column * step, 1) + "\" is");
      row.push_back(*meaning);
      row.back().pos = {int(rows.size()) - 1, int(column)};
    }
    // A bar stands two characters after its tile: in "S   c   A | P" it is at 2 * 4 + 2 = 10 and
    // parts columns 2 and 3.
    for (std::size_t column = 0; column + 1 < columns; ++column)
      if (line[column * step + 2] == '|')
        AddHedge(row[column], MazeTileWall::right, row[column + 1], MazeTileWall::left);
  }
  // A "-" stands under the letter of the upper tile: at character 4 of the first hedge line it
  // parts rows 0 and 1 in column 1. The last row has none below it and is left out.
  for (std::size_t row = 0; row + 1 < rows.size(); ++row)
    for (std::size_t column = 0; column < columns; ++column)
      if (hedges[row][column * step] == '-')
        AddHedge(rows[row][column], MazeTileWall::down, rows[row + 1][column], MazeTileWall::up);
  return rows;
}

static JsonValue List(const std::vector<int>& numbers) {
  JsonValue list(JsonValue::List);
  for (const int number : numbers) list.items.push_back(NumberValue(number));
  return list;
}

// The result is a list of rows, each a list of tiles, in a file named after the drawing. Contents
// and walls go out as the numbers of their enums, so new enum values need the mazes written again.
void WriteMaze(const Tables& tables, const std::string& file, const std::string& folder) {
  JsonValue map(JsonValue::List);
  for (const auto& row : ReadMaze(tables, file)) {
    JsonValue& line = map.items.emplace_back(JsonValue::List);
    for (const MazeTileConfig& tile : row) {
      JsonValue& out = line.items.emplace_back(JsonValue::Record);
      out["tileContent"] = NumberValue(tile.tileContent);
      out["param"] = TextValue(tile.param);
      out["contentAmount"] = NumberValue(tile.contentAmount);
      out["cost"] = NumberValue(tile.cost);
      out["walls"] = List(tile.walls);
      out["pos"] = List(tile.pos);
    }
  }
  std::filesystem::create_directories(folder);
  WriteIfChanged(folder + "/" + std::filesystem::path(file).stem().string() + ".json", map.Print() + "\n");
}

/*
 * Loads mazes from JSON, checks them once and answers which tiles can be reached from which. Find
 * keeps the results by path, and Read throws on the first fault, so a maze that gets out has full
 * rows, matching positions and exactly one start. The other methods lean on those checks instead
 * of repeating them. IsConnect holds the rule for a single step, and Neighbours applies it to the
 * four sides.
 */
#include "game/events/maze/maze_map.h"

#include <cstdlib>
#include <map>
#include <optional>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"

void MazeMap::Read(const std::string& path) {
  std::string text, error;
  if (!Files::Read(Format("{0}/{1}.json", GameFolders().readOnly, path), text, &error))
    throw JsonError(error);
  ReadJson(text, &rows_, InfoOf<std::vector<std::vector<MazeTileConfig>>>());
  int starts = 0;
  for (int row = 0; row < int(rows_.size()); ++row) {
    // Must come before the loop below, which indexes COLUMNS tiles without looking at the size.
    if (rows_[row].size() != COLUMNS) throw JsonError(Format("row {0} is not {1} tiles wide", row, COLUMNS));
    for (int column = 0; column < COLUMNS; ++column) {
      const MazeTileConfig& tile = rows_[row][column];
      const MazePosition place{row, column};
      // A tile carries its own position, which other code uses in place of its index, so the two
      // have to agree.
      if (tile.pos != std::vector{row, column}) throw JsonError(place.Id() + " stands elsewhere");
      // An empty id is allowed and means that no prop lies there. Other ids are looked up in the
      // prop manager, which must know its items before the first maze is read.
      if (!tile.PropId().empty() && !GameEntry::GetModule<GamePropManager>().GetItemConfig(tile.PropId()))
        throw JsonError(Format("on {0} lies {1}, which is not known", place.Id(), tile.PropId()));
      starts += tile.Content() == MazeTileContent::StartPoint;
    }
  }
  if (starts != 1) throw JsonError("it has no start, or several");
}

// A failure is remembered as an empty entry, so a broken maze is neither read nor logged again.
// Returned pointers stay valid as further mazes are added, because std::map doesn't move its
// entries.
const MazeMap* MazeMap::Find(const std::string& path) {
  static std::map<std::string, std::optional<MazeMap>> maps;
  const auto [known, isNew] = maps.try_emplace(path);
  std::optional<MazeMap>& map = known->second;
  if (isNew) try {
      map.emplace().Read(path);
    } catch (const std::exception& problem) {
      LogError("The maze {0} stays closed: {1}", path, problem.what());
      // Drops the rows read before the fault, so that callers get null and not half a maze.
      map.reset();
    }
  return map ? &*map : nullptr;
}

const MazeTileConfig* MazeMap::At(MazePosition place) const {
  // Negative places are expected: Neighbours asks for row -1 or column -1 at the edges.
  if (place.row < 0 || place.row >= int(rows_.size()) || place.column < 0 || place.column >= COLUMNS)
    return nullptr;
  return &rows_[place.row][place.column];
}

const MazeTileConfig& MazeMap::Start() const {
  for (const auto& row : rows_)
    for (const MazeTileConfig& tile : row)
      if (tile.Content() == MazeTileContent::StartPoint) return tile;
  std::abort();  // Read has seen it
}

int MazeMap::TotalCost() const {
  int cost = 0;
  // Tiles without a summary type don't count, even if they carry a cost.
  for (const auto& row : rows_)
    for (const MazeTileConfig& tile : row)
      if (tile.SummaryType() != MazeTileSummaryType::None) cost += tile.cost;
  return cost;
}

// The side of a tile on which another one lies; none when they don't touch.
static MazeTileWall SideTowards(MazePosition from, MazePosition to) {
  // Rows grow downwards. From (2, 1) to (3, 1) gives down = 1, right = 0, hence the lower side. A
  // diagonal adds up to 2 and the same tile to 0, and both yield none.
  const int down = to.row - from.row, right = to.column - from.column;
  if (std::abs(down) + std::abs(right) != 1) return MazeTileWall::none;
  if (down != 0) return down > 0 ? MazeTileWall::down : MazeTileWall::up;
  return right > 0 ? MazeTileWall::right : MazeTileWall::left;
}

// A hedge on either side of the way shuts it. Nobody walks into what stands in the way.
bool MazeMap::IsConnect(MazePosition from, MazePosition to) const {
  const MazeTileConfig *here = At(from), *there = At(to);
  const MazeTileWall side = SideTowards(from, to);
  // The null checks must stay in front, as a place may lie outside. A hedge noted on just one of
  // the two tiles is enough to block. The obstacle test looks at the destination alone, so the
  // answer can differ by direction.
  return here && there && side != MazeTileWall::none && there->Content() != MazeTileContent::ObstacleID &&
         !here->HasWall(side) && !there->HasWall(SideTowards(to, from));
}

std::vector<MazePosition> MazeMap::Neighbours(MazePosition place) const {
  std::vector<MazePosition> places;
  const auto [row, column] = place;
  // The order is left, right, up, down. At (0, 0) the left and upper places lie outside and drop
  // out, leaving at most (0, 1) and (1, 0).
  for (const MazePosition next :
       {MazePosition{row, column - 1}, {row, column + 1}, {row - 1, column}, {row + 1, column}})
    if (IsConnect(place, next)) places.push_back(next);
  return places;
}

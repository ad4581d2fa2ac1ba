/*
 * Builds the boards from the table rows when they are first asked for, and keeps them while the
 * program runs. Find owns the cache and calls Read, which gathers the rows, checks them, and
 * derives the things and their places in the case. Problems in the tables are thrown inside and
 * end in Find, so callers just see null. Boards don't change after that; what is swept is kept
 * elsewhere.
 */
#include "game/events/treasure/hidden_board.h"

#include <algorithm>
#include <map>
#include <optional>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(HiddenEventConfig)
REGISTER_TYPE(HiddenItemConfig)
REGISTER_TYPE(HiddenMapConfig)
TABLE_HOLDER(HiddenConfigJson)

static const HiddenConfigJson& Tables() { return StaticDataService<HiddenConfigJson>::Instance().GameData; }

bool HiddenThing::Covers(HiddenField field) const {
  // The far edges are excluded: a thing at column 2 with SizeX 2 covers columns 2 and 3.
  return field.x >= place.x && field.x < place.x + config->SizeX && field.y >= place.y &&
         field.y < place.y + config->SizeY;
}

static const HiddenItemConfig& FindThing(int code) {
  for (const auto& [id, row] : Tables().hiddenItemConfig)
    if (row.Code == code) return row;
  throw std::runtime_error(Format("there is no thing {0}", code));
}

void HiddenBoard::Read(int map, int stage) {
  std::vector<std::array<int, 8>> fields;
  std::vector<std::array<int, 5>> slots;
  std::string id;
  // The row with the right Stage and Index names the board; rows after it join by MapID. Table
  // order therefore matters: the first row must come before the others, and they must run from top
  // to bottom.
  for (const auto& [name, row] : Tables().hiddenMapConfig) {
    if (row.Stage == stage && row.Index == map) {
      id = row.MapID;
      size_ = row.TileSize;
    }
    if (id.empty() || row.MapID != id) continue;
    fields.push_back({row.T1, row.T2, row.T3, row.T4, row.T5, row.T6, row.T7, row.T8});
    // The case has two rows, taken from the board's first two.
    if (slots.size() < 2) slots.push_back({row.H1, row.H2, row.H3, row.H4, row.H5});
  }
  // Also keeps the loops below inside `fields`, whose rows hold eight numbers.
  if (size_ < 1 || size_ > 8 || int(fields.size()) != size_) throw std::runtime_error("it is no square");
  // Going row by row from the top left, the first uncovered field with a code is the thing's
  // corner. A 2 x 2 thing drawn from {1, 1} is added there once; its other three fields are then
  // covered.
  for (int y = 0; y < size_; ++y)
    for (int x = 0; x < size_; ++x)
      if (const int code = fields[std::size_t(y)][std::size_t(x)]; code > 0 && !ThingAt({x, y}))
        things_.push_back({.config = &FindThing(code), .place = {x, y}});
  if (things_.empty()) throw std::runtime_error("nothing lies there");
  for (HiddenThing& thing : things_) {
    // The limits start the wrong way round, so the first match sets them all; right stays -1 if
    // the case lacks the code.
    int left = 5, right = -1, top = 2, bottom = -1;
    for (int y = 0; y < int(slots.size()); ++y)
      for (int x = 0; x < 5; ++x)
        if (slots[std::size_t(y)][std::size_t(x)] == thing.config->Code) {
          left = std::min(left, x), right = std::max(right, x);
          top = std::min(top, y), bottom = std::max(bottom, y);
        }
    if (right < 0) throw std::runtime_error(thing.config->id + " has no place in the case");
    thing.slotWidth = right - left + 1, thing.slotHeight = bottom - top + 1;
    // Middle of the span in cells: columns 1 to 2 give (1 + 2 + 1) / 2 = 2, the line between them.
    thing.slotX = float(left + right + 1) / 2, thing.slotY = float(top + bottom + 1) / 2;
  }
}

const HiddenBoard* HiddenBoard::Find(int map, int stage) {
  // A std::map doesn't move its entries, so pointers handed out stay valid when further boards are
  // added.
  static std::map<std::pair<int, int>, std::optional<HiddenBoard>> boards;
  const auto [known, isNew] = boards.try_emplace({map, stage});
  std::optional<HiddenBoard>& board = known->second;
  if (isNew) try {
      board.emplace().Read(map, stage);
    } catch (const std::exception& problem) {
      LogError("Board {0} of the treasure's map {1} stays closed: {2}", stage, map, problem.what());
      // Drops the half-read board but leaves its empty entry, so it is neither read nor logged
      // again.
      board.reset();
    }
  return board ? &*board : nullptr;
}

const HiddenThing* HiddenBoard::ThingAt(HiddenField field) const {
  const auto found =
      std::ranges::find_if(things_, [field](const HiddenThing& thing) { return thing.Covers(field); });
  return found == things_.end() ? nullptr : &*found;
}

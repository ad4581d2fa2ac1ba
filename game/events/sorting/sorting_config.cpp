/*
 * Builds a table's first layout from the config rows and checks that it can be cleared. Find()
 * reads each layout when it is first asked for and keeps the outcome. ReadStack() and Read() throw
 * on bad data, which Find() logs and turns into null.
 */
#include "game/events/sorting/sorting_config.h"

#include <map>
#include <optional>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(SortingEventConfig)
REGISTER_TYPE(SortingItemConfig)
REGISTER_TYPE(SortingMapConfig)
TABLE_HOLDER(SortingConfigJson)

static const SortingConfigJson& Tables() { return StaticDataService<SortingConfigJson>::Instance().GameData; }

// ReadStack() takes an empty answer for an unknown code, so an item needs an icon to be usable.
std::string SortingLayout::IconOf(int code) {
  for (const auto& [id, row] : Tables().sortingItemConfig)
    if (row.Code == code) return row.ResIcon;
  return {};
}

static std::vector<int> ReadStack(const std::string& text) {
  std::vector<int> stack;
  for (const std::string& part : Split(text, ',')) {
    std::int64_t code = 0;
    // An empty cell thus gives an empty stack, which still counts as a place.
    if (Trim(part).empty()) continue;
    if (!ParseInt(Trim(part), code) || SortingLayout::IconOf(int(code)).empty())
      throw std::runtime_error("nothing is called " + part);
    stack.push_back(int(code));
  }
  return stack;
}

void SortingLayout::Read(int map, int stage) {
  std::string id;
  for (const auto& [name, row] : Tables().sortingMapConfig) {
    // Only a layout's first row has its stage and index, so the loop must meet it before the
    // others; its MapID then gathers the rest. Five rows of six cells make the 30 stacks.
    if (row.Stage == stage && row.Index == map) id = row.MapID;
    if (id.empty() || row.MapID != id) continue;
    for (const std::string* cell : {&row.T1, &row.T2, &row.T3, &row.T4, &row.T5, &row.T6})
      stacks_.push_back(ReadStack(*cell));
  }
  if (stacks_.size() != TRAYS * PLACES) throw std::runtime_error("it has not ten trays");
  std::map<int, int> counts;
  for (const std::vector<int>& stack : stacks_)
    for (const int code : stack) ++counts[code];
  // A code that lies there 4 times would leave one over for ever.
  for (const auto& [code, count] : counts)
    if (count % PLACES) throw std::runtime_error(Format("{0} can't be put away by threes", code));
}

const SortingLayout* SortingLayout::Find(int map, int stage) {
  static std::map<std::pair<int, int>, std::optional<SortingLayout>> layouts;
  // A failed layout keeps its empty entry, so it is neither read nor logged again.
  const auto [known, isNew] = layouts.try_emplace({map, stage});
  std::optional<SortingLayout>& layout = known->second;
  if (isNew) try {
      layout.emplace().Read(map, stage);
    } catch (const std::exception& problem) {
      LogError("Table {0} of map {1} stays closed: {2}", stage, map, problem.what());
      layout.reset();
    }
  // The pointer stays good, as std::map doesn't move its entries when others are added.
  return layout ? &*layout : nullptr;
}

const std::vector<int>& SortingLayout::At(int place) const {
  // Trays count from 1 and places from 0: 302 is (3 - 1) * 3 + 2 = 8. The place must exist, from
  // 100 up to 1002.
  return stacks_[std::size_t((place / 100 - 1) * PLACES + place % 100)];
}

int SortingLayout::Things() const {
  std::size_t things = 0;
  for (const std::vector<int>& stack : stacks_) things += stack.size();
  return int(things);
}

/*
 * Gathers the rows of every table in memory, checks them and writes one JSON file for each table.
 * Tables::Add is the way in for rows: it puts the row into tables_ and its place in the sources
 * into rows_, under "table/id". AddSheet goes through it for each line of a sheet and lets
 * ReadCell choose the kind of each value. CheckRewards and Write come last, when the tables are
 * full; the check uses rows_ to say where a wrong reward was written.
 */
#include "tables.h"

#include <algorithm>
#include <array>
#include <filesystem>

#include "engine/base/text.h"

namespace fs = std::filesystem;

// An id may come only once in a table. The rows lie in a vector, so the returned reference holds
// only until the next Add to the same table: fill the row before adding another.
JsonValue& Tables::Add(const std::string& table, const std::string& id, const SheetRow& from) {
  if (Has(table, id)) from.Fail(id + " is there already");
  rows_[table + "/" + id] = from.place;
  JsonValue& rows = tables_[table];
  rows.kind = JsonValue::Record;
  JsonValue& row = rows.members.emplace_back(id, JsonValue::Record).second;
  row["id"] = TextValue(id);
  return row;
}

bool Tables::Has(const std::string& table, const std::string& id) const {
  return rows_.Find(table + "/" + id);
}

// Goes through the rows one by one, while Has asks the index in rows_. The pointer holds until the
// next Add to that table.
JsonValue* Tables::Find(const std::string& table, const std::string& id) {
  for (auto& [rowId, row] : tables_[table].members)
    if (rowId == id) return &row;
  return nullptr;
}

static JsonValue RewardValue(const SheetRow& row, const std::string& cell) {
  const std::vector<std::string> words = Split(cell, ' ');
  std::int64_t count = 0;
  // ParseInt only checks the count here; the digits go out as they were written.
  if (words.size() != 2 || !ParseInt(words[1], count)) row.Fail("a reward is an id and a count, not " + cell);
  JsonValue reward(JsonValue::Record);
  reward["rewardId"] = TextValue(words[0]);
  reward["count"] = NumberValue(words[1]);
  return reward;
}

JsonValue RewardValues(const SheetRow& row, const std::string& column) {
  JsonValue rewards(JsonValue::List);
  for (const std::string& part : row.List(column)) rewards.items.push_back(RewardValue(row, part));
  return rewards;
}

// The type is what follows the colon in the column's name. Without one the cell decides: true and
// false become truth values, 12 a number, anything else a text. Under "Value:text" the same 12
// stays a text.
static JsonValue ReadCell(const SheetRow& row, const std::string& column, std::string_view type) {
  const std::string& cell = row[column];
  if (type == "rewards") return RewardValues(row, column);
  if (type == "reward") return RewardValue(row, cell);
  if (type == "wish") return WishValue(row, cell);
  if (type == "list") {
    JsonValue list(JsonValue::List);
    for (std::string& part : row.List(column)) list.items.push_back(TextValue(part));
    return list;
  }
  if (type == "text") return TextValue(cell);
  if (!type.empty()) row.Fail("unknown type in column " + column);
  if (cell == "true" || cell == "false") return {JsonValue::Bool, cell};
  double number = 0;
  return ParseFloat(cell, number) ? NumberValue(cell) : TextValue(cell);
}

void Tables::AddSheet(const std::string& table, const std::string& file) {
  tables_[table].kind = JsonValue::Record;  // a table may be empty
  for (const SheetRow& row : ReadSheet(file)) {
    JsonValue& out = Add(table, row["id"], row);
    for (const auto& [column, cell] : row.cells) {
      if (column == "id" || cell.empty()) continue;
      const size_t colon = column.find(':');
      JsonValue* field = &out;
      // Steps down one name at a time and makes each level a record: "price.purchaseCount" goes
      // through price and leaves field at purchaseCount inside it. The type after the colon is cut
      // off first.
      for (const std::string& name : Split(column.substr(0, colon), '.')) {
        field->kind = JsonValue::Record;
        field = &(*field)[name];
      }
      *field =
          ReadCell(row, column, colon == std::string::npos ? "" : std::string_view(column).substr(colon + 1));
    }
  }
}

// An id can be given when any of these tables has a row for it. Rewards of a new kind need their
// table added here.
bool Tables::CanBeGiven(const std::string& id) const {
  return std::ranges::any_of(
      std::array{"propConfig", "propConfigRewardGroup", "propConfigWardrobe", "clientConfig",
                 "shopProgressConfig", "propConfigDress", "rewardGroup_Source", "decoItemConfig"},
      [&](const char* table) { return Has(table, id); });
}

// Goes down through lists and records, so a rewardId is found at any depth of a row.
static void AddGiven(const JsonValue& value, std::vector<std::string>& ids) {
  if (const JsonValue* id = value.Find("rewardId")) ids.push_back(id->text);
  for (const JsonValue& item : value.items) AddGiven(item, ids);
  for (const auto& [name, member] : value.members) AddGiven(member, ids);
}

// Stops at the first reward that can't be given. The place is there for every row because Add
// fills rows_ together with tables_.
void Tables::CheckRewards() const {
  for (const auto& [table, rows] : tables_)
    for (const auto& [id, row] : rows.members) {
      std::vector<std::string> given;
      AddGiven(row, given);
      for (const std::string& reward : given)
        if (!CanBeGiven(reward))
          throw std::runtime_error(*rows_.Find(table + "/" + id) + ": there is no " + reward + " to give");
    }
}

void Tables::Write(const std::string& folder) const {
  fs::create_directories(folder);
  // Removes every file whose name without its ending is not a table, so the folder must be kept
  // for tables alone.
  for (const auto& old : fs::directory_iterator(folder)) {
    if (!tables_.Find(old.path().stem().string())) fs::remove(old.path());
  }
  for (const auto& [name, rows] : tables_) WriteIfChanged(folder + "/" + name + ".json", rows.Print() + "\n");
}

// "450 coins" becomes the lock Coins_450. A count of 0 or less fails, and so does "owned", which
// is no price at this point.
std::string AddPriceLock(Tables& tables, const std::string& price, const SheetRow& row) {
  const std::vector<std::string> words = Split(price, ' ');
  std::int64_t count = 0;
  if (words.size() != 2 || !ParseInt(words[0], count) || count <= 0 ||
      (words[1] != "coins" && words[1] != "gems" && words[1] != "rubies"))
    row.Fail("a price is \"450 coins\", \"30 gems\", \"70 rubies\" or, in the wardrobe, \"owned\", not \"" +
             price + "\"");
  return AddPriceLock(tables, int(count),
                      words[1] == "coins"  ? Currency::Coins
                      : words[1] == "gems" ? Currency::Gems
                                           : Currency::Rubies,
                      row);
}

std::string AddPriceLock(Tables& tables, int count, Currency currency, const SheetRow& row) {
  const auto of = [currency](const char* coins, const char* gems, const char* rubies) {
    return std::string(currency == Currency::Coins ? coins : currency == Currency::Gems ? gems : rubies);
  };
  const std::string id = of("Coins_", "Gems_", "Rubies_") + std::to_string(count);
  // The id is made of currency and count, so an equal price finds the lock that is there. Its
  // place in rows_ is that of the first row that asked for it.
  if (!tables.Has("storeLockConfig", id)) {
    JsonValue& lock = tables.Add("storeLockConfig", id, row);
    lock["storeType"] = TextValue(of("SoftCurrency", "HardCurrency", "ContestCurrency"));
    lock["currencyCount"] = NumberValue(count);
  }
  return id;
}

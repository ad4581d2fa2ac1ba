// The game's tables while they are being put together: one JSON object of rows by id for each.
#pragma once
#include "engine/base/dict.h"
#include "engine/base/json.h"
#include "sheet.h"

class Tables {
 public:
  JsonValue& Add(const std::string& table, const std::string& id, const SheetRow& from);  // a row of its own
  bool Has(const std::string& table, const std::string& id) const;
  JsonValue* Find(const std::string& table, const std::string& id);  // null when there is none

  const std::vector<std::pair<std::string, JsonValue>>& RowsOf(const std::string& table) {
    return tables_[table].members;
  }

  // A sheet whose columns are the row's fields. A cell that reads as a number is one, true and false are
  // truth values, empty cells leave their field out. "Value:text" is always a text, "ids:list" a list of
  // texts, "rewards:rewards" takes "SoftCurrency 100, Booster_Bag 2", "one:reward" one of them, "asked:wish" takes
  // "2 x Casual + Blue", and "price.purchaseCount" fills a nested record.
  void AddSheet(const std::string& table, const std::string& file);

  // A reward may be written down before what it gives: called when all tables are there.
  void CheckRewards() const;

  void Write(const std::string& folder) const;  // and removes tables that no source makes any more

 private:
  bool CanBeGiven(const std::string& id) const;

  Dict<std::string, JsonValue> tables_;
  Dict<std::string, std::string> rows_;  // where "table/id" is written
};

inline JsonValue TextValue(std::string text) { return {JsonValue::Text, std::move(text)}; }
inline JsonValue NumberValue(std::string digits) { return {JsonValue::Number, std::move(digits)}; }
inline JsonValue NumberValue(int number) { return NumberValue(std::to_string(number)); }

JsonValue RewardValues(const SheetRow& row, const std::string& column);  // "SoftCurrency 100, Booster_Bag 2"
JsonValue WishValue(const SheetRow& row, const std::string& text);       // "2 x Casual + Blue"

void AddTexts(Tables& tables, const std::string& folder);
void AddText(Tables& tables, const std::string& table, const std::string& key, const SheetRow& row);
// Who lives in the game, and her moods: from the descriptions that the tailor works by.
void AddPeople(Tables& tables, const std::string& folder);
void AddWardrobe(Tables& tables, const std::string& content, const std::string& built);
// The id of the lock that opens for "450 coins" or "30 gems"; equal prices share one. The second form has the numbers.
std::string AddPriceLock(Tables& tables, const std::string& price, const SheetRow& row);
enum class Currency { Coins, Gems, Rubies };
std::string AddPriceLock(Tables& tables, int count, Currency currency, const SheetRow& row);
// What stands in the studios, and what it costs.
void AddFurniture(Tables& tables, const std::string& content, const std::string& built);
void AddMissions(Tables& tables, const std::string& file);
void AddTalks(Tables& tables, const std::string& content);     // of those missions
void WriteRoleKit(Tables& tables, const std::string& folder);  // settings of the role test scenes
void WriteMaze(const Tables& tables, const std::string& file, const std::string& folder);  // from its drawing
void AddTreasure(Tables& tables, const std::string& file);                                 // its boards
void AddSorting(Tables& tables, const std::string& file);                                  // its tables
void AddZodiac(Tables& tables, const std::string& file);  // what its stars hold, and when each sign comes
void AddBirthstones(Tables& tables, const std::string& sheet);  // what each stone's offer has

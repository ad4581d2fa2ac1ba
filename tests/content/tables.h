// The built tables, for checks of what ships.
#pragma once
#include <filesystem>
#include <sstream>
#include <string>

#include "engine/base/dict.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/device/files.h"
#include "tests/source_folder.h"

// Whether the read succeeded is not passed on; the caller sees just the text.
inline std::string ReadText(const std::string& file) {
  std::string text;
  Files::Read(file, text);
  return text;
}

inline const std::string builtContent = SourceFile("/build/content");

// A row of a table; a field that is left out reads as empty or 0.
struct Row {
  JsonValue json;
  std::string Text(std::string_view field) const {
    const JsonValue* value = json.Find(field);
    return value ? value->text : "";
  }
  // A check for more than 0 fails on a missing field, while a check for exactly 0 passes.
  double Number(std::string_view field) const {
    const JsonValue* value = json.Find(field);
    return value ? value->NumberOr(0) : 0;
  }
};

using Table = Dict<std::string, Row>;

// Parses a table at the first call and keeps it for the rest of the run, so tests can ask for it
// inside their loops. The emptiness of the kept table tells that it is still to be read.
inline const Table& ReadTable(const std::string& name) {
  static Dict<std::string, Table> tables;
  Table& table = tables[name];
  if (!table.empty()) return table;
  for (auto& [id, row] : JsonValue::Parse(ReadText(builtContent + "/_GameData/" + name + ".json")).members) {
    table[id].json = std::move(row);
  }
  return table;
}

// An empty id is looked up like any other, so tests of optional fields ask first whether the field
// is empty.
inline bool Has(const std::string& table, const std::string& id) {
  return ReadTable(table).Find(id) != nullptr;
}

// "file.txt:12: ", for messages. Tables without a sheet of their own are made of several lists: there the id decides.
inline std::string PlaceOf(const std::string& table, const std::string& id) {
  for (const char* folder : {"tables", "wardrobe", "missions", "texts"}) {
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(SourceFile("/content/") + std::string(folder))) {
      if (file.path().extension() != ".txt") continue;
      // Under tables the file must bear the table's name; in the other folders each .txt file is
      // searched.
      if (folder == std::string_view("tables") && file.path().stem() != table) continue;
      std::istringstream lines(ReadText(file.path()));
      int number = 1;
      // The id is what stands before the first '|', without spaces around it. In a line without
      // '|' the whole line is compared.
      for (std::string line; std::getline(lines, line); ++number)
        if (Trim(std::string_view(line).substr(0, line.find('|'))) == id)
          return file.path().string() + ":" + std::to_string(number) + ": ";
    }
  }
  // Reached when no sheet has the id, so the message still names the table and the row.
  return table + ", " + id + ": ";
}

// All that can be owned.
inline const std::vector<std::string> itemTables = {"propConfig", "propConfigRewardGroup",
                                                    "propConfigWardrobe", "clientConfig", "propConfigDress"};

inline bool IsItem(const std::string& id) {
  for (const std::string& table : itemTables) {
    if (Has(table, id)) return true;
  }
  return false;
}

// Compared letter by letter with clothesType, and joined with a star to the ids of
// wardrobeStarUpConfig, as in "Shirt_2".
inline const std::vector<std::string> upgradableKinds = {"Dress",    "Shoes", "Coat",     "Shirt",
                                                         "Skirt",    "Pants", "Bag",      "Earrings",
                                                         "Necklace", "Ring",  "Bracelet", "Shades"};

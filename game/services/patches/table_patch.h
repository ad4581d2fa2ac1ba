// TablePatch: changes to rows of a table, as the publisher's service sends them:
//
//   { "softCurrencyPack1": { "price": {...} },       replaces fields that the row has
//     "summerPack": { "groupId": "Coins", ... },     a new row
//     "oldPack": { "__REMOVE__": true } }            takes the row away
#pragma once
#include <string>
#include <string_view>

class JsonValue;

struct TablePatchResult {
  std::string text;      // of the table with its changes
  std::string messages;  // what could not be done, a line each
  bool isChanged = false;
};
// Throws JsonError for a table that is none. Without `addsRows` only rows that are there change.
TablePatchResult PatchTable(std::string_view name, std::string_view table, const JsonValue& patch,
                            bool addsRows = true);

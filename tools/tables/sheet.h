// A sheet: the form of all hand-written data. The first line names the columns, each line after it is a row.
//
//   id              | rarity | colour | style
//   dress_0017_01 | 2      | Rose   | Cute, Fresh
//
// Blank lines and lines that begin with # are for people. Every mistake is an error that names file and line.
#pragma once
#include <string>
#include <vector>

#include "engine/base/dict.h"

class SheetRow {
 public:
  std::string place;                     // "content/wardrobe/clothes.txt:12"
  Dict<std::string, std::string> cells;  // by column, trimmed

  const std::string& operator[](std::string_view column) const;  // empty when the sheet has no such column
  std::vector<std::string> List(std::string_view column) const;  // the parts between commas
  [[noreturn]] void Fail(const std::string& problem) const;
};

// With known columns given, any other one is a mistake. The first column must be filled.
std::vector<SheetRow> ReadSheet(const std::string& file, const std::vector<std::string>& known = {});

std::string ReadFile(const std::string& file);
void WriteIfChanged(const std::string& file, const std::string& text);

/*
 * Turns hand-written sheets into rows of trimmed cells, and reads and writes whole files for the
 * table tools. ReadSheet takes the first line that is neither blank nor a comment as the header
 * and pairs every later line with it. Each row keeps the place it came from, so that Fail can
 * still name file and line when a later step finds the mistake. Failures are thrown as
 * std::runtime_error.
 */
#include "sheet.h"

#include <algorithm>
#include <sstream>

#include "engine/base/text.h"
#include "engine/device/files.h"

// The empty string is static because the caller gets a reference that must outlive this call.
const std::string& SheetRow::operator[](std::string_view column) const {
  static const std::string none;
  const std::string* cell = cells.Find(column);
  return cell ? *cell : none;
}

// Blank parts are dropped: "a, , b" gives a and b, and an empty cell gives an empty list.
std::vector<std::string> SheetRow::List(std::string_view column) const {
  std::vector<std::string> parts;
  for (const std::string& part : Split((*this)[column], ',')) {
    if (!Trim(part).empty()) parts.emplace_back(Trim(part));
  }
  return parts;
}

void SheetRow::Fail(const std::string& problem) const { throw std::runtime_error(place + ": " + problem); }

std::vector<SheetRow> ReadSheet(const std::string& file, const std::vector<std::string>& known) {
  std::vector<SheetRow> rows;
  std::vector<std::string> columns;
  std::istringstream lines(ReadFile(file));
  std::string line;
  for (int number = 1; std::getline(lines, line); number++) {
    // The blank test comes first, so line[0] exists. A # after an indent does not make a comment.
    if (Trim(line).empty() || line[0] == '#') continue;
    SheetRow row;
    row.place = file + ":" + std::to_string(number);
    std::vector<std::string> cells;
    for (const std::string& cell : Split(line, '|')) cells.emplace_back(Trim(cell));

    if (columns.empty()) {
      for (const std::string& column : cells) {
        if (!known.empty() && std::ranges::find(known, column) == known.end()) {
          row.Fail("unknown column " + column);
        }
      }
      columns = cells;
      continue;
    }
    if (cells.size() != columns.size()) {
      row.Fail(Format("{0} cells, but {1} columns", cells.size(), columns.size()));
    }
    if (cells[0].empty()) row.Fail("the first cell is empty");
    for (size_t i = 0; i < cells.size(); i++) row.cells[columns[i]] = cells[i];
    rows.push_back(std::move(row));
  }
  return rows;
}

std::string ReadFile(const std::string& file) {
  std::string text, error;
  if (!Files::Read(file, text, &error)) throw std::runtime_error(file + ": " + error);
  return text;
}

// Equal text leaves the file and its time of change alone. A file that can't be read counts as
// changed.
void WriteIfChanged(const std::string& file, const std::string& text) {
  std::string old, error;
  if (Files::Read(file, old) && old == text) return;
  if (!Files::Write(file, text, &error)) throw std::runtime_error(file + ": " + error);
}

/*
 * Changes, adds and removes rows of a table given as JSON text. PatchTable splits the table into
 * rows by id and decides what happens to each; Patcher merges fields and gathers the messages
 * about what was refused. A refused row or field doesn't stop the others, but a JsonError leaves
 * PatchTable, and then the caller gets no result.
 */
#include "game/services/patches/table_patch.h"

#include "engine/base/dict.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"

namespace {

constexpr std::string_view removal = "__REMOVE__";

bool IsCompound(const JsonValue& value) {
  return value.kind == JsonValue::Record || value.kind == JsonValue::List;
}

class Patcher {
 public:
  explicit Patcher(std::string_view name) : name_(name) {}

  bool Update(JsonValue& row, const JsonValue& patch) {
    bool isChanged = false;
    for (const auto& [field, value] : patch.members) {
      // Only fields that the row has are changed, and only to a value of the same kind. If the
      // kinds differ, a text is parsed and compared again: "90" becomes a number for a number
      // field, while a text field keeps it as text.
      const JsonValue* present = row.Find(field);
      if (!present)
        Tell("not field: " + field);
      else if (value.kind == JsonValue::Null)
        Tell("field: " + field + ", update value is null");
      else if (value.kind == present->kind)
        row[field] = value, isChanged = true;
      else if (JsonValue parsed = Parsed(value); parsed.kind == present->kind)
        row[field] = std::move(parsed), isChanged = true;
      else
        Tell("field: " + field + ", type not matched");
    }
    return isChanged;
  }

  // A new row has no old fields to compare with, so only texts that hold a record or a list are
  // unpacked. "[1,2]" becomes a list, but "90" stays a text.
  static JsonValue NewRow(JsonValue row) {
    for (auto& [field, value] : row.members) {
      const bool mayBeCompound =
          value.kind == JsonValue::Text && (value.text.starts_with('{') || value.text.starts_with('['));
      if (!mayBeCompound) continue;
      if (JsonValue parsed = Parsed(value); IsCompound(parsed)) value = std::move(parsed);
    }
    return row;
  }

  void Tell(const std::string& message) { messages += "[" + std::string(name_) + "]: " + message + "\n"; }
  std::string messages;

 private:
  // A text may hold the value's JSON. Anything else stays what it is.
  static JsonValue Parsed(const JsonValue& value) {
    if (value.kind != JsonValue::Text) return value;
    try {
      return JsonValue::Parse(value.text);
    } catch (const JsonError&) {
      return value;
    }
  }
  std::string_view name_;
};

}  // namespace

// Only the rows that change are read: the others of a large table stay the text that they are.
TablePatchResult PatchTable(std::string_view name, std::string_view table, const JsonValue& patch,
                            bool addsRows) {
  TablePatchResult result;
  Patcher patcher(name);
  Dict<std::string, JsonText> rows;
  ReadJson(table, &rows, InfoOf<decltype(rows)>());
  for (const auto& [id, change] : patch.members) {
    JsonText* present = rows.Find(id);
    // The marker's presence is enough; its value isn't looked at.
    const bool isRemoval = change.Find(removal) != nullptr;
    if (change.kind != JsonValue::Record || id.empty()) {
      patcher.Tell(id + ": no changes to a row");
    } else if (isRemoval && present) {
      rows.erase(id);
      result.isChanged = true;
    } else if (isRemoval || (!present && !addsRows)) {
      // Either a removal finds no row, or the row is new and this caller may not add any.
      patcher.Tell(id + ": is not there");
    } else if (!present) {
      rows[id].text = Patcher::NewRow(change).Print();
      result.isChanged = true;
    } else if (JsonValue row = JsonValue::Parse(present->text); patcher.Update(row, change)) {
      present->text = row.Print();
      result.isChanged = true;
    }
  }
  result.messages = std::move(patcher.messages);
  // Without a change the table goes back exactly as it came, not printed anew.
  if (result.isChanged)
    WriteJson(result.text, &rows, InfoOf<decltype(rows)>());
  else
    result.text = table;
  return result;
}

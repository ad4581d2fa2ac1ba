#include "game/services/patches/table_patch.h"

#include "engine/base/json.h"
#include "engine/base/text.h"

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

TablePatchResult PatchTable(std::string_view name, std::string_view table, const JsonValue& patch,
                            bool addsRows) {
  TablePatchResult result;
  Patcher patcher(name);
  JsonValue rows = JsonValue::Parse(table);
  if (rows.kind != JsonValue::Record || patch.kind != JsonValue::Record) {
    patcher.Tell("data type not supported");
    return {std::string(table), patcher.messages, false};
  }
  for (const auto& [id, change] : patch.members) {
    const JsonValue* present = rows.Find(id);
    const bool isRemoval = change.Find(removal) != nullptr;
    if (change.kind != JsonValue::Record || id.empty())
      patcher.Tell(id + ": no changes to a row");
    else if (isRemoval && present)
      rows.Remove(id), result.isChanged = true;
    else if (isRemoval || (!present && !addsRows))
      patcher.Tell(id + ": is not there");
    else if (present)
      result.isChanged |= patcher.Update(rows[id], change);
    else
      rows[id] = Patcher::NewRow(change), result.isChanged = true;
  }
  result.messages = std::move(patcher.messages);
  result.text = result.isChanged ? rows.Print() : std::string(table);
  return result;
}

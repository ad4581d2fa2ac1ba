// Whatever a table says is read by some record: a misspelt column would read as empty, without a word.
#include <gtest/gtest.h>

#include <set>

#include "engine/base/type_info.h"
#include "game/core/tables/static_data.h"
#include "tests/content/tables.h"
#include "tests/source_folder.h"

namespace fs = std::filesystem;

namespace {

using RowTypes = std::vector<const TypeInfo*>;

// By table; several areas may read the same one.
Dict<std::string, RowTypes> Readers() {
  Dict<std::string, RowTypes> readers;
  for (const TypeInfo* holder : TypeInfo::Registered())
    for (const TypeInfo::Field& field : holder->fields)
      if (const TypeInfo& type = field.type(); type.kind == TypeInfo::Map)
        if (const TypeInfo& row = type.element();
            row.kind == TypeInfo::Record && row.Is(GameStaticData::Info()))
          readers[field.name].push_back(&row);
  return readers;
}

// "price.purchaseCount" for each value that a row has, and for each that a record has a place for.
void AddColumns(const JsonValue& value, const std::string& name, std::set<std::string>& out) {
  if (!name.empty()) out.insert(name);
  for (const JsonValue& item : value.items) AddColumns(item, name, out);
  for (const auto& [field, member] : value.members)
    AddColumns(member, name.empty() ? field : name + "." + field, out);
}
bool Reads(const TypeInfo& type, const std::vector<std::string>& names, std::size_t next = 0) {
  if (next == names.size() || type.kind == TypeInfo::Json) return true;
  if (type.kind == TypeInfo::Map) return Reads(type.element(), names, next + 1);
  if (type.kind == TypeInfo::List || type.kind == TypeInfo::Pointer)
    return Reads(type.element(), names, next);
  const TypeInfo::Field* field = type.kind == TypeInfo::Record ? type.FindField(names[next]) : nullptr;
  return field && Reads(field->type(), names, next + 1);
}

TEST(ShippedTables, HaveOnlyColumnsAndValuesThatAreRead) {
  for (const auto& [table, types] : Readers()) {
    if (!fs::exists(builtContent + "/_GameData/" + table + ".json")) continue;
    std::set<std::string> columns;
    for (const auto& [id, row] : ReadTable(table)) {
      AddColumns(row.json, "", columns);
      for (const TypeInfo* type : types) {
        try {
          ReadJson(row.json.Print(), type->create().get(), *type);
        } catch (const JsonError& error) {
          ADD_FAILURE() << PlaceOf(table, id) << error.what();
          break;  // the others say the same
        }
      }
    }
    for (const std::string& column : columns)
      EXPECT_TRUE(
          std::ranges::any_of(types, [&](const TypeInfo* type) { return Reads(*type, Split(column, '.')); }))
          << PlaceOf(table, "id") << "nothing reads the column " << column;
  }
}

// By the name of their record: a misspelt one would keep its first value.
TEST(ShippedSettings, HaveOnlyFieldsThatAreRead) {
  for (const auto& file : fs::recursive_directory_iterator(SourceFile("/content/settings/qz"))) {
    for (const auto& [name, module] : JsonValue::Parse(ReadText(file.path())).members) {
      if (module.kind != JsonValue::Record) continue;
      const TypeInfo* type = TypeInfo::Find(name);
      EXPECT_TRUE(type) << file.path() << ": there are no settings " << name;
      std::set<std::string> fields;
      AddColumns(module, "", fields);
      for (const std::string& field : fields)
        EXPECT_TRUE(!type || Reads(*type, Split(field, '.')))
            << file.path() << ": " << name << " has no " << field;
    }
  }
}

}  // namespace

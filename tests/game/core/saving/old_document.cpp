// What a player has saved before an update is all there after it.
#include <gtest/gtest.h>

#include <fstream>
#include <set>

#include "engine/base/json.h"
#include "engine/base/type_info.h"
#include "game/core/saving/storage_data.h"
#include "tests/source_folder.h"

namespace {

// Walks both values side by side. Lists must have equal length, and each member of the old object
// must be in the new one, which may hold more. A value without children, an empty list or object
// included, is compared by its printed text. The name grows on the way down, as in
// "document.a[0]", and tells where a difference lies.
void ExpectAllOf(const JsonValue& before, const JsonValue& after, const std::string& name) {
  if (before.members.empty() && before.items.empty()) {
    EXPECT_EQ(before.Print(), after.Print()) << name;
    return;
  }
  ASSERT_EQ(before.items.size(), after.items.size()) << name;
  for (std::size_t i = 0; i < before.items.size(); ++i)
    ExpectAllOf(before.items[i], after.items[i], name + "[" + std::to_string(i) + "]");
  for (const auto& [field, value] : before.members) {
    const JsonValue* kept = after.Find(field);
    // Has to end this call when the member is absent, because the next line follows the pointer.
    ASSERT_TRUE(kept) << name << "." << field;
    ExpectAllOf(value, *kept, name + "." + field);
  }
}

// A field that was renamed would keep its old value beside it, where nobody reads it.
void ExpectToKnowAll(const JsonValue& saved, const TypeInfo& type, const std::string& name) {
  // The name of such a type leads to its record if one is registered. If none is, there are no
  // fields to compare with and the members are passed over.
  if (type.kind == TypeInfo::Json)  // a feature's record
    if (const TypeInfo* record = TypeInfo::Find(type.name)) return ExpectToKnowAll(saved, *record, name);
  if (type.kind == TypeInfo::Pointer) return ExpectToKnowAll(saved, type.element(), name);
  if (type.kind == TypeInfo::List)
    for (const JsonValue& item : saved.items) ExpectToKnowAll(item, type.element(), name);
  for (const auto& [member, value] : saved.members) {
    const std::string path = name + "." + member;
    // The keys of a map are data and not fields, so only its values are looked into.
    if (type.kind == TypeInfo::Map) ExpectToKnowAll(value, type.element(), path);
    if (type.kind != TypeInfo::Record) continue;
    const TypeInfo::Field* field = type.FindField(member);
    EXPECT_TRUE(field) << path << " is no field any more";
    if (field) ExpectToKnowAll(value, field->type(), path);
  }
}

// Of level 10, in the middle of several events; written on the 9th of March, before events brought their own records.
TEST(OldDocument, OpensWithAllThatWasInIt) {
  std::ifstream file(SourceFile("/tests/game/core/saving/document_of_march.json"));
  const std::string text((std::istreambuf_iterator<char>(file)), {});
  const std::unique_ptr<StorageData> document = StorageData::FromJson(text);
  ASSERT_TRUE(document);
  EXPECT_FALSE(document->HasLostValues());
  // The first check finds what reading and writing loses. It cannot see a field that is merely
  // carried along unread, which is what the second one is for.
  ExpectAllOf(JsonValue::Parse(text), JsonValue::Parse(WriteJson(*document)), "document");
  ExpectToKnowAll(JsonValue::Parse(text), StorageData::Info(), "document");
}

void ExpectToKeepAll(const TypeInfo& type, std::set<const TypeInfo*>& seen) {
  // Stops at a type already visited, without which types that contain each other would recurse for
  // ever. The set also counts the types reached.
  if (!seen.insert(&type).second) return;
  if (type.element) ExpectToKeepAll(type.element(), seen);
  if (type.kind == TypeInfo::Json)
    if (const TypeInfo* record = TypeInfo::Find(type.name)) ExpectToKeepAll(*record, seen);
  // These two are exempt, and their own fields are not visited from here either.
  const bool isOfTablesToo = type.name == "RewardConfig" || type.name == "JsonDateTime";
  if (type.kind != TypeInfo::Record || isOfTablesToo) return;
  // A record passes if one of its fields is of the kind Others.
  EXPECT_TRUE(std::ranges::any_of(
      type.fields, [](const TypeInfo::Field& field) { return field.type().kind == TypeInfo::Others; }))
      << type.name << " needs a SAVED_RECORD";
  for (const TypeInfo::Field& field : type.fields) ExpectToKeepAll(field.type(), seen);
}

TEST(OldDocument, EachRecordKeepsWhatItDoesNotKnow) {
  std::set<const TypeInfo*> seen;
  ExpectToKeepAll(StorageData::Info(), seen);
  for (const TypeInfo* type : TypeInfo::Registered())  // the document names none of its further features
    if (type->name.ends_with("SaveData")) ExpectToKeepAll(*type, seen);
  // A walk that reached hardly any types would pass without checking much, hence the lower bound.
  EXPECT_GT(seen.size(), 60u);
}

}  // namespace

// RECORD lists the stored fields of a record once, under exactly the stored names. Saved documents, tables,
// settings, screen templates and debug pages all use that list.
//
//   struct ShopItemData : SaveData {
//     std::string _id;
//     int count = 1;
//     std::vector<Entry> entries;
//     RECORD_OF(SaveData, _id, count, entries)   // RECORD(_id, count, entries) without a base
//   };
//
// and once in the .cpp file (which includes type_info.h): REGISTER_TYPE(ShopItemData)
// Parts of the player's document are listed with SAVED_RECORD: they also keep the members that this build doesn't know. An older
// build wrote them, or a newer one, and whoever reads the document next may need them.
//
// This header only declares and costs a file next to nothing.
#pragma once
#include <memory>
#include <string>
#include <string_view>

struct TypeInfo;

#define RECORD(...)                                                       \
  template <class Visitor>                                                \
  __attribute__((no_sanitize("vptr"))) void EachField(Visitor& visitor) { \
    visitor(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__);                     \
  }                                                                       \
  static const TypeInfo& Info();

struct OtherMembers {  // as they stood in the JSON: "\"count\":1,\"name\":\"Rain\""
  std::shared_ptr<const std::string> text;
};

#define SAVED_RECORD(...)    \
  OtherMembers otherMembers; \
  RECORD(__VA_ARGS__ __VA_OPT__(, ) otherMembers)

#define RECORD_OF(Base, ...) \
  using RecordBase = Base;   \
  RECORD(__VA_ARGS__)

// The name of a type as written in C++, namespaces included: "Game::Wardrobe::GameWardrobeModule".
template <class T>
constexpr std::string_view TypeName() {
  constexpr std::string_view text = __PRETTY_FUNCTION__;
  constexpr std::size_t start = text.find("T = ") + 4;
  return text.substr(start, text.rfind(']') - start);
}

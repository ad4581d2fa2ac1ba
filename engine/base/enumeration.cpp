/*
 * Turns the member list of an enumeration into names and values, and answers lookups in both
 * directions from it. The lookups reach the list through Known, which parses it on the first
 * request and then keeps it. A member added by AddEnumerator goes into that same list, behind the
 * written ones.
 */
#include "engine/base/coined.h"

#include <cstdlib>
#include <mutex>
#include <unordered_map>

#include "engine/base/text.h"

using EnumeratorList = std::vector<std::pair<std::string, long long>>;

// "A, B = 5, C = B, D" as the compiler reads it.
static EnumeratorList ParseEnumerators(const char* enumText) {
  EnumeratorList all;
  long long next = 0;
  for (const std::string& part : Split(enumText, ',')) {
    const std::string_view member = Trim(part);
    if (member.empty()) continue;
    const std::size_t equals = member.find('=');
    if (equals != member.npos) {
      const std::string value(Trim(member.substr(equals + 1)));
      char* end;
      next = std::strtoll(value.c_str(), &end, 0);
      // What is no number names an earlier member: in "A, B = 5, C = B, D" C takes 5 from B, and D
      // goes on with 6.
      if (*end)
        for (const auto& earlier : all)
          if (earlier.first == value) next = earlier.second;
    }
    all.emplace_back(Trim(member.substr(0, equals)), next++);
  }
  return all;
}

// Each file that includes an enumeration may have a text of its own: it is found by its address, the list by its words.
static EnumeratorList& Known(const char* enumText) {
  static std::mutex mutex;
  static std::unordered_map<const char*, EnumeratorList*> known;
  // The keys only view the texts, which must therefore outlive the map. Its elements stay in place
  // when it grows, so the pointers in known remain valid.
  static std::unordered_map<std::string_view, EnumeratorList> lists;
  const std::lock_guard lock(mutex);
  EnumeratorList*& list = known[enumText];
  if (!list) {
    const auto [place, isNew] = lists.try_emplace(enumText);
    if (isNew) place->second = ParseEnumerators(enumText);
    list = &place->second;
  }
  return *list;
}

const EnumeratorList& Enumerators(const char* enumText) { return Known(enumText); }

bool AddEnumerator(const char* enumText, std::string_view name, long long value) {
  Known(enumText).emplace_back(name, value);
  return true;
}

std::string EnumName(const char* enumText, long long value) {
  // Of several members with one value, the first written gives the name.
  for (const auto& enumerator : Enumerators(enumText))
    if (enumerator.second == value) return enumerator.first;
  return std::to_string(value);
}

bool EnumValue(const char* enumText, std::string_view text, long long& value) {
  for (const auto& enumerator : Enumerators(enumText)) {
    if (enumerator.first != text) continue;
    value = enumerator.second;
    return true;
  }
  // Names go before numbers. A number is taken even if no member has it, and on failure value
  // stays as it was.
  std::int64_t number;
  if (!ParseInt(text, number)) return false;
  value = number;
  return true;
}

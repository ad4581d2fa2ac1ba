// JSON of records (record.h) and free JSON trees.
//
// Reading overlays what is there: a missing member keeps its value, an unknown one is ignored, null empties a
// container, text or pointer and leaves a number alone, a nested record is read into the one that is there.
// An error throws JsonError, which tells the line in a text of several, and leaves the record as far as it got. Writing
// keeps the fields' order.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct TypeInfo;

struct JsonError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A field that keeps the JSON it was read from, to the letter. Empty means absent: it is not written.
struct JsonText {
  std::string text;
};

enum class JsonLists {
  Append,  // saved documents: the stored entries follow what the constructor put in
  Replace  // settings and data assets: a list that is present replaces the old one whole
};

void ReadJson(std::string_view text, void* record, const TypeInfo& type, JsonLists lists = JsonLists::Append);
// For the player's document: a value that can't be read costs only itself, as if it were missing, and the answer is false.
// A damaged text still throws.
bool ReadSavedJson(std::string_view text, void* record, const TypeInfo& type);
void WriteJson(std::string& out, const void* record, const TypeInfo& type, int indent = 0);

// One plain value from its text form, as it would stand in JSON without quotes: "12", "Silk", "true".
void ReadPlainValue(std::string_view text, void* value, const TypeInfo& type);

template <class T>
void ReadJson(std::string_view text, T& record, JsonLists lists = JsonLists::Append) {
  ReadJson(text, &record, T::Info(), lists);
}
template <class T>
std::string WriteJson(const T& record, int indent = 0) {
  std::string out;
  WriteJson(out, &record, T::Info(), indent);
  return out;
}

// A free tree: members keep their order, numbers their digits.
class JsonValue {
 public:
  enum Kind { Null, Bool, Number, Text, List, Record };
  Kind kind = Null;
  std::string text;  // of a text, or the digits of a number, or "true" and "false"
  std::vector<JsonValue> items;
  std::vector<std::pair<std::string, JsonValue>> members;

  JsonValue() = default;
  JsonValue(Kind kind, std::string text = {}) : kind(kind), text(std::move(text)) {}
  static JsonValue Parse(std::string_view text);  // throws JsonError
  std::string Print(int indent = 0) const;

  const JsonValue* Find(std::string_view name) const;  // of a record's member; null when there is none
  JsonValue& operator[](std::string_view name);        // made when missing
  void Remove(std::string_view name);
  std::string_view TextOr(std::string_view otherwise) const { return kind == Text ? text : otherwise; }
  double NumberOr(double otherwise) const;
};

void AppendJsonText(std::string& out, std::string_view text);  // quoted and escaped; broken UTF-8 is mended

// The only file that includes the JSON library.
#include <simdjson.h>

#include <algorithm>
#include <charconv>
#include <deque>
#include <limits>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"

namespace ondemand = simdjson::ondemand;

namespace {

[[noreturn]] void Unfit(const TypeInfo& type, std::string_view token) {
  throw JsonError(Format("the value {0} does not fit{1}{2}", token.substr(0, 60),
                         type.name.empty() ? "" : " ", type.name));
}

template <class T>
bool StoreIfFits(void* place, std::int64_t value) {
  if (value < static_cast<std::int64_t>(std::numeric_limits<T>::min())) return false;
  if (sizeof(T) < 8 && value > static_cast<std::int64_t>(std::numeric_limits<T>::max())) return false;
  *static_cast<T*>(place) = static_cast<T>(value);
  return true;
}

bool StoreWhole(void* place, const TypeInfo& type, std::int64_t value) {
  if (type.kind == TypeInfo::Unsigned) {
    switch (type.size) {
      case 1:
        return StoreIfFits<std::uint8_t>(place, value);
      case 2:
        return StoreIfFits<std::uint16_t>(place, value);
      case 4:
        return StoreIfFits<std::uint32_t>(place, value);
      default:
        return StoreIfFits<std::uint64_t>(place, value);
    }
  }
  switch (type.size) {
    case 1:
      return StoreIfFits<std::int8_t>(place, value);
    case 2:
      return StoreIfFits<std::int16_t>(place, value);
    case 4:
      return StoreIfFits<std::int32_t>(place, value);
    default:
      return StoreIfFits<std::int64_t>(place, value);
  }
}

// Numbers may stand as texts, and whole numbers with a point: documents of other writers have both.
void ReadNumber(std::string_view token, void* place, const TypeInfo& type) {
  if (type.kind == TypeInfo::Float) {
    double value;
    if (token == "NaN")
      value = std::numeric_limits<double>::quiet_NaN();
    else if (token == "Infinity" || token == "-Infinity")
      value = token[0] == '-' ? -std::numeric_limits<double>::infinity()
                              : std::numeric_limits<double>::infinity();
    else if (!ParseFloat(token, value))
      Unfit(type, token);
    if (type.size == 4)
      *static_cast<float*>(place) = static_cast<float>(value);
    else
      *static_cast<double*>(place) = value;
    return;
  }
  std::int64_t value;
  double real;
  if (type.kind == TypeInfo::Unsigned && type.size == 8) {
    const std::string_view digits = Trim(token);
    std::uint64_t natural;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), natural);
    if (error == std::errc() && end == digits.data() + digits.size()) {
      *static_cast<std::uint64_t*>(place) = natural;
      return;
    }
  }
  if (!ParseInt(token, value)) {
    if (!ParseFloat(token, real) || real != std::floor(real) || std::abs(real) >= 9.2e18) Unfit(type, token);
    value = static_cast<std::int64_t>(real);
  }
  if (!StoreWhole(place, type, value)) Unfit(type, token);
}

void ReadText(std::string_view text, void* place, const TypeInfo& type) {
  switch (type.kind) {
    case TypeInfo::Text:
      *static_cast<std::string*>(place) = std::string(text);
      return;
    case TypeInfo::Bool:
      if (text != "true" && text != "false" && text != "True" && text != "False") Unfit(type, text);
      *static_cast<bool*>(place) = text[0] == 't' || text[0] == 'T';
      return;
    case TypeInfo::Custom:
      if (!type.parse(place, text)) Unfit(type, text);
      return;
    case TypeInfo::Enumeration: {
      long long value;
      std::int64_t number;
      if (type.enumText ? !EnumValue(type.enumText, text, value) : !ParseInt(text, number)) Unfit(type, text);
      if (!StoreWhole(place, type, type.enumText ? value : number)) Unfit(type, text);
      return;
    }
    default:
      ReadNumber(text, place, type);
  }
}

// So that the message leads to the value: "Coins_1.price.count: the value 3O does not fit".
JsonError Inside(std::string_view name, const JsonError& error) {
  const bool isThere = std::string_view(error.what()).starts_with("the value");
  return JsonError(std::string(name) + (isThere ? ": " : ".") + error.what());
}

// Reading calls itself for each level: a text from outside must not decide how often.
constexpr int deepestLevel = 200;

thread_local const char* valueStart;  // of the value that is read, for the line of a mistake

template <class Value>
void Begin(Value& value) {
  if (value.current_depth() > deepestLevel) throw JsonError("too many levels");
  if (value.current_location().get(valueStart)) valueStart = nullptr;
}

class Reader {
 public:
  explicit Reader(JsonLists lists, bool isPatient = false) : lists_(lists), isPatient_(isPatient) {}

  bool HasReadAll() const { return hasReadAll_; }

  template <class Value>
  void Read(Value&& value, void* place, const TypeInfo& type) {
    Begin(value);
    if (type.kind == TypeInfo::Json) {
      const std::string_view text = simdjson::to_json_string(value).value();
      if (type.parse)
        type.parse(place, text);
      else
        static_cast<JsonText*>(place)->text = text;
      return;
    }
    const ondemand::json_type kind = value.type();
    if (kind == ondemand::json_type::null) {
      if (!value.is_null()) throw JsonError("a damaged value");
      Clear(place, type);
      return;
    }
    switch (type.kind) {
      case TypeInfo::Record:
        return ReadRecord(value.get_object(), place, type);
      case TypeInfo::Map:
        return ReadMap(value.get_object(), place, type);
      case TypeInfo::List:
        if (kind == ondemand::json_type::object) return ReadRows(value.get_object(), place, type);
        return ReadList(value.get_array(), place, type);
      case TypeInfo::Pointer:
        try {
          return Read(value, type.add(place, {}), type.element());
        } catch (...) {
          type.clear(place);  // one of first values only would pass for what was saved
          throw;
        }
      case TypeInfo::Reference:
      case TypeInfo::Event:
      case TypeInfo::Opaque:
      case TypeInfo::Others:
        return;
      default:
        break;
    }
    if (kind == ondemand::json_type::string)
      return ReadText(std::string_view(value.get_string()), place, type);
    if (kind == ondemand::json_type::boolean) {
      const bool truth = value.get_bool();
      if (type.kind == TypeInfo::Bool)
        *static_cast<bool*>(place) = truth;
      else
        ReadText(truth ? "true" : "false", place, type);
      return;
    }
    if (kind != ondemand::json_type::number) Unfit(type, value.raw_json_token());
    const std::string_view token = Trim(std::string_view(value.raw_json_token()));
    // The token is only checked, not consumed, until the number is asked for.
    const double number = value.get_double();
    if (type.kind == TypeInfo::Bool)
      *static_cast<bool*>(place) = number != 0;
    else
      ReadText(token, place, type);
  }

 private:
  void Clear(void* place, const TypeInfo& type) {
    if (type.kind == TypeInfo::Text) static_cast<std::string*>(place)->clear();
    if (type.clear) type.clear(place);
  }

  static OtherMembers* OthersIn(void* place, const TypeInfo& type) {
    for (const TypeInfo::Field& field : type.fields)
      if (field.type().kind == TypeInfo::Others) return static_cast<OtherMembers*>(field.In(place));
    return nullptr;
  }

  static void Keep(OtherMembers& others, std::string_view name, ondemand::value value) {
    std::string all = others.text ? *others.text + "," : "";
    AppendJsonText(all, name);
    const std::string_view text = simdjson::to_json_string(value).value();
    // The library has only passed over it: a damaged one would damage what is written. Alone it takes "falsey" for false.
    JsonValue::Parse(Format("[{0}]", text));
    others.text = std::make_shared<const std::string>(all.append(":").append(text));
  }

  // Where one value can't be read, the library goes on behind it. Where the text itself is damaged it does not, and
  // WithDocument notices. The name is a reference, since read() itself may first have to find it out.
  template <class Member>
  void Try(const std::string_view& name, Member read) {
    try {
      read();
    } catch (const JsonError& error) {
      if (!isPatient_) throw name.empty() ? error : Inside(name, error);
      LeaveOut(name, error);
    } catch (const std::exception& error) {  // the library's
      if (!isPatient_) throw;
      LeaveOut(name, error);
    }
  }

  void LeaveOut(std::string_view name, const std::exception& error) {
    LogWarning("The saved {0} is left out: {1}", name.empty() ? "value" : name, error.what());
    hasReadAll_ = false;
  }

  void ReadRecord(ondemand::object object, void* place, const TypeInfo& type) {
    std::size_t guess = 0;
    for (auto member : object) {
      std::string_view name;
      Try(name, [&] {
        name = member.unescaped_key();
        if (const TypeInfo::Field* field = type.FindField(name, guess)) {
          guess = field - type.fields.data() + 1;
          Read(member.value(), field->In(place), field->type());
        } else if (OtherMembers* others = OthersIn(place, type)) {
          Keep(*others, name, member.value());
        }
      });
    }
  }

  void ReadMap(ondemand::object object, void* place, const TypeInfo& type) {
    if (lists_ == JsonLists::Replace) type.clear(place);
    for (auto member : object) {
      std::string_view key;
      Try(key, [&] {
        key = member.unescaped_key();
        try {
          Read(member.value(), type.add(place, key), type.element());
        } catch (...) {
          type.remove(place, key);  // as with a pointer
          throw;
        }
      });
    }
  }

  // An entry that can't be read keeps its place: others may be known by theirs.
  void ReadList(ondemand::array array, void* place, const TypeInfo& type) {
    if (lists_ == JsonLists::Replace) type.clear(place);
    for (auto item : array) Try({}, [&] { Read(item.value(), type.add(place, {}), type.element()); });
  }

  // A list may be written with a name for each entry, by which it can be changed.
  void ReadRows(ondemand::object object, void* place, const TypeInfo& type) {
    if (lists_ == JsonLists::Replace) type.clear(place);
    for (auto member : object) Try({}, [&] { Read(member.value(), type.add(place, {}), type.element()); });
  }

  JsonLists lists_;
  bool isPatient_;  // leaves out what can't be read
  bool hasReadAll_ = true;
};

template <class Value>
JsonValue ReadTree(Value&& value) {
  Begin(value);
  switch (ondemand::json_type(value.type())) {
    case ondemand::json_type::null:
      return value.is_null() ? JsonValue() : throw JsonError("a damaged value");
    case ondemand::json_type::boolean:
      return {JsonValue::Bool, bool(value.get_bool()) ? "true" : "false"};
    case ondemand::json_type::string:
      return {JsonValue::Text, std::string(std::string_view(value.get_string()))};
    case ondemand::json_type::number: {
      JsonValue number(JsonValue::Number, std::string(Trim(std::string_view(value.raw_json_token()))));
      if (double(value.get_double()) == 0 && number.text.empty()) throw JsonError("a damaged number");
      return number;
    }
    case ondemand::json_type::array: {
      JsonValue list(JsonValue::List);
      for (auto item : value.get_array()) list.items.push_back(ReadTree(item.value()));
      return list;
    }
    case ondemand::json_type::object: {
      JsonValue record(JsonValue::Record);
      for (auto member : value.get_object()) {
        std::string name(std::string_view(member.unescaped_key()));
        record.members.emplace_back(std::move(name), ReadTree(member.value()));
      }
      return record;
    }
  }
  throw JsonError("no JSON");
}

// "line 12: ", for texts of several lines: who wrote them looks for the mistake there.
std::string LineOf(std::string_view text, const char* place) {
  if (place < text.data() || place > text.data() + text.size()) return {};
  const std::ptrdiff_t breaks = std::count(text.data(), place, '\n');
  return breaks > 0 ? Format("line {0}: ", breaks + 1) : "";
}

// Calls read(document) and turns the library's errors into ours.
template <class Read>
void WithDocument(std::string_view text, Read read) {
  // A record may read another text while it is read itself.
  thread_local std::deque<ondemand::parser> parsers;
  thread_local std::size_t depth = 0;
  if (depth == parsers.size()) parsers.emplace_back();
  ondemand::parser& parser = parsers[depth];
  struct Deeper {
    const char* outerValue = valueStart;
    Deeper() { ++depth; }
    ~Deeper() { --depth, valueStart = outerValue; }
  } const deeper;
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  const simdjson::padded_string padded(text);
  valueStart = nullptr;
  try {
    ondemand::document document = parser.iterate(padded);
    read(document);
    const char* rest;
    if (document.current_location().get(rest) == simdjson::SUCCESS) throw JsonError("text behind the end");
  } catch (const std::exception& error) {  // the library's, or ours
    throw JsonError(LineOf(padded, valueStart) + error.what());
  }
}

}  // namespace

static void ReadWith(Reader& reader, std::string_view text, void* record, const TypeInfo& type) {
  WithDocument(text, [&](ondemand::document& document) {
    ondemand::value whole;
    // A document that is a single plain value can't be asked for a value; no record is stored that way.
    if (document.get_value().get(whole)) throw JsonError("neither a record nor a list");
    reader.Read(whole, record, type);
  });
}

void ReadJson(std::string_view text, void* record, const TypeInfo& type, JsonLists lists) {
  Reader reader(lists);
  ReadWith(reader, text, record, type);
}

bool ReadSavedJson(std::string_view text, void* record, const TypeInfo& type) {
  Reader reader(JsonLists::Append, true);
  ReadWith(reader, text, record, type);
  return reader.HasReadAll();
}

void ReadPlainValue(std::string_view text, void* value, const TypeInfo& type) { ReadText(text, value, type); }

JsonValue JsonValue::Parse(std::string_view text) {
  JsonValue tree;
  WithDocument(text, [&](ondemand::document& document) {
    ondemand::value whole;
    tree = document.get_value().get(whole) ? ReadTree(document) : ReadTree(whole);
  });
  return tree;
}

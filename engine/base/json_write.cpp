/*
 * Turns values into JSON text in two ways: one walks an object in memory by its type description,
 * the other walks a tree of parsed values. Both append to a single output string and share the
 * brackets, names and indentation of one writer, so their layout agrees. Strings and names pass
 * through the same quoting routine, which also repairs broken UTF-8. A value may turn out to have
 * no text at all; the writer notices this by comparing the length of the output before and after.
 * Small lookups and edits on the tree follow at the end.
 */
#include <charconv>
#include <cmath>

#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"

// The length of the UTF-8 character at the front, 0 when it is none.
static std::size_t CharacterLength(std::string_view text) {
  // The text must not be empty, as its first byte is read before any check of the size. The cast
  // keeps bytes from 0x80 up from turning negative where char is signed.
  const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
  const unsigned char first = byte(0);
  // 0x80 to 0xC1 can't begin a character: they are continuation bytes, or would begin a two-byte
  // form of something that fits in one byte.
  const std::size_t length = first < 0x80                    ? 1
                             : first >= 0xC2 && first < 0xE0 ? 2
                             : (first & 0xF0) == 0xE0        ? 3
                             : first >= 0xF0 && first < 0xF5 ? 4
                                                             : 0;
  if (length == 0 || text.size() < length) return 0;
  for (std::size_t i = 1; i < length; ++i)
    if ((byte(i) & 0xC0) != 0x80) return 0;
  // 0xE0 with a low second byte is a needlessly long form, and 0xED with a high one is half of a
  // surrogate pair: ED A0 80 would be U+D800.
  if (length == 3 && ((first == 0xE0 && byte(1) < 0xA0) || (first == 0xED && byte(1) >= 0xA0))) return 0;
  // The same for four bytes: no needlessly long forms after 0xF0, and nothing above U+10FFFF after
  // 0xF4.
  if (length == 4 && ((first == 0xF0 && byte(1) < 0x90) || (first == 0xF4 && byte(1) >= 0x90))) return 0;
  return length;
}

void AppendJsonText(std::string& out, std::string_view text) {
  out += '"';
  while (!text.empty()) {
    const unsigned char c = text[0];
    const std::size_t length = CharacterLength(text);
    if (length == 0) {
      out += "\xEF\xBF\xBD";  // the replacement character: a broken byte would make the whole text unreadable
    } else if (length > 1) {
      out += text.substr(0, length);
    } else if (c == '"' || c == '\\') {
      out += '\\';
      out += c;
    } else if (c >= 0x20) {
      out += c;
    } else if (c == '\n') {
      out += "\\n";
    } else if (c == '\t') {
      out += "\\t";
    } else if (c == '\r') {
      out += "\\r";
    } else {
      constexpr char digits[] = "0123456789abcdef";
      out += "\\u00";
      out += digits[c >> 4];
      out += digits[c & 15];
    }
    // A broken byte still moves on by one, or the loop would not end. What follows it is judged
    // anew: C3 41 becomes the replacement character and then A.
    text.remove_prefix(length ? length : 1);
  }
  out += '"';
}

namespace {

class Writer {
 public:
  Writer(std::string& out, int indent) : out_(out), indent_(indent) {}

  // The kind decides how the place is read, with no check, so the type must describe the object
  // that really lies there.
  void Write(const void* place, const TypeInfo& type) {
    switch (type.kind) {
      case TypeInfo::Bool:
        out_ += *static_cast<const bool*>(place) ? "true" : "false";
        return;
      case TypeInfo::Text:
        AppendJsonText(out_, *static_cast<const std::string*>(place));
        return;
      case TypeInfo::Custom:
        AppendJsonText(out_, type.print(place));
        return;
      case TypeInfo::Float:
        return WriteFloat(place, type);
      case TypeInfo::Signed:
      case TypeInfo::Unsigned:
      case TypeInfo::Enumeration:
        return WriteWhole(place, type);
      case TypeInfo::Json:
        // Goes in as it stands, without quotes, so it must already be JSON. It may be empty;
        // records and lists each handle that in their own way.
        out_ += type.print ? type.print(place) : static_cast<const JsonText*>(place)->text;
        return;
      case TypeInfo::Record:
        return WriteRecord(place, type);
      case TypeInfo::List:
        return WriteElements(place, type, '[', ']');
      case TypeInfo::Map:
        return WriteElements(place, type, '{', '}');
      case TypeInfo::Pointer: {
        const std::size_t before = out_.size();
        Context context{this, &type.element(), true};
        type.each(place, &context, [](void* c, std::string_view, const void* element) {
          static_cast<Context*>(c)->writer->Write(element, *static_cast<Context*>(c)->element);
        });
        // Nothing was added when there was no element to visit, or when the element itself had no
        // text.
        if (out_.size() == before) out_ += "null";
        return;
      }
      case TypeInfo::Reference:
      case TypeInfo::Event:
      case TypeInfo::Opaque:
      case TypeInfo::Others:
        out_ += "null";
        return;
    }
  }

  void NewLine() {
    if (indent_ == 0) return;
    out_ += '\n';
    // With an indent of 2 and three open brackets this adds six spaces.
    out_.append(static_cast<std::size_t>(indent_) * depth_, ' ');
  }
  void Name(std::string_view name) {
    AppendJsonText(out_, name);
    out_ += indent_ ? ": " : ":";
  }
  void Open(char bracket) {
    out_ += bracket;
    ++depth_;
  }
  void Close(char bracket, bool empty) {
    // Goes down before the new line, so the closing bracket stands under the line that opened it.
    // Empty ones stay together as {} or [].
    --depth_;
    if (!empty) NewLine();
    out_ += bracket;
  }

 private:
  // What the callback of a visit needs, handed through as an untyped pointer because the callback
  // captures nothing.
  struct Context {
    Writer* writer;
    const TypeInfo* element;
    bool first;
    bool named = false;
  };

  void WriteFloat(const void* place, const TypeInfo& type) {
    const double value =
        type.size == 4 ? *static_cast<const float*>(place) : *static_cast<const double*>(place);
    // JSON has no such numbers, so they are written as strings.
    if (!std::isfinite(value)) {
      out_ += std::isnan(value) ? "\"NaN\"" : value > 0 ? "\"Infinity\"" : "\"-Infinity\"";
      return;
    }
    char buffer[40];
    // A float is printed as a float, giving the shortest text that reads back the same: 0.1f
    // becomes 0.1, while as a double it would be 0.10000000149011612.
    const auto end = type.size == 4
                         ? std::to_chars(buffer, buffer + sizeof buffer, *static_cast<const float*>(place))
                         : std::to_chars(buffer, buffer + sizeof buffer, value);
    out_.append(buffer, end.ptr);
  }

  void WriteWhole(const void* place, const TypeInfo& type) {
    // The longest whole numbers of 64 bits take 20 characters, sign included.
    char buffer[24];
    const auto append = [&](auto value) {
      out_.append(buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr);
    };
    if (type.kind == TypeInfo::Unsigned) {
      switch (type.size) {
        case 1:
          return append(unsigned(*static_cast<const std::uint8_t*>(place)));
        case 2:
          return append(*static_cast<const std::uint16_t*>(place));
        case 4:
          return append(*static_cast<const std::uint32_t*>(place));
        default:
          return append(*static_cast<const std::uint64_t*>(place));
      }
    }
    switch (type.size) {
      case 1:
        return append(int(*static_cast<const std::int8_t*>(place)));
      case 2:
        return append(*static_cast<const std::int16_t*>(place));
      case 4:
        return append(*static_cast<const std::int32_t*>(place));
      default:
        return append(*static_cast<const std::int64_t*>(place));
    }
  }

  void WriteOthers(const OtherMembers& others, bool& first) {
    if (!others.text) return;
    if (!std::exchange(first, false)) out_ += ',';
    NewLine();
    // The text joins the members of the record around it, so it has to be name and value pairs
    // without outer braces.
    out_ += *others.text;
  }

  void WriteRecord(const void* place, const TypeInfo& type) {
    Open('{');
    bool first = true;
    for (const TypeInfo::Field& field : type.fields) {
      const TypeInfo& fieldType = field.type();
      const void* value = field.In(place);
      if (fieldType.kind == TypeInfo::Others) WriteOthers(*static_cast<const OtherMembers*>(value), first);
      if (!fieldType.IsStored()) continue;
      // Taken before the comma, so a member without a value can be undone completely. After {"a":1
      // the length is 6, the comma and the name "b": make it 11, and if no value follows it
      // shrinks to 6 again. `first` stays as it was, so the next comma is right too.
      const std::size_t before = out_.size();
      if (!first) out_ += ',';
      NewLine();
      Name(field.name);
      const std::size_t named = out_.size();
      Write(value, fieldType);
      if (out_.size() == named)
        out_.resize(before);  // a text that never was there
      else
        first = false;
    }
    Close('}', first);
  }

  void WriteElements(const void* place, const TypeInfo& type, char open, char close) {
    Open(open);
    Context context{this, &type.element(), true, open == '{'};
    type.each(place, &context, [](void* c, std::string_view key, const void* element) {
      Context& at = *static_cast<Context*>(c);
      if (!at.first) at.writer->out_ += ',';
      at.first = false;
      at.writer->NewLine();
      if (at.named) at.writer->Name(key);
      const std::size_t before = at.writer->out_.size();
      at.writer->Write(element, *at.element);
      // Unlike a member of a record, an element isn't taken back: dropping it would move those
      // after it to other positions.
      if (at.writer->out_.size() == before) at.writer->out_ += "null";  // a text that never was there
    });
    Close(close, context.first);
  }

  std::string& out_;
  int indent_;
  std::size_t depth_ = 0;
};

// `out` must be the very string the writer was made with, since brackets go through one and values
// through the other.
void WriteTree(Writer& writer, std::string& out, const JsonValue& value) {
  switch (value.kind) {
    case JsonValue::Null:
      out += "null";
      return;
    case JsonValue::Bool:
    case JsonValue::Number:
      // The stored characters are copied, so a number keeps its digits without a conversion and
      // its rounding.
      out += value.text;
      return;
    case JsonValue::Text:
      AppendJsonText(out, value.text);
      return;
    case JsonValue::List:
      writer.Open('[');
      for (std::size_t i = 0; i < value.items.size(); ++i) {
        if (i > 0) out += ',';
        writer.NewLine();
        WriteTree(writer, out, value.items[i]);
      }
      return writer.Close(']', value.items.empty());
    case JsonValue::Record:
      writer.Open('{');
      for (std::size_t i = 0; i < value.members.size(); ++i) {
        if (i > 0) out += ',';
        writer.NewLine();
        writer.Name(value.members[i].first);
        WriteTree(writer, out, value.members[i].second);
      }
      return writer.Close('}', value.members.empty());
  }
}

}  // namespace

// Appends to what `out` already holds.
void WriteJson(std::string& out, const void* record, const TypeInfo& type, int indent) {
  Writer(out, indent).Write(record, type);
}

std::string JsonValue::Print(int indent) const {
  std::string out;
  Writer writer(out, indent);
  WriteTree(writer, out, *this);
  return out;
}

// The first of several equal names wins. The result points into the members, so it doesn't outlive
// changes that move or remove them.
const JsonValue* JsonValue::Find(std::string_view name) const {
  for (const auto& member : members)
    if (member.first == name) return &member.second;
  return nullptr;
}

JsonValue& JsonValue::operator[](std::string_view name) {
  // Whatever it was before, it is a record from now on, even if the caller just reads. A missing
  // name is added at the end, which is also where it is printed.
  kind = Record;
  for (auto& member : members)
    if (member.first == name) return member.second;
  return members.emplace_back(std::string(name), JsonValue()).second;
}

void JsonValue::Remove(std::string_view name) {
  // Takes out all members of that name, where Find stops at the first.
  std::erase_if(members, [&](const auto& member) { return member.first == name; });
}

double JsonValue::NumberOr(double otherwise) const {
  double value;
  // A text that looks like a number doesn't count, and `value` is read only after parsing
  // succeeded.
  return kind == Number && ParseFloat(text, value) ? value : otherwise;
}

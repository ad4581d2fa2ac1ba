/*
 * Fills tables of text roles, lengths and durations from a JSON file and answers look-ups by name.
 * Load empties the tables before it fills them, while colours go to SetNamedColor and are not held
 * here. Before a Load, and for unknown names, FindType gives null and the two number look-ups give
 * 0.
 */
#include "engine/ui/style.h"

#include "engine/base/dict.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/named_color.h"
#include "engine/device/files.h"

struct StyleData {
  Dict<std::string, TypeRole> types;
  Dict<std::string, float> lengths, durations;
};
// Built at the first call, so a look-up needs no Load before it.
static StyleData& Data() {
  static StyleData data;
  return data;
}

// A missing group is no error and leaves `out` as it was.
static void ReadNumbers(const JsonValue& style, std::string_view group, Dict<std::string, float>& out) {
  if (const JsonValue* numbers = style.Find(group))
    for (const auto& [name, value] : numbers->members) out[name] = static_cast<float>(value.NumberOr(0));
}

namespace Style {

void Load(const std::string& file) {
  std::string text, error;
  if (!Files::Read(file, text, &error)) return LogError("The game has no style: {0}", error);
  // Emptied only once the file has been read: if reading fails, the earlier look stays.
  Data() = {};
  try {
    const JsonValue style = JsonValue::Parse(text);
    if (const JsonValue* colors = style.Find("colours"))
      for (const auto& [name, value] : colors->members) {
        Color color;
        if (Color::Parse(value.text, color))
          SetNamedColor(name, color);
        else
          LogError("{0}: {1} is no colour: {2}", file, name, value.text);
      }
    if (const JsonValue* types = style.Find("type"))
      for (const auto& [name, value] : types->members) {
        const auto number = [&](std::string_view field) {
          const JsonValue* found = value.Find(field);
          // A field left out becomes 0, not the default in TypeRole.
          return static_cast<float>(found ? found->NumberOr(0) : 0);
        };
        const JsonValue* font = value.Find("font");
        const JsonValue* digits = value.Find("evenDigits");
        // Bold unless the font is named "medium"; a role that names no font is bold too.
        Data().types[name] = {number("size"), number("line"), !font || font->text != "medium",
                              digits && digits->text == "true"};
      }
    ReadNumbers(style, "sizes", Data().lengths);
    ReadNumbers(style, "seconds", Data().durations);
  } catch (const JsonError& problem) {
    // The tables were emptied before parsing, so after a file that can't be parsed no earlier role
    // or number is left.
    LogError("{0}: {1}", file, problem.what());
  }
}

// Points into the table, which Load replaces: look it up again rather than keep it.
const TypeRole* FindType(std::string_view role) { return Data().types.Find(role); }
float Length(std::string_view name) {
  const float* value = Data().lengths.Find(name);
  return value ? *value : 0;
}
float Duration(std::string_view name) {
  const float* value = Data().durations.Find(name);
  // Callers must cope with 0 for an unknown name; Selectable takes it as no animation at all.
  return value ? *value : 0;
}

}  // namespace Style

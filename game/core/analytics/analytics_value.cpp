/*
 * Writes analytics values as readable text or as JSON, where texts are quoted and numbers are not.
 */
#include "game/core/analytics/analytics_value.h"

#include "engine/base/json.h"
#include "engine/base/text.h"

bool AnalyticsValue::IsEmpty() const {
  const std::string* text = std::get_if<std::string>(&value_);
  return text && text->empty();
}

std::string AnalyticsValue::Text() const {
  return std::visit([](const auto& value) { return Format("{0}", value); }, value_);
}

// Truth values are written by hand, because Text gives "True" and JSON knows only lower case.
void AnalyticsValue::AppendJson(std::string& out) const {
  if (const std::string* text = std::get_if<std::string>(&value_))
    AppendJsonText(out, *text);
  else if (const bool* truth = std::get_if<bool>(&value_))
    out += *truth ? "true" : "false";
  else
    out += Text();
}

void AppendJson(std::string& out, const AnalyticsParameters& parameters) {
  // The first entry is preceded by the brace and later ones by a comma, as in {"a":1,"b":2}.
  char before = '{';
  for (const auto& [name, value] : parameters) {
    out += std::exchange(before, ',');
    AppendJsonText(out, name);
    out += ':';
    value.AppendJson(out);
  }
  out += parameters.empty() ? "{}" : "}";
}

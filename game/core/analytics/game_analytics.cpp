#include "game/core/analytics/game_analytics.h"

#include "engine/base/json.h"
#include "engine/base/text.h"

bool AnalyticsValue::IsEmpty() const {
  const std::string* text = std::get_if<std::string>(&value_);
  return text && text->empty();
}

std::string AnalyticsValue::Text() const {
  return std::visit([](const auto& value) { return Format("{0}", value); }, value_);
}

void AnalyticsValue::AppendJson(std::string& out) const {
  if (const std::string* text = std::get_if<std::string>(&value_))
    AppendJsonText(out, *text);
  else if (const bool* truth = std::get_if<bool>(&value_))
    out += *truth ? "true" : "false";
  else
    out += Text();
}

void GameAnalytics::LogEvent(const std::string& eventName, Parameters eventParams) {
  for (auto& [name, value] : eventParams)
    if (value.IsEmpty()) value = "none";
  OnEvent()(eventName, eventParams);
}

Event<const std::string&, const GameAnalytics::Parameters&>& GameAnalytics::OnEvent() {
  static Event<const std::string&, const Parameters&> onEvent;
  return onEvent;
}

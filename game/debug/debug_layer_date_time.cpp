#include "game/debug/debug_layer_date_time.h"

#include <limits>

#include "engine/base/math.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "engine/scene/operation.h"
#include "engine/ui/input_field.h"
#include "game/core/basics/game_global_util.h"
#include "game/debug/debug_layer.h"

REGISTER_TYPE(DebugLayerDateTime)
OPERATIONS(DebugLayerDateTime, SetDateOffset, ClearDateOffset)

Event<>& DebugLayerDateTime::OnTimeUpdateAction() {
  static Event<> event;
  return event;
}

// A tap empties a part, so that it can be typed anew; left empty, it is as before.
static void EmptyWhileTyped(InputField& field) {
  field.onFocus.Add(&field, [&field] {
    field.placeholder->SetText(field.Value());
    field.SetValueWithoutNotice("");
  });
  field.onFocusLost.Add(&field, [&field] {
    if (field.Value().empty()) field.SetValueWithoutNotice(field.placeholder->text);
  });
}

void DebugLayerDateTime::OnStart() {
  for (const Ref<InputField>& field : m_TextDates) EmptyWhileTyped(*field);
  ShowNow();
}

void DebugLayerDateTime::ShowNow() {
  const DateTime now = GameGlobalUtil::Now();
  const int parts[] = {now.Year(), now.Month(), now.Day(), now.Hour(), now.Minute(), now.Second()};
  for (std::size_t i = 0; i < m_TextDates.size(); ++i)
    m_TextDates[i]->SetValueWithoutNotice(Format(i == 0 ? "{0:D4}" : "{0:D2}", parts[i]));
}

void DebugLayerDateTime::SetDateOffset() {
  std::int64_t parts[6] = {};
  for (std::size_t i = 0; i < 6; ++i)
    if (!ParseInt(Trim(m_TextDates.at(i)->Value()), parts[i]) || parts[i] != ClampToInt32(parts[i]))
      return m_TextInfo->SetText("ERROR : please input a number");
  const int year = int(parts[0]), month = int(parts[1]), day = int(parts[2]);
  const int hour = int(parts[3]), minute = int(parts[4]), second = int(parts[5]);
  const bool isTime = hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
  if (!DateTime::IsValid(year, month, day) || !isTime)
    return m_TextInfo->SetText("ERROR : please input a valid date and time");
  const double offset = (DateTime(year, month, day, hour, minute, second) - DateTime::Now()).TotalSeconds();
  if (std::abs(offset) > std::numeric_limits<int>::max())
    return m_TextInfo->SetText("ERROR : the calendar moves by 68 years at most");
  Preferences::SetInt(GameGlobalUtil::SAVE_DATETIME, static_cast<int>(offset));
  Preferences::Save();
  m_TextInfo->SetText(Format("Success! Date offset is {0}seconds.", offset));
  ShowNow();
  OnTimeUpdateAction()();
  DebugLayer::Close();
}

void DebugLayerDateTime::ClearDateOffset() {
  Preferences::SetInt(GameGlobalUtil::SAVE_DATETIME, 0);
  Preferences::Save();
  ShowNow();
}

// DebugLayerDateTime: the row of the debug panel that moves the game's calendar.
#pragma once
#include <vector>

#include "engine/scene/component.h"

class InputField;
class Text;

class DebugLayerDateTime : public Component {
 public:
  std::vector<Ref<InputField>> m_TextDates;  // year, month, day, hour, minute, second
  Ref<Text> m_TextInfo;                      // what came of it

  static Event<>& OnTimeUpdateAction();  // the calendar has moved

  void SetDateOffset();
  void ClearDateOffset();
  COMPONENT(Component, m_TextDates, m_TextInfo)

 protected:
  void OnStart() override;

 private:
  void ShowNow();
};

#include "game/debug/debug_layer_fields.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"

REGISTER_TYPE(DebugLayerSlider)
REGISTER_TYPE(DebugLayerInputField)
REGISTER_TYPE(DebugTimeScaleLayer)

void DebugLayerSlider::OnStart() {
  if (!SliderData) return;
  const Vector2 range = SliderData->range;
  m_TextName->SetText(SliderData->name);
  Owner()->name = SliderData->name;  // scripts find it by its label
  ShowValue(std::clamp(SliderData->InitAction(), range.x, range.x + range.y));
  slider->SetValueWithoutNotice(range.y != 0 ? (m_SliderValue - range.x) / range.y : 0);
  slider->onChanged.Add(this, [this, range](float position) {
    ShowValue(range.x + range.y * position);
    if (SliderData->saveAuto && SliderData->OnValueChangedAction)
      SliderData->OnValueChangedAction(m_SliderValue);
  });
  m_SaveButton->Owner()->SetActive(!SliderData->saveAuto);
  m_SaveButton->onClick.Add(this, [this] {
    if (SliderData->OnValueChangedAction) SliderData->OnValueChangedAction(m_SliderValue);
  });
}

void DebugLayerSlider::ShowValue(float value) {
  m_SliderValue = value;
  m_TextValue->SetText(Format("{0:F2}", value));
}

void DebugLayerInputField::OnStart() {
  if (!InputFieldData) return;
  m_TextName->SetText(InputFieldData->name);
  Owner()->name = InputFieldData->name;
  input->SetValueWithoutNotice(InputFieldData->InitAction ? InputFieldData->InitAction() : "");
  m_SaveButton->onClick.Add<&DebugLayerInputField::Save>(this);
}

void DebugLayerInputField::Save() {
  const Ref<DebugLayerInputField> self = this;  // the callback may close the panel
  const std::string answer = InputFieldData->OnValueSaveDelegate(input->Value());
  if (self) input->SetValueWithoutNotice(answer);
}

void DebugTimeScaleLayer::OnStart() {
  slider->SetValueWithoutNotice((FrameClock::Current().scale - 1) / 9);
  ShowScale();
  slider->onChanged.Add(this, [this](float position) {
    FrameClock::Current().scale = position * 9 + 1;
    ShowScale();
  });
}

void DebugTimeScaleLayer::ShowScale() { m_TextValue->SetText(Format("{0:F1}", FrameClock::Current().scale)); }

// The rows of the debug panel that hold one value: a slider, a text to type, the speed of the game.
#pragma once
#include "engine/scene/component.h"
#include "game/debug/debug_layer_config.h"

class Button;
class InputField;
class Slider;
class Text;

class DebugLayerSlider : public Component {
 public:
  Ref<Slider> slider;
  Ref<Text> m_TextValue, m_TextName;
  Ref<Button> m_SaveButton;
  Ref<DebugLayerSliderData> SliderData;
  COMPONENT(Component, slider, m_TextValue, m_TextName, m_SaveButton)

 protected:
  void OnStart() override;

 private:
  void ShowValue(float value);
  float m_SliderValue = 0;
};

class DebugLayerInputField : public Component {
 public:
  Ref<InputField> input;
  Ref<Text> m_TextName;
  Ref<Button> m_SaveButton;
  Ref<DebugLayerInputFieldData> InputFieldData;
  COMPONENT(Component, input, m_TextName, m_SaveButton)

 protected:
  void OnStart() override;

 private:
  void Save();
};

// From the usual speed to ten times that.
class DebugTimeScaleLayer : public Component {
 public:
  Ref<Slider> slider;
  Ref<Text> m_TextValue;
  COMPONENT(Component, slider, m_TextValue)

 protected:
  void OnStart() override;

 private:
  void ShowScale();
};

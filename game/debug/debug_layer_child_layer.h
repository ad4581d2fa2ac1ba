// A row of the debug panel with buttons, switches and lines of text, three widgets to a line.
#pragma once
#include <functional>
#include <string>

#include "engine/scene/component.h"
#include "game/debug/debug_layer_config.h"

class Button;
class Text;
class Toggle;

namespace BEButtonExtensions {
void SetSelect(Button& button, bool isSelect);  // lit or not
}

class DebugLayerButton : public Component {
 public:
  Ref<Button> button;  // the one beside it
  Ref<Text> m_TextButton;
  Ref<DebugLayerButtonData> buttonData;
  std::function<void()> OnClickAction;

  void SetText(const std::string& text);
  const std::string& Text() const;
  COMPONENT(Component, button, m_TextButton)

 protected:
  void OnCreated() override;
  void OnStart() override;

 private:
  void Click();
};

class DebugLayerToggle : public Component {
 public:
  Ref<Text> m_TextButton;
  Ref<Toggle> m_Toggle;  // a switch, or
  Ref<Button> m_Button;  // a button that is lit while it is on
  Ref<DebugLayerToggleData> buttonData;

  void SetText(const std::string& text);
  bool IsOn() const;
  void SetIsOn(bool isOn);
  COMPONENT(Component, m_TextButton, m_Toggle, m_Button)

 protected:
  void OnStart() override;

 private:
  bool InitialState() const;
  void Report(bool isOn);
  bool m_IsSelect = false;
};

class DebugLayerText : public Component {
 public:
  Ref<Text> m_Text;
  void SetText(const std::string& text);
  COMPONENT(Component, m_Text)
};

class DebugLayerChildLayer : public Component {
 public:
  static constexpr const char* DefaultPrefabsName = "DebugLayer_ChildPrefabs";
  Ref<Text> textName;
  Ref<SceneObject> m_ButtonRoot;  // the original of a line

  void SetLayerName(const std::string& layerName);  // an empty one takes no place
  DebugLayerButton* AddButton(const Ref<DebugLayerButtonData>& buttonData);
  DebugLayerButton* AddButton(std::string text, std::function<void()> OnClickAction);
  DebugLayerToggle* AddToggle(const Ref<DebugLayerToggleData>& buttonData);
  DebugLayerText* AddText(const std::string& text);  // what follows begins a new line
  void AddAll(const DebugLayer2PrefabsData& row);    // its title and all that stands in it
  void ClearButtonRoot() { m_CurrentButtonRoot = nullptr; }
  COMPONENT(Component, textName, m_ButtonRoot)

 private:
  SceneObject* NextPlace();
  int m_ButtonCount = 0;
  Ref<SceneObject> m_CurrentButtonRoot;
};

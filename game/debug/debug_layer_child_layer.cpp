/*
 * Turns the descriptions of buttons and switches into objects on a row of the panel, and passes
 * clicks on to the actions they hold. AddAll goes through a row's data and makes one object for
 * each button or switch, placed in groups of three. The data is attached right after
 * instantiating, while listeners and first states wait for OnStart, which needs that data. An
 * action may close the panel, so the data is held by a local reference while its actions run.
 */
#include "game/debug/debug_layer_child_layer.h"

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

REGISTER_TYPE(DebugLayerButton)
REGISTER_TYPE(DebugLayerToggle)
REGISTER_TYPE(DebugLayerText)
REGISTER_TYPE(DebugLayerChildLayer)

void BEButtonExtensions::SetSelect(Button& button, bool isSelect) {
  // Buttons without a child named "chosen" simply show no selection.
  if (SceneObject* light = button.Owner()->Find("chosen")) light->SetActive(isSelect);
}

// ---- buttons

void DebugLayerButton::OnCreated() {
  if (!button) button = Owner()->Get<Button>();
}
void DebugLayerButton::OnStart() {
  button->onClick.Add<&DebugLayerButton::Click>(this);
  // Can't be done in OnCreated, because AddButton sets the data only after instantiating.
  if (buttonData && buttonData->InitAction) buttonData->InitAction(*this);
}

void DebugLayerButton::SetText(const std::string& text) { m_TextButton->SetText(text); }
const std::string& DebugLayerButton::Text() const { return m_TextButton->text; }

void DebugLayerButton::Click() {
  const Ref<DebugLayerButtonData> data = buttonData;  // an action may close the panel
  // Called through a copy, so the function stays alive even if the member goes away during the
  // call. A button made from a plain text and function has only this action, as its data is null.
  if (const auto action = OnClickAction) action();
  if (data && data->OnClickAction) data->OnClickAction();
  if (data && data->OnButtonClickAction) data->OnButtonClickAction(*this);
}

// ---- switches

bool DebugLayerToggle::InitialState() const {
  bool isOn = buttonData->InitAction && buttonData->InitAction();
  // Overrules InitAction when both are set: with true from the first and false from this one, the
  // switch starts as off. With neither it is off too.
  if (buttonData->InitDataAction) isOn = buttonData->InitDataAction(*buttonData);
  return isOn;
}

void DebugLayerToggle::OnStart() {
  if (!buttonData) return;
  m_IsSelect = InitialState();
  // A switch that starts as on makes itself known to its group, so the group knows which one is
  // selected before any click.
  if (m_IsSelect && buttonData->toggleRoot) buttonData->toggleRoot->SetSelectToggle(this);
  if (m_Toggle) {
    // Set without notice and before listening, or building the page would already run the switch's
    // action.
    m_Toggle->SetOnWithoutNotice(m_IsSelect);
    m_Toggle->onChanged.Add<&DebugLayerToggle::Report>(this);
  }
  if (m_Button) {
    BEButtonExtensions::SetSelect(*m_Button, m_IsSelect);
    m_Button->onClick.Add(this, [this] {
      // SetIsOn reports only by way of m_Toggle, so a switch made of a plain button has to report
      // for itself. IsOn is read again afterwards and gives the new state.
      SetIsOn(!IsOn());
      Report(IsOn());
    });
  }
}

void DebugLayerToggle::SetText(const std::string& text) { m_TextButton->SetText(text); }
bool DebugLayerToggle::IsOn() const { return m_Toggle ? m_Toggle->isOn : m_IsSelect; }

// With m_Toggle this also runs the actions, by way of Report. With only a button it changes the
// state and the light, and nobody is told.
void DebugLayerToggle::SetIsOn(bool isOn) {
  m_IsSelect = isOn;
  if (m_Toggle) m_Toggle->SetOn(isOn);  // which reports it
  if (m_Button) BEButtonExtensions::SetSelect(*m_Button, isOn);
}

// The state is stored before any action runs, so that an action asking for it gets the new value.
// The group hears of it last, and for off as well as on.
void DebugLayerToggle::Report(bool isOn) {
  m_IsSelect = isOn;
  const Ref<DebugLayerToggleData> data = buttonData;
  if (data->OnToggleAction) data->OnToggleAction(isOn);
  if (data->OnToggleDataAction) data->OnToggleDataAction(*data, isOn);
  if (data->OnButtonToggleAction) data->OnButtonToggleAction(*this, isOn);
  if (data->toggleRoot) data->toggleRoot->SetSelectToggle(this);
}

void DebugLayerText::SetText(const std::string& text) { m_Text->SetText(text); }

// ---- the row

void DebugLayerChildLayer::SetLayerName(const std::string& layerName) {
  textName->SetText(layerName);
  textName->Owner()->SetActive(!layerName.empty());
}

SceneObject* DebugLayerChildLayer::NextPlace() {
  // Counts 0, 1 and 2 share one group and 3 opens the next. A missing group also starts a new one,
  // whatever the count.
  if (m_ButtonCount++ % 3 == 0 || !m_CurrentButtonRoot) {
    m_CurrentButtonRoot = Instantiate(m_ButtonRoot.Get(), m_ButtonRoot->Parent());
    // The copy is made from a template that may itself be inactive, so it has to be switched on.
    m_CurrentButtonRoot->SetActive(true);
  }
  return m_CurrentButtonRoot.Get();
}

DebugLayerButton* DebugLayerChildLayer::AddButton(const Ref<DebugLayerButtonData>& buttonData) {
  const auto button = Instantiate<DebugLayerButton>("debug/DebugLayer_ItemButton", NextPlace());
  button->buttonData = buttonData;
  // Null data is allowed: the bare button goes back to the overload below, which sets label and
  // action itself.
  if (!buttonData) return button.Get();
  button->SetText(buttonData->name);
  button->Owner()->name = buttonData->name;  // scripts find it by its label
  return button.Get();
}

// Unlike the version with data, this leaves the object's name as it is, so the button can't be
// found by its label.
DebugLayerButton* DebugLayerChildLayer::AddButton(std::string text, std::function<void()> OnClickAction) {
  DebugLayerButton* button = AddButton(nullptr);
  button->SetText(text);
  button->OnClickAction = std::move(OnClickAction);
  return button;
}

DebugLayerToggle* DebugLayerChildLayer::AddToggle(const Ref<DebugLayerToggleData>& buttonData) {
  // Both prefabs carry a DebugLayerToggle; they differ in whether a real toggle or a plain button
  // drives it.
  const bool isButton = buttonData->toggleButtonType == DebugLayerButtonType::ToggleButton;
  const auto toggle = Instantiate<DebugLayerToggle>(
      isButton ? "debug/DebugLayer_ToggleButton" : "debug/DebugLayer_Toggle", NextPlace());
  toggle->buttonData = buttonData;
  toggle->SetText(buttonData->name);
  toggle->Owner()->name = buttonData->name;
  return toggle.Get();
}

DebugLayerText* DebugLayerChildLayer::AddText(const std::string& text) {
  // Ends the current group, so that buttons added later start a new one below the text instead of
  // filling up the one above it.
  ClearButtonRoot();
  const auto line = Instantiate<DebugLayerText>("debug/DebugLayer_Text", Owner());
  line->SetText(text);
  return line.Get();
}

void DebugLayerChildLayer::AddAll(const DebugLayer2PrefabsData& row) {
  SetLayerName(row.name);
  // The real type of each entry decides what is built, in the order of the list; an entry of any
  // other type is passed over.
  for (const Ref<IDebugLayerButtonDataBase>& data : row.buttonList) {
    if (auto* button = dynamic_cast<DebugLayerButtonData*>(data.Get())) AddButton(button);
    if (auto* toggle = dynamic_cast<DebugLayerToggleData*>(data.Get())) AddToggle(toggle);
  }
}

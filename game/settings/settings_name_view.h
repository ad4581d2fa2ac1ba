// SettingsNameView: the player's name in the settings, and the field in which she changes it.
#pragma once
#include "engine/scene/component.h"

class InputField;
class QzButton;
class Text;

class SettingsNameView : public Component {
 public:
  Ref<SceneObject> displayRoot, editRoot;
  Ref<Text> textName;
  Ref<QzButton> buttonEditName, buttonConfirm;
  Ref<InputField> inputField;
  COMPONENT(Component, displayRoot, editRoot, textName, buttonEditName, buttonConfirm, inputField)

 protected:
  void OnCreated() override;

 private:
  void Edit();
  void OnTyped(const std::string& typed);
  void Confirm();
};

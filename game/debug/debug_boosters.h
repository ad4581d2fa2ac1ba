// Rows of the debug panel that change how many boosters of a kind she has: one adds, the other sets.
#pragma once
#include "engine/scene/component.h"

class Dropdown;
class InputField;
class QzButton;

class BoosterAdd : public Component {
 public:
  Ref<Dropdown> dropdown;
  Ref<InputField> inputField;
  Ref<QzButton> button;
  COMPONENT(Component, dropdown, inputField, button)

 protected:
  void OnStart() override;
  std::string Chosen() const;
  void OnButtonClick();
  virtual void Change(const std::string& id, int count);
};

class BoosterSet : public BoosterAdd {
 public:
  COMPONENT(BoosterAdd)

 protected:
  void OnStart() override;
  void Change(const std::string& id, int count) override;
};

// Dropdown: one of several choices; tapped, it opens the list of them.
#pragma once
#include <string>
#include <vector>

#include "engine/ui/selectable.h"
#include "engine/ui/text.h"

class Dropdown : public Selectable, public PointerClickHandler {
 public:
  Ref<Text> shown;             // the present choice
  Ref<SceneObject> list;       // shown while it is open; holds the option
  Ref<SceneObject> option;     // copied for each choice; its text shows the name, its "chosen" marks the present one
  std::vector<std::string> options;
  Event<int> onChanged;        // a choice set by code is reported only when it differs

  int Chosen() const { return chosen_; }
  void SetChosen(int index);
  void SetChosenWithoutNotice(int index);
  void SetOptions(std::vector<std::string> newOptions);
  bool IsOpen() const { return list && list->IsActiveSelf(); }
  void Open();
  void Close();

  void OnPointerClick(PointerEvent& event) override;
  COMPONENT(Selectable, shown, list, option, options, onChanged)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  int chosen_ = 0;
  std::vector<Ref<SceneObject>> copies_;
};

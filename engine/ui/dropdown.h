// Dropdown: one of several choices; tapped, it opens the list of them.
#pragma once
#include <string>
#include <vector>

#include "engine/ui/selectable.h"
#include "engine/ui/text.h"

class Dropdown : public Selectable, public PointerClickHandler {
 public:
  Ref<Text> shown;                        // the present choice
  Ref<SceneObject> list;                  // shown while it is open; holds the option
  Ref<SceneObject> arrow;                 // turned over while it is open
  SpriteName openSprite;                  // of the frame, while it is open
  SpriteName openUpSprite, listUpSprite;  // of the frame and the list, where the list opens upward
  Color chosenColor{0, 0, 0, 0};          // of the present choice in the list; transparent: as the others
  // Copied for each choice; its text shows the name, its "chosen" marks the present one.
  Ref<SceneObject> option;
  std::vector<std::string> options;
  Event<int> onChanged;  // a choice set by code is reported only when it differs

  int Chosen() const { return chosen_; }
  void SetChosen(int index);
  void SetChosenWithoutNotice(int index);
  void SetOptions(std::vector<std::string> newOptions);
  bool IsOpen() const { return list && list->IsActiveSelf(); }
  void Open();
  void Close();

  void OnPointerClick(PointerEvent& event) override;
  COMPONENT(Selectable, shown, list, arrow, openSprite, openUpSprite, listUpSprite, chosenColor, option,
            options, onChanged)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void ShowOpen(bool isOpen);
  bool HasRoomBelow() const;
  int chosen_ = 0;
  SpriteName closedSprite_, listSprite_;
  std::vector<Ref<SceneObject>> copies_;
};

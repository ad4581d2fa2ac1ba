// What testers lay over the dress-up: its score while it changes, a list of poses, and the parts of her body and clothes. Each
// stays until it is closed.
#pragma once
#include "engine/base/task.h"
#include "game/characters/role/role.h"

class Dropdown;
class QzButton;
class Text;

Ref<SceneObject> OpenOverlay(const std::string& name);  // a template of templates/debug
Role* ClientOnStage();                                  // null when nobody is there

class DressScoreDisplay : public Component {
 public:
  Ref<Text> label;
  COMPONENT(Component, label)

 protected:
  void OnCreated() override;

 private:
  Task<> Refresh();
  std::vector<std::string> own_;  // what she came with counts nothing
};

class DebugAnimation : public Component {
 public:
  Ref<Dropdown> dropdown;

  void NextAnimation() { Choose(1); }
  void PreviousAnimation() { Choose(-1); }
  void Close() { Owner()->Destroy(); }
  COMPONENT(Component, dropdown)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void Choose(int step);
  static void Show(int pose);
  std::string before_;  // what she did when it opened
};

class GameDebugBodyHide : public Component {
 public:
  Ref<SceneObject> parts;  // holds a button for each piece of her skin
  Ref<QzButton> part;      // the original of one
  Color disableColor{0, 1, 1}, enableColor{1, 0, 0};

  void SwitchClothDisplay();
  void CopyToClipboard();
  void Close() { Owner()->Destroy(); }
  COMPONENT(Component, parts, part, disableColor, enableColor)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;  // all is as her clothes want it again

 private:
  void Switch(const std::string& piece);
  void OnChanged();
  void UpdateButtons();
  void ShowClothes();
  std::vector<std::string> worn_, hidden_;
  std::string lastCloth_;
  bool showsCloth_ = true;
};

// ConsoleDisplay: the log on the screen, for phones without a cable. It collects messages while it is enabled
// and keeps them until Clear.
#pragma once
#include <string>
#include <vector>

#include "engine/base/log.h"
#include "engine/scene/component.h"

class RecyclingList;
class Text;
class ConsoleDisplayView;

class ConsoleDisplay : public Component {
 public:
  std::vector<LogMessage> consoles;
  COMPONENT(Component)

 protected:
  void OnEnabled() override;
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  int subscription_ = 0;
  Ref<ConsoleDisplayView> view_;
};

// What templates/debug/ConsoleDisplay.xml shows of it.
class ConsoleDisplayView : public Component {
 public:
  Ref<SceneObject> window, toolbar, opener;
  Ref<RecyclingList> lines;
  Ref<Text> info, warning, error;
  COMPONENT(Component, window, toolbar, opener, lines, info, warning, error)

  void Show(ConsoleDisplay* console);
  void Refresh();  // after new messages
  void Open();
  void Hide();
  void SwitchInfo();
  void SwitchWarning();
  void SwitchError();
  void Clear();
  void NextSize();

 private:
  Ref<SceneObject> MakeLine(int index);
  bool Shows(LogKind kind) const;
  void SetOpen(bool isOpen);
  void ShowSwitches();
  void Resize();

  Ref<ConsoleDisplay> console_;
  std::vector<int> shown_;  // the indexes of its messages that pass the filters
  bool displayInfo_ = true, displayWarning_ = true, displayError_ = true;
  int windowSize_ = 0;
};

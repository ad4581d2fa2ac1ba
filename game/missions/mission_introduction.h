// DressupMissionIntroduction: the mission that is being dressed for: its story, its wishes, and what it can bring.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class ClientMission;
class QzButton;
class Text;

class DressupMissionIntroduction : public UIPanel {
 public:
  Ref<Text> textTitle, textMissionDes;
  Ref<SceneObject> wishes, bonusRoot, bonus, rewards;
  Ref<QzButton> buttonClose;

  static Task<> Open(const ClientMission& mission);
  COMPONENT(UIPanel, textTitle, textMissionDes, wishes, bonusRoot, bonus, rewards, buttonClose)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  void Show(const ClientMission& mission);
};

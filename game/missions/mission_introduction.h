// DressupMissionIntroduction: the mission that is being dressed for: its story, its wishes, and what it can bring.
#pragma once
#include "engine/base/task.h"
#include "game/common/mission/requirement.h"
#include "game/ui/panels/ui_panel.h"

class ClientMission;
class QzButton;
class Text;

class DressupMissionIntroduction : public UIPanel {
 public:
  Ref<Text> textTitle, textMissionDes;
  Ref<SceneObject> wishes, bonusRoot, bonus, rewards;
  Ref<QzButton> buttonClose;

  struct Story {
    std::string title, text;
    std::vector<RequirementConfig> wishes;
    std::vector<DressTag1> bonusTags;
  };
  static Task<> Open(const ClientMission& mission);
  // Of a mode with a template of its own. Whoever opens it fills `rewards`; null: it can't be shown.
  static Task<Ref<DressupMissionIntroduction>> Open(std::string panel, Story story);
  COMPONENT(UIPanel, textTitle, textMissionDes, wishes, bonusRoot, bonus, rewards, buttonClose)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  void Show(const Story& story);
};

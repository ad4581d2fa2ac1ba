// ContestVotePopup: two women on the runway, and she says who she likes better. After five votes there is energy; then she collects
// it and goes, or votes on.
#pragma once
#include <vector>

#include "game/characters/role/role.h"
#include "game/events/contest/contest_vote.h"
#include "game/ui/panels/ui_panel.h"
#include "game/ui/widgets/qz_button.h"

class GameStandbyTip;

class ContestVoteStepItem : public Component {  // one of the hearts of a round
 public:
  Ref<SceneObject> m_BgLock, m_BgSelNo, m_BgSelOk, m_BgDone;
  Ref<Text> m_TextStep;
  Color laterColor, nowColor;

  void Show(int step, int current, bool isVoted);
  COMPONENT(Component, m_BgLock, m_BgSelNo, m_BgSelOk, m_BgDone, m_TextStep, laterColor, nowColor)
};

class ContestVoteButton : public Component {
 public:
  Ref<SceneObject> normal, picked, other, hit;
  Ref<Text> likes1, likes2;

  void Ask();
  void ShowLikes(int likes, bool isPicked);
  COMPONENT(Component, normal, picked, other, hit, likes1, likes2)
};

class ContestVotePopup : public UIPanel {
 public:
  Ref<Text> m_TxtTitle, m_TxtWishes;
  Ref<QzButton> m_BtnBack;
  Ref<ContestVoteButton> m_BtnLeft, m_BtnRight;
  Ref<SceneObject> m_BtmRoot, steps, night;
  Ref<GameStandbyTip> m_StandbyTip;
  float apart = 0.39f;               // metres from the middle
  float walks = 0.95f, way = 1.02f;  // seconds and metres of their last steps

  static Task<> Play();  // from home and back to the contests
  COMPONENT(UIPanel, m_TxtTitle, m_TxtWishes, m_BtnBack, m_BtnLeft, m_BtnRight, m_BtmRoot, steps, night,
            m_StandbyTip, apart, walks, way)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  struct Pair {
    Ref<Role> left, right;
  };
  Task<> Vote();
  Task<bool> PlayRound();  // false: she has left
  Task<Pair> Make(const ContestConfig* contest);
  void Place(const Pair& pair);
  Routine ComeForward(Pair pair);
  void Remove(Pair& pair);
  void ShowSteps(int current, bool isVoted);
  void Choose(bool isLeft);
  Task<> AskToLeave();

  Pair pair_;
  std::optional<Vector3> adviserPlace_;
  TaskSource<bool> choice_;
  TaskSource<> end_;
  std::vector<std::string> people_;  // of the pair that was made last
  bool isAsking_ = false;
  bool isRoundFull_ = false;  // it is hers now, whatever she presses
};

// ContestRunwayView: the runway. She walks out of the arch towards the viewer, strikes her pose, and stays for as long as the
// player looks. From there she submits, or goes back to choose another pose. Her own steps carry her; the cut-scene
// contest/fashion_contest_t_show moves only the camera.
//
//   const Ref<ContestRunwayView> runway = co_await ContestRunwayView::Open(herself);   // null when it can't be shown
//   const bool isSubmitted = co_await runway->Walk("fashionContest_pose03");
//   runway->ClosePanel();                                                            // she stays there until then
#pragma once
#include <string>

#include "game/characters/role/role.h"
#include "game/ui/panels/ui_panel.h"

class CutScene;
class GameStandbyTip;
class QzButton;

class ContestRunwayView : public UIPanel {
 public:
  Ref<QzButton> m_BtnBack, m_BtnSubmit;
  Ref<GameStandbyTip> m_StandbyTip;
  Ref<SceneObject> m_ChestParticle;  // confetti
  Ref<SceneObject> night;            // lifts as she comes
  Ref<SceneObject> lights, flashes;  // meet on her as she stops; and more cameras then
  float walks = 4.6f, poses = 3;     // seconds
  float way = 4.95f;                 // metres from the arch

  static Task<Ref<ContestRunwayView>> Open(Ref<Role> herself);
  Task<bool> Walk(std::string pose);  // uncovers the stage; false: back to the poses
  COMPONENT(UIPanel, m_BtnBack, m_BtnSubmit, m_StandbyTip, m_ChestParticle, night, lights, flashes, walks,
            poses, way)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Play(std::string pose);
  Task<> Submit();
  void Back();

  Ref<CutScene> scene_;
  Ref<Role> herself_;
  TaskSource<bool> end_;
  bool isLeft_ = false;  // by one of its buttons
};

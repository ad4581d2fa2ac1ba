// Stage: the rooms of the scene "Main" and who stands in them. Home, dress-up, talks and results all play here.
//
//   Stage* stage = Stage::Current();               // null outside that scene
//   stage->Enter(Stage::Client, mila);             // she stands on the podium
//   stage->Look("dressing");                       // by the name of a view in the scene
//   stage->Show(Stage::Player, false);
#pragma once
#include <array>

#include "game/characters/role/role.h"
#include "game/common/stage/stage_camera.h"

class GroundShadow;

class Stage : public Component {
 public:
  enum Place { Player, Client, Adviser };  // Adviser: where the player talks with a client

  Ref<StageCamera> eye;
  Ref<SceneObject> views, rooms, playerRoot, clientRoot, adviserRoot, curtain, cover;
  static Stage* Current();

  // Moves her there; who stood there before is only left to her owner.
  void Enter(Place place, const Ref<Role>& role);
  Role* Who(Place place) const { return people_[place].Get(); }
  void Show(Place place, bool isShown);
  void ShowShadows(bool areShown);

  void Look(std::string_view view, bool atOnce = false);
  std::string_view LooksAt() const;  // the name of the view

  // Hides the stage while its people and rooms change.
  Task<> Cover();
  void Uncover();
  COMPONENT(Component, eye, views, rooms, playerRoot, clientRoot, adviserRoot, curtain, cover)

 protected:
  void OnCreated() override;

 private:
  SceneObject* Root(Place place) const {
    return (place == Player ? playerRoot : place == Client ? clientRoot : adviserRoot).Get();
  }
  std::array<Ref<Role>, 3> people_;
};

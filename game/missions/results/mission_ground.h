// MissionGround: what lies behind a client who talks, or who has been judged: the place of her mission, out of focus, and
// light when it went well.
#pragma once
#include "engine/scene/component.h"

class LoadablePicture;
struct ClientMissionConfig;

class MissionGround : public Component {
 public:
  Ref<LoadablePicture> place;
  Ref<SceneObject> shine;
  static void Prepare(const ClientMissionConfig& mission);  // before she is seen there
  static void Shine(bool isShown);
  COMPONENT(Component, place, shine)
};

// MapButtonView: a button beside the character at home, as the player sees it.
#pragma once
#include "engine/scene/component.h"
#include "game/common/home_doors.h"

class GameMultilingualView;
class GameTimeText;
class Image;
struct MapButtonConfig;

class MapButtonView : public Component {
 public:
  Ref<SceneObject> body;  // all that is drawn
  Ref<SceneObject> clock, dot;
  Ref<SceneObject> video;  // its event offers one: a tap leads there
  Ref<GameTimeText> time;
  Ref<Image> disc, icon;
  Ref<GameMultilingualView> name;

  void Show(const HomeDoor& door, const MapButtonConfig& row);
  const HomeDoor& Door() const { return *door_; }
  void ShowDot();
  void Leave();  // the column closes up
  bool IsLeaving() const { return isLeaving_; }
  COMPONENT(Component, body, clock, dot, video, time, disc, icon, name)

 protected:
  void OnUpdate() override;

 private:
  void ShowLook(const MapButtonConfig& row);
  void Tap();
  const HomeDoor* door_ = nullptr;
  bool isLeaving_ = false;
  float looksAgainIn_ = 0;  // seconds
};

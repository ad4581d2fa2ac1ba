// MapButtonView: a button beside the character at home, as the player sees it.
#pragma once
#include "engine/scene/component.h"
#include "game/common/home_doors.h"

class GameMultilingualView;
class GameTimeText;
class Image;
class QzButton;
struct MapButtonConfig;

class MapButtonView : public Component {
 public:
  Ref<SceneObject> body;  // all that is drawn
  Ref<SceneObject> clock, dot;
  Ref<QzButton> video;  // its event offers one, beside the way to the event
  Ref<GameTimeText> time;
  Ref<Image> disc, icon;
  Ref<GameMultilingualView> name;

  // In its column: what is new today, then what ends within a day, then all others by their priority; what has nothing to do
  // today comes last.
  struct Turn {
    enum Group { New, Ending, Usual, Done } group = Usual;
    std::int64_t end = 0;  // of what ends soon
    int priority = 0;
    auto operator<=>(const Turn&) const = default;
  } turn;

  void Show(const HomeDoor& door, const MapButtonConfig& row);
  const HomeDoor& Door() const { return *door_; }
  void ShowDot();
  void Leave();  // the column closes up
  bool HasDot() const;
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

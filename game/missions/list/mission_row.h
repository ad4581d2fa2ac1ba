// MissionRow: a mission in the list. The one in play is tall, with its client and her place.
#pragma once
#include "engine/scene/component.h"

class ClientMission;
class LoadableImage;
class LoadablePicture;
class QzButton;
class StarRow;
class Text;

class MissionRow : public Component {
 public:
  Ref<Text> title;
  Ref<LoadablePicture> place, person;
  Ref<StarRow> stars;       // of the small form
  Ref<SceneObject> badges;  // of the tall form
  Ref<SceneObject> done;
  Ref<SceneObject> prizeCell;  // what can still be won
  Ref<LoadableImage> prize;
  Ref<QzButton> accept;

  void Show(const ClientMission& mission);
  COMPONENT(Component, title, place, person, stars, badges, done, prizeCell, prize, accept)
};

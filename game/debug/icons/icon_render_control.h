// IconRenderControl: a station that photographs things on clear ground, for pictures outside the game: its own icons come from
// the tailor. What it takes, and how, stands in content/art/render_icons.json: clothes by their kind, what stands in rooms by
// a type that ends with "_icon". The pictures go into the player's folder "capture".
#pragma once
#include <string>
#include <vector>

#include "engine/base/record.h"
#include "engine/base/task.h"

class SceneObject;

struct IconData {
  std::string id, type;
  RECORD(id, type)
};

struct IconCamera {  // how one looks at a type of things: from the side and from above, in degrees
  std::string type;
  float turn = 0, tilt = 0;
  float room = 1.1f;    // around it
  float shownTurn = 0;  // of the thing itself, and so of its light
  RECORD(type, turn, tilt, room, shownTurn)
};

struct IconRenderList {
  std::vector<IconData> target;
  std::vector<IconCamera> cameras;  // the first one serves for other types
  RECORD(target, cameras)
};

class IconRenderControl {
 public:
  static Task<int> ProcessIconRender();  // how many it has taken
  static const IconCamera& AdjustParameters(const IconRenderList& list, const std::string& itemType,
                                            SceneObject& target);

 private:
  static bool Capture(const std::string& name, const SceneObject& target, const IconCamera& camera);
};

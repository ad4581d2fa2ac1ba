// MapButtons: the round buttons beside the player's character at home, each the way into an event or an offer. They come with
// their doors (home_doors.h).
#pragma once
#include <string>

#include "engine/base/ref.h"
#include "engine/base/task.h"

class SceneObject;

struct MapButtons {
  // Something has changed: it comes, goes, or gets its dot. Ends when it has come.
  static Task<> Refresh(std::string name);
  // As above, but one that still has to come waits for a moment of its own.
  static void Update(std::string name);
  // Something else has taken its place: the button leaves, and comes anew.
  static Task<> Replace(std::string name);
  // A copy of something on the screen flies into the button, which is there then. Ends at once when it isn't due.
  static Task<> FlyInto(std::string name, Ref<SceneObject> from);
  static bool IsAwaited(std::string_view name);  // she has just met it, and its button will fly to its place
};

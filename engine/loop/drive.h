// Drive plays the game by a script, with real pointer events and waits (docs/driving.md tells its commands).
// The first command that fails prints its line and the reason, and the run ends with exit code 1; the end of
// the script quits the game in the ordinary way.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/task.h"
#include "engine/loop/frame.h"

class SceneObject;

namespace Drive {

void Start(const std::string& file);  // "-" reads standard input
bool End();                           // false, and says so, when the game ended before its script
// A script may take the focus away and give it back.
FrameNotices AddNotices(FrameNotices notices);

// A command of the game's own, such as `open` for its panels. What it throws ends the script.
using Command = std::function<Task<>(const std::vector<std::string>& words)>;
void AddCommand(const std::string& name, Command command);
// A picture of the screen. False when it can't be written; a run that doesn't draw passes it over.
Task<bool> TakePicture(std::string file);
bool IsTakingPicture();
// A finger there for a moment. The frame after it shows the result.
Task<> TapAt(Vector2 place);

// The visible object that a path means: "card/close", "row[2]/buy". Null when there is none.
SceneObject* FindVisible(const std::string& path);

}  // namespace Drive

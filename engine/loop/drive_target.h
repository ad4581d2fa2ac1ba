// What a drive script can see and touch: objects by their paths, the texts that they show, and whether a finger
// would reach them.
#pragma once
#include <string>

#include "engine/base/math.h"

class SceneObject;

namespace DriveTarget {
// The screen point of its centre. Throws, and names the reason, when a tap there would not reach it.
Vector2 TouchPlace(const SceneObject& object);
float Opacity(const SceneObject& object);                        // with all that it lies in
bool Shows(const SceneObject& object, const std::string& text);  // it, or a text below it, exactly
std::string ShownTexts(const SceneObject& object);
std::string WhyMissing(const std::string& path);
void PrintTree(const SceneObject* from);  // null: all that is visible
}  // namespace DriveTarget

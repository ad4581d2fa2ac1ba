// FlightPath: the arcs along which pictures fly over the screen. Ends and controls are places in the world.
#pragma once
#include "engine/base/enumeration.h"
#include "engine/motion/bezier_path.h"

class SceneObject;

// To the menu at the lower edge, to a button beside it, from the middle to an edge, and back.
ENUM(BezierPathMode, int, Wardrobe = 0, MapButton = 1, CenterToEdge = 2, EdgeToCenter = 3)

BezierPath FlightPath(BezierPathMode mode, Vector3 start, Vector3 end);
float Fly(SceneObject* object, BezierPathMode mode, Vector3 end);  // answers how many seconds it takes

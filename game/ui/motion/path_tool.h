// PathTool: curved ways for things that fly.
#pragma once
#include <vector>

#include "engine/base/math.h"

namespace PathTool {

Vector2 GetVerticalVectorFrom(Vector2 v);  // turned left by a quarter
Vector3 Bezier2(Vector3 start, Vector3 control, Vector3 end, float t);
Vector3 Bezier3(Vector3 start, Vector3 control1, Vector3 control2, Vector3 end, float t);

// Points from start to end, both included. The way bends by `offset` to its left, most
// near `ratio` of its length.
std::vector<Vector3> Bezier2Path(Vector3 start, Vector3 end, int pointCount, float ratio, float offset);
// The same, bent towards `dir`, whose length counts.
std::vector<Vector3> Bezier2PathWithDir(Vector3 dir, Vector3 start, Vector3 end, int pointCount, float ratio,
                                        float offset);

}  // namespace PathTool

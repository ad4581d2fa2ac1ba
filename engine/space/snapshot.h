// A picture of one object with all that is below it, alone on clear ground, whatever else stands in the scene. Always in
// full quality. Its edges are exact: hair and lace let through what one lays behind them.
#pragma once
#include <memory>

#include "engine/scene/camera_shot.h"

class RenderTarget;
class SceneObject;

// `toLight` as in Light::ToLight. The answer's `Content()` is a texture, its `Read()` a picture.
std::shared_ptr<const RenderTarget> DrawAlone(const SceneObject& object, const CameraShot& from, int width,
                                              int height, Vector3 toLight);
std::shared_ptr<const RenderTarget> DrawAlone(const SceneObject& object, const CameraShot& from, int width,
                                              int height);  // in the light of the scene

/*
 * Draws the scene for one camera. Running Visibles are kept in a list; DrawSpace walks it, leaves
 * out what the camera's layers or picture exclude, and lets the rest add themselves to one batch.
 * The target that was in use before is put back at the end.
 */
#include "engine/space/visible.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/light.h"
#include "engine/space/scene_pass.h"

REGISTER_TYPE(Visible)

static std::vector<Visible*>& Running() {
  static std::vector<Visible*> running;
  return running;
}

const std::vector<Visible*>& Visible::All() { return Running(); }
void Visible::OnEnabled() { Running().push_back(this); }
void Visible::OnDisabled() { std::erase(Running(), this); }

// A ball around it lies outside of the picture when it is behind one of its edges.
static bool IsInView(const Bounds& bounds, const Matrix4& view, const Matrix4& projection, float near,
                     float far) {
  if (bounds.isEmpty) return false;
  const Vector3 middle = view.Point(bounds.Middle());
  const float radius = bounds.Radius();
  // Depth first: a ball of radius 2 at z -3 reaches only to -1, short of a near plane at 0.1.
  if (middle.z + radius < near || middle.z - radius > far) return false;
  // An edge of the picture is where clip x or y is w or -w.
  for (const int axis : {0, 1}) {
    for (const float sign : {1.0f, -1.0f}) {
      const auto at = [&](int column) {
        return projection.m[column * 4 + 3] + sign * projection.m[column * 4 + axis];
      };
      const Vector3 inwards(at(0), at(1), at(2));
      // The edge's normal is not of unit length, so the radius is scaled by that length instead of
      // dividing the distance.
      if (Dot(inwards, middle) + at(3) < -radius * Length(inwards)) return false;
    }
  }
  return true;
}

void DrawSpace(const Camera& camera, const QualityValues& quality) {
  static MeshBatch batch;
  Camera::OnDrawing()(camera);
  const RenderTarget* before = camera.target ? Gpu::DrawInto(camera.target.get()) : nullptr;
  Gpu::DrawWithin(camera.pixelRect);
  if (camera.clear == CameraClear::Color) Gpu::Clear(camera.ground);
  const Matrix4 view = camera.ViewMatrix(), projection = camera.Projection();
  batch.Begin(view, projection, quality);
  batch.SetLight(Light::ToLight());
  batch.SetShadowDistance(Light::ShadowDistance());
  // AddTo must not switch a Visible on or off, as that changes the list during the walk.
  for (Visible* visible : Running()) {
    if (!(camera.visibleLayers >> visible->Owner()->layer & 1)) continue;
    if (!IsInView(visible->WorldBounds(), view, projection, camera.nearPlane, camera.farPlane)) continue;
    batch.SetLayer(visible->Owner()->layer);
    Guarded(visible->Type().name, [&] { visible->AddTo(batch); });
  }
  // The scene passes go to End as a callback and draw with this same batch.
  batch.End([&] { ScenePass::DrawAll(batch); });
  Gpu::DrawWithin({});
  if (camera.target) Gpu::DrawInto(before);
}

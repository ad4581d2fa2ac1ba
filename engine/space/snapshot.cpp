/*
 * Draws the enabled visible components of one object into a new target and then sets the earlier
 * target again, so it can be called amid other drawing.
 */
#include "engine/space/snapshot.h"

#include "engine/scene/scene_object.h"
#include "engine/space/light.h"
#include "engine/space/visible.h"

std::shared_ptr<const RenderTarget> DrawAlone(const SceneObject& object, const CameraShot& from, int width,
                                              int height, Vector3 toLight) {
  const QualityValues quality = FullQuality();
  const auto target = std::make_shared<RenderTarget>(width, height, TargetFormat{24, quality.samples});
  // Kept between calls and filled anew by Begin, so two pictures can't be drawn at the same time.
  static MeshBatch batch;
  const RenderTarget* before = Gpu::DrawInto(target.get());
  Gpu::Clear({0, 0, 0, 0});
  // The inverse of the camera's placement leads from the world into its view.
  batch.Begin(Matrix4::Placement(from.position, from.rotation, {1, 1, 1}).Inverse(),
              from.Projection(float(width) / float(height)), quality);
  batch.SetLight(toLight);
  for (Visible* visible : object.GetAllInChildren<Visible>())
    if (visible->IsEnabled()) visible->AddTo(batch);
  batch.End();
  Gpu::DrawInto(before);
  return target;
}

std::shared_ptr<const RenderTarget> DrawAlone(const SceneObject& object, const CameraShot& from, int width,
                                              int height) {
  return DrawAlone(object, from, width, height, Light::ToLight());
}

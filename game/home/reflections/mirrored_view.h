// MirroredView: what a camera would see in a mirror, drawn beside its own picture.
#pragma once
#include <memory>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Camera;
class Texture;

class MirroredView {
 public:
  MirroredView(int width, int height, std::uint32_t layers, Color ground);
  ~MirroredView();
  MirroredView(const MirroredView&) = delete;

  // The glass lies at `point` and faces along `normal`; what is nearer to it than `gap` is cut off.
  void Draw(const Camera& viewer, Vector3 point, Vector3 normal, float gap, float nearPlane) const;
  std::shared_ptr<const Texture> Picture() const;  // at the same places of the screen as what it reflects

 private:
  Ref<Camera> camera_;
};

// What shows such a view of the main camera, for as long as it is enabled.
class Reflecting : public Component {
 public:
  COMPONENT(Component)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  virtual void Reflect(
      const Camera& viewer) = 0;  // just before the viewer draws; it makes the view when there is none
  std::unique_ptr<MirroredView> view_;

 private:
  void OnDrawing(const Camera& camera);
};

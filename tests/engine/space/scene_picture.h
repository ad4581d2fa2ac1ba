// A test that draws plates into a picture of 100 x 100 and asks which colours it sees there.
#pragma once
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/device/window.h"
#include "engine/loop/frame.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"

// A plate of one metre that faces +z; one sees it from there only.
inline Model Plate() {
  Model model;
  for (const Vector2 corner : {Vector2{-1, -1}, {1, -1}, {1, 1}, {-1, 1}}) {
    ModelVertex vertex{.position = {corner.x / modelUnit / 2, corner.y / modelUnit / 2, 0},
                       .normal = {0, 0, 1},
                       .open = 255};
    vertex.weight[0] = 255;
    model.vertices.push_back(vertex);
  }
  model.indices = {0, 1, 2, 0, 2, 3};
  model.parts = {{.indexCount = 6, .surface = ModelSurface::Skin}};
  return model;
}

class ScenePicture : public testing::Test {
 protected:
  ScenePicture() {
    Window::Open(WindowMode::Offscreen, 100, 100, "test");
    Gpu::Start();
  }
  ~ScenePicture() override {
    EndAllFrames();
    Gpu::Stop();
    Window::Close();
  }
  static ModelRenderer* Put(Vector3 place, Color color, std::shared_ptr<const MaterialShader> shader = {}) {
    const Ref<SceneObject> object = SceneObject::Create("plate");
    object->SetPosition(place);
    auto* plate = object->Add<ModelRenderer>();
    const Model model = Plate();
    auto material = std::make_shared<MeshMaterial>(model.parts[0]);
    material->color = color;
    material->shader = std::move(shader);
    plate->Show(std::make_shared<Mesh>(model), {material});
    return plate;
  }
  static Camera* Look(Vector3 from, float turn) {
    const Ref<SceneObject> eye = SceneObject::Create("eye");
    eye->SetPosition(from);
    eye->SetRotation(Quaternion::Euler({0, turn, 0}));
    auto* camera = eye->Add<Camera>();
    camera->clear = CameraClear::Color;
    camera->target = std::make_shared<RenderTarget>(100, 100, TargetFormat{24, 0});
    return camera;
  }
  // 'r', 'g', 'b', by what there is most of, or '.' where nothing is. From the lower left, 0 to 100.
  static char Seen(const Picture& picture, int x, int y) {
    const std::uint8_t* pixel = picture.At(x, 99 - y);
    return pixel[3] < 128 ? '.' : "rgb"[std::max_element(pixel, pixel + 3) - pixel];
  }
};

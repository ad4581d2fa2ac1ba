/*
 * Checks where a skinned mesh ends up once bones, shape weights and replaced bones have acted on
 * it. Nearly all of it follows one corner, vertex 2 of a small flag, through PosedPlaces, which
 * answers in world space. The flag hangs on a single bone, so each expected place can be worked
 * out by hand. Meshes are shared between renderers, and several checks make sure that a change
 * through one renderer leaves the shared mesh alone. The last test loads a model that doesn't
 * exist and counts the warnings.
 */
#include "engine/space/model_renderer.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/loop/frame.h"
#include "engine/motion/animator.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"

// Two triangles on a bone that stands a metre above the floor.
static Model Flag() {
  Model model;
  model.bones = {{"Pole", -1, {0, 1 / modelUnit, 0}}};
  for (const Vector2 corner : {Vector2{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
    ModelVertex vertex{.position = {corner.x / modelUnit, (1 + corner.y) / modelUnit, 0},
                       .normal = {0, 0, 1}};
    // The whole weight lies on the first bone, so the corner follows that bone rigidly.
    vertex.weight[0] = 255;
    model.vertices.push_back(vertex);
  }
  model.indices = {0, 1, 2, 0, 2, 3};
  model.parts = {{.name = "cloth", .indexCount = 6}};
  return model;
}

TEST(ModelRenderer, ItsOwnMeshCanBeReadPosedAndRewritten) {
  const Model model = Flag();
  const auto mesh = std::make_shared<const Mesh>(model);
  const Ref<SceneObject> object = SceneObject::Create("flag");
  object->SetPosition({0, 0, 5});
  const Ref<Rig> rig = object->Add<Rig>();
  rig->Build(Skeleton(model.bones));
  ModelRenderer* renderer = object->Add<ModelRenderer>();
  renderer->Show(mesh, {});
  renderer->rig = rig;
  const auto expectNear = [](Vector3 a, Vector3 b) { EXPECT_LT(Length(a - b), 1e-4f) << a.x << " " << a.y; };
  // Corner 2 is built at x = 1, y = 1 + 1; x changes its sign on the way from model to scene, and
  // the object adds z = 5.
  expectNear(renderer->PosedPlaces()[2], {-1, 2, 5});
  rig->Bone("Pole")->SetLocalRotation(Quaternion::Euler({0, 0, 180}));
  RunFrame(0.02);  // poses are worked out once a frame
  // From the bone at (0, 1) the corner lay at (-1, 1); half a turn makes that (1, -1), which is
  // (1, 0) in the world.
  expectNear(renderer->PosedPlaces()[2], {1, 0, 5});

  Mesh* own = renderer->OwnMesh();
  ASSERT_NE(own, mesh.get());
  EXPECT_EQ(renderer->OwnMesh(), own) << "one copy is enough";
  std::vector<MeshVertex> vertices(own->Vertices().begin(), own->Vertices().end());
  vertices[2].position.y = 4;
  own->SetVertices(vertices);
  // At height 4 the corner is 3 above the bone, and the half turn puts it 3 below: 1 - 3 = -2.
  expectNear(renderer->PosedPlaces()[2], {1, -2, 5});
  own->SetTriangles(0, std::vector<std::uint32_t>{0, 2, 3});
  EXPECT_EQ(own->Triangles(0).size(), 3u);
  EXPECT_EQ(mesh->Triangles(0).size(), 6u);
  // Four vertices allow the indices 0 to 3, so 4 is refused.
  EXPECT_THROW(own->SetTriangles(0, std::vector<std::uint32_t>{0, 2, 4}), std::invalid_argument);
  EndAllFrames();
}

class ShownFlag : public testing::Test {
 protected:
  explicit ShownFlag(Model model = Flag()) {
    // A shape has one offset per vertex; this one lifts only corner 2, by a metre at full weight.
    model.shapes = {{"wave", {{}, {}, {{0, 1 / modelUnit, 0}}, {}}}};
    mesh = std::make_shared<const Mesh>(model);
    object->Add<Rig>()->Build(Skeleton(model.bones));
    flag = object->Add<ModelRenderer>();
    flag->Show(mesh, {});
    flag->rig = object->Get<Rig>();
  }
  // Runs before the members are released, so the object is still held while the frames end.
  ~ShownFlag() override { EndAllFrames(); }
  void ExpectTip(Vector3 place) const {
    const Vector3 tip = flag->PosedPlaces()[2];
    EXPECT_LT(Length(tip - place), 1e-4f) << tip.x << " " << tip.y << " " << tip.z;
  }
  std::shared_ptr<const Mesh> mesh;
  Ref<SceneObject> object = SceneObject::Create("flag");
  ModelRenderer* flag = nullptr;
};

TEST_F(ShownFlag, AnimationsMoveItsShapes) {
  auto* animator = object->Add<Animator>();
  animator->SetController(AnimatorController::Parse("t", R"(
    <Animations default="wave"><Clip name="wave" length="1">
      <Track field="ModelRenderer.shape.wave" curve="0:0:100:100, 1:100:100:100"/>
      <Track field="ModelRenderer.shape.unknown" curve="0:1, 1:1"/>
    </Clip></Animations>)"));
  animator->Play("wave");
  // The curve rises evenly from 0 to 100 within a second, so 0.25 s gives a weight of 25 and lifts
  // the tip from 2 to 2.25. The track of an unknown shape has no effect.
  animator->Advance(0.25f);
  ExpectTip({-1, 2.25f, 0});
  flag->SetShapeWeight("wave", 130);
  EXPECT_EQ(flag->ShapeWeight(0), 100);
  // There is no shape 7; the call must pass without harm.
  flag->SetShapeWeight(7, 20);
  EXPECT_EQ(mesh->ShapeWeight(0), 0) << "others who show the same mesh keep theirs";
}

TEST_F(ShownFlag, OtherBonesTakeThePlaceOfItsOwn) {
  const Ref<SceneObject> hand = SceneObject::Create("hand");
  hand->SetPosition({3, 0, 1});
  flag->ReplaceBones([&](const std::string& name) { return name == "Pole" ? hand.Get() : nullptr; });
  // The tip keeps its offset of (-1, 1, 0) from the bone, now added to the hand at (3, 0, 1).
  ExpectTip({2, 1, 1});
  ASSERT_EQ(flag->Bones(), std::vector{hand.Get()});
  // Null for a name keeps the bone in use, here the hand.
  flag->ReplaceBones([](const std::string&) -> SceneObject* { return nullptr; });
  ExpectTip({2, 1, 1});
  hand->Destroy();
  RunFrame(0.02);
  // Once the hand is gone the flag goes back to the Pole of its own rig.
  ExpectTip({-1, 2, 0});
}

TEST(ModelRenderer, OneThatIsMissingIsToldOnceAndLeftOut) {
  std::vector<std::string> told;
  const int listener = EngineLog::Subscribe(
      [](const LogMessage& message, void* all) {
        if (message.kind <= LogKind::Warning)
          static_cast<std::vector<std::string>*>(all)->push_back(message.text);
      },
      &told);
  const Ref<Template> text = Template::Parse("t", R"(<Object name="scene">
    <Object name="one"><component type="ModelRenderer" model="models/nowhere"/></Object>
    <Object name="other"><component type="ModelRenderer" model="models/nowhere"/></Object></Object>)");
  const Ref<SceneObject> scene = Instantiate(text->Roots().front().Get(), nullptr);
  for (int i = 0; i < 5; ++i) RunFrame(0.02);
  // The listener writes into a local vector, so it has to go before an ASSERT can leave the test.
  EngineLog::Unsubscribe(listener);
  ASSERT_EQ(told.size(), 1u);
  EXPECT_TRUE(told[0].contains("models/nowhere")) << told[0];
  EXPECT_TRUE(scene->Find("other")->Get<ModelRenderer>()->WorldBounds().isEmpty);
  EndAllFrames();
}

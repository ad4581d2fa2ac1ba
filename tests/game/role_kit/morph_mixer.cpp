// Bones that a morph corrects after her animator has moved her.
#include "game/role_kit/morph_mixer.h"

#include "engine/scene/scene_object.h"
#include "tests/game/whole_game.h"

// One entry serves both modes: overriding sets the height to 5, adding puts 1 on top of what is
// there. So an arm at 2 comes to 3.
static MorphMixTransformInfo Raised(std::string path, MorphMixMode mode) {
  return {std::move(path), mode, {{MorphMixValueType::Position, {0, 5, 0}, {0, 1, 0}}}};
}

TEST_F(WholeGame, EachMixBeginsAnew) {
  const Ref<SceneObject> figure = SceneObject::Create("figure");
  const Ref<SceneObject> arm = SceneObject::Create("arm", figure.Get()),
                         leg = SceneObject::Create("leg", figure.Get());
  arm->SetLocalPosition({0, 2, 0});
  MorphMixer* mixer = figure->Add<MorphMixer>();
  const auto heights = [&] { return std::pair(arm->LocalPosition().y, leg->LocalPosition().y); };

  mixer->SwitchMorph({Raised("arm", MorphMixMode::Additive), Raised("tail", MorphMixMode::Additive),
                      Raised("leg", MorphMixMode::Override)});
  Frames(1);
  EXPECT_EQ(heights(), std::pair(3.f, 5.f)) << "what isn't there is left out";
  arm->SetLocalPosition({0, 7, 0});  // as her animator would
  leg->SetLocalPosition({0, 7, 0});
  Frames(1);
  // The addition is made afresh on the animator's 7, giving 8 and not piling up.
  EXPECT_EQ(heights(), std::pair(8.f, 7.f)) << "it overrides only once";

  mixer->SwitchMorph({});
  Frames(1);
  // An empty list returns both bones to where they stood before the first mix, not to the
  // animator's 7.
  EXPECT_EQ(heights(), std::pair(2.f, 0.f));
}

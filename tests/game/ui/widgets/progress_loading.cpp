/*
 * One ring over an element sums up several loads by weight. It appears when progress comes in,
 * fills with the weighted sum and goes when the last load has succeeded. A failed load keeps it in
 * sight until another one succeeds. The tests drive two progress objects by hand, so no real
 * loading is needed.
 */
#include "game/ui/widgets/progress_loading.h"

#include "engine/ui/image.h"
#include "game/ui/panels/ui_inspector.h"
#include "tests/game/whole_game.h"

namespace {

struct ProgressLoadingTest : WholeGame {
  const Ref<SceneObject> icon = SceneObject::Create("icon", Panels().UIRoot()->Owner());
  const Ref<AssetProgress> picture = MakeRef<AssetProgress>(), material = MakeRef<AssetProgress>();
};

TEST_F(ProgressLoadingTest, FillsByWeightAndGoesWithTheLast) {
  const Ref<ProgressLoading> ring = ProgressUtil::InitProgressLoading(icon.Get());
  ASSERT_TRUE(ring);
  EXPECT_FALSE(ring->Owner()->IsActiveSelf());
  ring->AddProgress(picture, 0.95f);
  ring->AddProgress(material, 0.05f);
  picture->Update(0.8f);
  material->Update(0.2f);
  EXPECT_TRUE(ring->Owner()->IsActiveSelf());
  // 0.95 * 0.8 + 0.05 * 0.2 = 0.76 + 0.01 = 0.77.
  EXPECT_NEAR(ring->indicator->amount, 0.77f, 0.011f);
  picture->Complete(true);
  EXPECT_TRUE(ring->Owner()->IsActiveSelf());
  material->Complete(true);
  EXPECT_FALSE(ring->Owner()->IsActiveSelf());
  EXPECT_EQ(ProgressUtil::InitProgressLoading(icon.Get()), ring) << "an element has one ring";
}

TEST_F(ProgressLoadingTest, AFailureStaysUntilTheNextSuccess) {
  const Ref<ProgressLoading> ring = ProgressUtil::InitProgressLoading(icon.Get(), picture);
  picture->Complete(false);
  // Taking the failed load out of the ring does not hide it; that needs the success of material
  // further down.
  ring->RemoveProgress(picture, true);
  EXPECT_TRUE(ring->Owner()->IsActiveSelf());
  ring->AddProgress(material, 1);
  material->Complete(true);
  ring->RemoveProgress(material, true);
  EXPECT_FALSE(ring->Owner()->IsActiveSelf());
}

}  // namespace

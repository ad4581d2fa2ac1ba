/*
 * Plays a small emitter frame by frame and counts what its two events report. Three particles
 * start together, stand still and live for half a second, so a run is over well within eight
 * frames of 0.1 seconds.
 */
#include "engine/ui/particle_emitter.h"

#include <gtest/gtest.h>

#include "engine/loop/frame.h"
#include "engine/scene/scene_object.h"

class ParticleEmitterTest : public testing::Test {
 protected:
  ParticleEmitterTest() {
    emitter->count = 3;
    emitter->interval = 0;
    emitter->lifetime = {0.5f, 0.5f};
    emitter->startSpeed = {0, 0};
    emitter->onEachFinished.Add([this] { ++each; });
    emitter->onLastFinished.Add([this] { ++last; });
    RunFrame(0.1);
  }
  ~ParticleEmitterTest() override { EndAllFrames(); }

  Ref<SceneObject> object = SceneObject::Create("emitter");
  Ref<ParticleEmitter> emitter = object->Add<ParticleEmitter>();
  int each = 0, last = 0;
};

TEST_F(ParticleEmitterTest, AlwaysTellsWhenTheLastOneHasFinished) {
  emitter->Play();
  for (int i = 0; i < 8; ++i) RunFrame(0.1);
  EXPECT_EQ(each, 3);
  EXPECT_EQ(last, 1);
  emitter->Play();
  RunFrame(0.1);
  // Destroyed in the middle of a run, the emitter must still report its three particles and the
  // end, or whoever waits would wait forever.
  object->Destroy();  // reward flights wait for it
  RunFrame(0.1);
  EXPECT_EQ(each, 6);
  EXPECT_EQ(last, 2);
}

TEST_F(ParticleEmitterTest, MayPlayAnewWhenItHasFinished) {
  emitter->onLastFinished.Add([this] {
    // The fixture's handler was added first and has already counted this end, so the third run is
    // the last.
    if (last < 3) emitter->Play();
  });
  emitter->Play();
  for (int i = 0; i < 30; ++i) RunFrame(0.1);
  EXPECT_EQ(last, 3);
  EXPECT_EQ(each, 9);
}

TEST_F(ParticleEmitterTest, LeavesItsParticlesInTheSpaceTheyMoveWith) {
  const Ref<SceneObject> room = SceneObject::Create("room");
  room->SetLocalPosition({10, 0, 0});
  emitter->space = room;
  emitter->Play();
  RunFrame(0.1);
  object->SetPosition({100, 0, 0});
  RunFrame(0.1);
  // Born at 0 in the world, they are at 0 - 10 = -10 in the room. Moving the emitter to 100 must
  // not take them along.
  EXPECT_EQ(emitter->Positions(), std::vector<Vector2>(3, {-10, 0}));
}

// BubbleSpawner: soap bubbles float across the screen, from one side to the other, and burst under a finger. For each that has
// burst others come, so that whoever is quick has more of them.
#pragma once
#include <vector>

#include "engine/ui/pointer_event.h"

class BubbleUIItem : public Component {  // a bubble
 public:
  Ref<SceneObject> scaleRoot, explodeEffect;
  float explodeDuration = 0.5f;

  bool isFlying = false, isBursting = false;
  void Fly(Vector2 place, Vector2 way, float scale);  // way: in a second
  void Explode();
  bool Move(float seconds, float edge);  // false: it has gone, burst or beyond the other edge
  bool IsHit(Vector2 point) const;       // on the screen
  COMPONENT(Component, scaleRoot, explodeEffect, explodeDuration)

 private:
  Vector2 way_;
  float burstFor_ = 0;
};

class BubbleSpawner : public Component, public PointerDownHandler {
 public:
  Ref<BubbleUIItem> bubble;  // the original
  int cycleSpawnCount = 3, cycleSpawnMaxCount = 6;
  Vector2 cycleSpawnIntervalRange{2, 3};  // seconds
  int explodeSpawnCount = 2;
  Vector2 bubbleScaleRange{0.8f, 1.9f}, bubbleSpeedRange{50, 200};
  Vector2 bubbleHeightRange{1 / 3.0f, 1};  // parts of the field's height
  float bubbleSize = 140;                  // so far outside they begin

  void StartSpawn();
  void EndSpawn();  // all burst, and no other comes
  bool IsOver() const { return !isSpawning_ && flying_ == 0; }
  int PokedCount() const { return poked_; }
  BubbleUIItem* AnyBubble() const;  // null: there is none

  void OnPointerDown(PointerEvent& event) override;
  COMPONENT(Component, bubble, cycleSpawnCount, cycleSpawnMaxCount, cycleSpawnIntervalRange,
            explodeSpawnCount, bubbleScaleRange, bubbleSpeedRange, bubbleHeightRange, bubbleSize)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void Spawn(int count, int most);
  void SpawnAt(Vector2 place);
  Routine Answer(int count);

  std::vector<Ref<BubbleUIItem>> bubbles_;  // those that have gone wait in it for their next turn
  bool isSpawning_ = false;
  int flying_ = 0, poked_ = 0, mostAfterBurst_ = 0;
  float untilNext_ = 0;
};

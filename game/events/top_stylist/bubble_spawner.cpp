/*
 * Runs a pool of bubbles that cross a field, all moved from the spawner's one OnUpdate. StartSpawn
 * opens the flow: batches come at random intervals, and a bubble that leaves is replaced, by
 * several if it burst and by one if it drifted out. EndSpawn bursts what is left and stops
 * replacements. flying_ counts a bubble from SpawnAt until Move returns false, so one that is
 * still bursting holds its place under the limits, and IsOver waits for it.
 */
#include "game/events/top_stylist/bubble_spawner.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"

REGISTER_TYPE(BubbleUIItem)
REGISTER_TYPE(BubbleSpawner)

static float Between(Vector2 range) { return GameRandom().Range(range.x, range.y); }

// ---- a bubble

void BubbleUIItem::Fly(Vector2 place, Vector2 way, float scale) {
  way_ = way;
  // Bubbles are reused, so what the last flight and burst left behind is reset here.
  burstFor_ = 0;
  isFlying = true;
  isBursting = false;
  Owner()->SetActive(true);
  Owner()->Rect()->anchoredPosition = Vector3(place.x, place.y, 0);
  Owner()->SetLocalScale({scale, scale, 1});
  scaleRoot->SetActive(true);
  explodeEffect->SetActive(false);
}

// Drops stay for a moment where it was.
void BubbleUIItem::Explode() {
  // A second burst of the same bubble changes nothing, so its drops don't start again.
  if (std::exchange(isBursting, true)) return;
  scaleRoot->SetActive(false);
  explodeEffect->SetActive(true);
  explodeEffect->SetLocalScale({0.7f, 0.7f, 1});
  Tween::Scale(explodeEffect.Get(), 1.15f, explodeDuration).Easing(Ease::CubicOut);
  explodeEffect->GetOrAdd<CanvasGroup>()->alpha = 1;
  Tween::Fade(explodeEffect.Get(), 0, explodeDuration).Easing(Ease::CubicIn);
}

bool BubbleUIItem::Move(float seconds, float edge) {
  auto& place = Owner()->Rect()->anchoredPosition;
  place.x += way_.x * seconds;
  place.y += way_.y * seconds;
  if (isBursting) burstFor_ += seconds;
  // Only the edge ahead counts, as a bubble starts outside the field. With a width of 1000 and a
  // bubbleSize of 140 it starts at -640, flies right, and is gone beyond 640.
  const bool isOutside = way_.x >= 0 ? place.x > edge : place.x < -edge;
  if (burstFor_ < explodeDuration && !isOutside) return true;
  isFlying = false;
  Owner()->SetActive(false);
  return false;
}

bool BubbleUIItem::IsHit(Vector2 point) const {
  constexpr float easier = 1.15f;  // a finger is wide
  const Rect box = Owner()->Rect()->WorldBounds();
  const Vector2 apart = point - Vector2(box.Center());
  return std::hypot(apart.x, apart.y) <= box.width / 2 * easier;
}

// ---- the field

void BubbleSpawner::OnCreated() { bubble->Owner()->SetActive(false); }

void BubbleSpawner::StartSpawn() {
  mostAfterBurst_ = GeneralDataMgr::GetInt("TopStylist_MaxBubbleNumber");
  isSpawning_ = true;
  // The first batch comes with the next update, without an interval before it.
  untilNext_ = 0;
}

void BubbleSpawner::EndSpawn() {
  if (!std::exchange(isSpawning_, false)) return;
  for (const Ref<BubbleUIItem>& each : bubbles_)
    if (each->isFlying) each->Explode();
  // Explode leaves flying_ as it is, so this is still the number in the air; with 0, Answer plays
  // nothing.
  StartRoutine(Answer(flying_));
}

BubbleUIItem* BubbleSpawner::AnyBubble() const {
  std::vector<BubbleUIItem*> flying;
  for (const Ref<BubbleUIItem>& each : bubbles_)
    if (each->isFlying && !each->isBursting) flying.push_back(each.Get());
  return flying.empty() ? nullptr : flying[std::size_t(GameRandom().Range(0, int(flying.size())))];
}

void BubbleSpawner::Spawn(int count, int most) {
  const Vector2 size{Owner()->Rect()->Width(), Owner()->Rect()->Height()};
  // A count of 3 with a limit of 6 and 5 flying gives 1; at or above the limit it gives none.
  for (int i = std::min(count, most - flying_); i > 0; --i) {
    const float side = GameRandom().Range(0, 2) == 0 ? -1 : 1;
    // Heights count from the middle: a share of 1/3 lies a sixth of the height below it, a share
    // of 1 at the top.
    SpawnAt({side * (size.x / 2 + bubbleSize), (Between(bubbleHeightRange) - 0.5f) * size.y});
  }
}

// It crosses to the far side, at whatever height.
void BubbleSpawner::SpawnAt(Vector2 place) {
  auto resting =
      std::ranges::find_if(bubbles_, [](const Ref<BubbleUIItem>& each) { return !each->isFlying; });
  // insert gives the place of the new bubble, which stays valid when the vector has grown.
  if (resting == bubbles_.end()) resting = bubbles_.insert(resting, Instantiate(bubble.Get(), Owner()));
  const Vector2 size{Owner()->Rect()->Width(), Owner()->Rect()->Height()};
  const float scale = Between(bubbleScaleRange);
  const Vector2 aim{place.x <= 0 ? size.x / 2 : -size.x / 2, GameRandom().Range(-size.y / 2, size.y / 2)};
  // Dividing by its length leaves only the direction, so that the speed doesn't depend on how far
  // the aim is.
  const Vector2 way = aim - place;
  (*resting)->Fly(place, way * (Between(bubbleSpeedRange) / std::hypot(way.x, way.y)), scale);
  ++flying_;
}

void BubbleSpawner::OnUpdate() {
  const float seconds = FrameClock::Current().delta, edge = Owner()->Rect()->Width() / 2 + bubbleSize;
  for (std::size_t i = 0; i < bubbles_.size(); ++i) {  // others may come meanwhile
    // An index and a copied Ref, since SpawnAt below may grow the vector and move its elements.
    const Ref<BubbleUIItem> each = bubbles_[i];
    if (!each->isFlying || each->Move(seconds, edge)) continue;
    // It is counted out before others are asked for, so that its own place is free for them.
    --flying_;
    if (!isSpawning_) continue;
    if (each->isBursting)
      Spawn(explodeSpawnCount, mostAfterBurst_);
    else
      SpawnAt(Vector2(each->Owner()->Rect()->anchoredPosition));
  }
  if (!isSpawning_ || (untilNext_ -= seconds) > 0) return;
  Spawn(cycleSpawnCount, cycleSpawnMaxCount);
  untilNext_ = Between(cycleSpawnIntervalRange);
}

void BubbleSpawner::OnPointerDown(PointerEvent& event) {
  int hit = 0;
  for (const Ref<BubbleUIItem>& each : bubbles_) {
    if (!each->isFlying || !each->IsHit(event.position)) continue;
    each->Explode();
    ++hit;
  }
  poked_ += hit;
  // One answer for the whole touch, however many bubbles lay under it.
  if (hit > 0) StartRoutine(Answer(hit));
}

// One plop for one, two for more.
Routine BubbleSpawner::Answer(int count) {
  constexpr float apart = 0.2f;
  for (int i = std::min(count, 2); i > 0; --i) {
    UISound::PlaySfx("audio/sfx/soap_bubble");
    GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
    co_await Seconds(apart);
  }
}

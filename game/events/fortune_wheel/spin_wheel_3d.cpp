/*
 * Moves a wheel to a drawn field, with a springy needle and blur at speed. Turn only sets the path
 * and restarts the clock; OnFixedUpdate then moves angle_ along Ease until time_ reaches seconds_,
 * which ends the wait in Turn. The angle is kept, so the next turn starts where this one rests.
 */
#include "game/events/fortune_wheel/spin_wheel_3d.h"

#include <algorithm>
#include <cmath>

#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/events/fortune_wheel/fortune_wheel_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/services/vibration_module.h"

REGISTER_TYPE(FortuneWheelRewardItem)
REGISTER_TYPE(SpinWheel3D)

static constexpr float step = 0.02f;  // seconds between two calls
static constexpr float field = 360.f / FortuneWheelTables::FIELDS;
static constexpr float aside = 8;  // degrees beside the middle of a field, or a pin would hold the needle

// A short run-up, then ever slower.
static float Ease(float x) {
  // Both parts meet at x = 0.07 with equal height, about 0.083, and equal speed, so there is no
  // jerk. Half the time brings about 0.79 of the way.
  constexpr float up = 0.07f, power = 2.4f, speed = power / (1 - up), whole = 1 + up * speed / 2;
  if (x < up) return speed * x * x / up / 2 / whole;
  return (whole - std::pow(1 - (x - up) / (1 - up), power)) / whole;
}

void SpinWheel3D::OnCreated() {
  const WheelFields rows = FortuneWheelTables::Find(group);
  for (int i = 0; i < int(rows.size()); ++i) {
    FortuneWheelRewardItem* const place = Field(i);
    // Row i belongs to the i-th field below _wheelRect; with fewer fields than rows the filling
    // stops.
    if (!place) return;
    const RewardConfig& reward = rows[std::size_t(i)]->reward;
    LoadIcon(*place->_icon, GameEntry::GetModule<GamePropManager>().GetItemConfig(reward.rewardId));
    place->_count->SetText(NumberText(reward.count));
  }
}

FortuneWheelRewardItem* SpinWheel3D::Field(int index) const {
  const std::vector<FortuneWheelRewardItem*> fields =
      _wheelRect->GetAllInChildren<FortuneWheelRewardItem>(true);
  return index < int(fields.size()) ? fields[std::size_t(index)] : nullptr;
}

Task<> SpinWheel3D::Turn(int drawn, float seconds) {
  const Ref<SpinWheel3D> self = this;
  from_ = angle_;
  const float goal =
      -field * float(drawn) + GameRandom().Range(-aside, aside);  // fields stand against the clock
  const float left = std::fmod(goal - from_, 360.f);
  // The way must be negative, and seconds must be whole or the extra rounds end beside the field.
  // With 8 fields, from 0 to field 2 with 3 degrees aside, the goal is -87, and 4 seconds make -87
  // - 1080 = -1167.
  way_ = (left > 0 ? left - 360 : left) - 360 * (seconds - 1);
  time_ = lastKnock_ = 0;
  seconds_ = seconds;
  co_await Until([self] { return !self || !self->IsTurning(); });
}

int SpinWheel3D::FieldAtNeedle() const {
  const int passed = int(std::lround(-angle_ / field)) % FortuneWheelTables::FIELDS;
  // A negative remainder is lifted into range: with 8 fields, -1 becomes 7.
  return (passed + FortuneWheelTables::FIELDS) % FortuneWheelTables::FIELDS;
}

void SpinWheel3D::OnFixedUpdate() {
  const float before = angle_;
  if (IsTurning()) {
    // The cap lets the last call end exactly on the goal.
    time_ = std::min(time_ + step, seconds_);
    angle_ = from_ + way_ * Ease(time_ / seconds_);
  }
  const float speed = (before - angle_) / step;
  BendNeedle(speed);
  _wheelRect->SetLocalRotation(Quaternion::Euler({0, 0, angle_}));
  _needleRect->SetLocalRotation(Quaternion::Euler({0, 0, bend_}));
  constexpr float clear = 260, blurred = 420, strongest = 0.93f;  // degrees a second
  // Blur starts above 260 degrees a second; 470 gives 0.5.
  const float blur = std::clamp((speed - clear) / blurred, 0.f, strongest);
  _blurImage->Owner()->SetActive(blur > 0);
  _blurImage->color.a = blur;
}

// A damped spring: nine swings a second, of which three are seen.
void SpinWheel3D::BendNeedle(float speed) {
  constexpr float pace = 2 * float(M_PI) * 9, damping = 0.32f;
  constexpr int parts = 4;
  for (int i = 0; i < parts; ++i) {
    // The speed changes first and the bend follows with the new value, in four short parts because
    // the spring is stiff.
    swing_ -= (pace * pace * bend_ + 2 * damping * pace * swing_) * step / parts;
    bend_ += swing_ * step / parts;
  }
  constexpr float reach = 6.5f, push = 5;  // degrees past the top at which a pin slips off
  // Pins stand midway between fields. With 8 fields, an angle of -24 is 1.5 past a pin and bends
  // the needle to at least 7.5.
  float past = std::fmod(-angle_ - field / 2, field);
  if (past < 0) past += field;
  if (past < reach && past * push > bend_) {
    bend_ = past * push;
    swing_ = speed * 3;
    if (IsTurning()) Knock();
  }
  bend_ = std::clamp(bend_, -14.f, 38.f);
}

void SpinWheel3D::Knock() {
  constexpr float shortest = 0.1f;  // a hand feels no more than ten in a second
  // Turn resets lastKnock_ together with time_; an old value would mute the next turn's knocks.
  if (time_ - lastKnock_ < shortest) return;
  lastKnock_ = time_;
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::Selection);
}

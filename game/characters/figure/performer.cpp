/*
 * Keeps one movement running and fades it into the next. Play starts a wish at once or lets it
 * wait for the fade in progress. Step moves the clocks on, Look turns them into posture_, and only
 * then is the distance travelled read from it. Pose lays breath on a copy, so it never gets into
 * the next fade.
 */
#include "game/characters/figure/performer.h"

#include <algorithm>

Performer::Performer(const Movements& movements, std::string_view person)
    : movements_(movements), person_(person), way_(movements.WayOf(person)) {
  clock_ = float(person.size()) * 7;  // two women don't breathe as one
}

bool Performer::Play(std::string_view name, float fade, float start) {
  const Wish wish{Find(name), fade, start};
  if (!wish.movement) return false;
  // Three movements can't be mixed: her hands would jump.
  if (faded_ < 1 && fade > 0)
    next_ = wish;
  else
    Begin(wish);
  return true;
}

void Performer::Begin(const Wish& wish) {
  const bool isFirst = !movement_;
  if (!isFirst) before_ = posture_;
  movement_ = wish.movement;
  time_ = wish.start;
  fade_ = wish.fade;
  faded_ = isFirst || fade_ <= 0 ? 1 : 0;
  next_ = {};
  Look();
}

void Performer::Step(float seconds, const Stature& stature) {
  if (!movement_) return;
  // A longer stride slows the walk as much as it lengthens it: with 1.25, a second counts as .8
  // and gone_ grows by 1.25, so her speed stays.
  time_ += movement_->go != 0 ? seconds / stature.stride : seconds;
  clock_ += seconds;
  if (faded_ < 1) faded_ = std::min(1.f, faded_ + seconds / fade_);
  Look();
  gone_ = travel_.Step(posture_) * stature.stride;
  if (faded_ < 1) return;
  if (hasBag_ != stature.hasBag) {  // her hands change what they do, and so fade
    hasBag_ = stature.hasBag;
    // The same movement fades into itself where it is; a wish that waits brings the change along
    // with its own fade.
    if (!next_.movement) next_ = {movement_, .4f, time_};
  }
  if (next_.movement) Begin(Wish(next_));
}

void Performer::Look() {
  posture_ = PostureAt(*movement_, way_, time_, hasBag_);
  if (faded_ < 1) posture_ = Fade(before_, posture_, faded_);
}

FigurePose Performer::Pose(const Stature& stature) const {
  if (!movement_) return {};
  Posture breathing = posture_;
  for (const std::size_t side : {0, 1}) {
    breathing.value[(side ? StepR : StepL) + 1] *= stature.stride;
    breathing.stride[side] *= stature.stride;
  }
  Breathe(breathing, way_, clock_);
  return Stand(breathing, stature, faded_ < 1 ? &before_ : nullptr, faded_);
}

float Performer::Gaze() const {
  if (!movement_ || faded_ < 1) return 0;
  constexpr float ahead = 0.3f, share = 0.0011f, most = 0.015f;  // seconds; of the picture for a degree
  const Posture soon = PostureAt(*movement_, way_, time_ + ahead, hasBag_);
  return std::clamp((soon.value[LookSide] - posture_.value[LookSide]) * share, -most, most);
}

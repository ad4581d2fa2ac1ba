/*
 * Fades and grows a card in, from a tapped row if one was given, and fades it out again. The
 * analytics place lives from Show to Hide.
 */
#include "game/missions/list/activity_card.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"

REGISTER_TYPE(ActivityCard)

void ActivityCard::GrowFrom(const SceneObject* row) {
  if (row) origin_ = row->Position();
}

void ActivityCard::Show() {
  constexpr float seconds = 0.28f;
  isHiding_ = false;
  place_.emplace([this] { return Place(); });
  // A fade from Hide may still be running, and its end switches the card off. Finishing it first
  // lets the card be switched on afterwards and stay on.
  Tween::FinishAll(Owner());
  Owner()->SetActive(true);
  if (CanvasGroup* group = Owner()->Get<CanvasGroup>()) group->alpha = 0;
  Tween::Fade(Owner(), 1, seconds / 2);
  // The resting place is read before the card is moved to the row, as the movement has to end
  // there.
  const Vector3 place = Owner()->LocalPosition();
  if (origin_) Owner()->SetPosition(*std::exchange(origin_, std::nullopt));
  Owner()->SetLocalScale({0.92f, 0.92f, 1});
  Tween::Scale(Owner(), 1, seconds).Easing(Ease::BackOut);
  Tween::MoveLocal(Owner(), place, seconds).Easing(Ease::CubicOut);
}

void ActivityCard::Hide() {
  isHiding_ = true;
  place_.reset();
  Tween::Fade(Owner(), 0, 0.18f).OnDone([this] { Owner()->SetActive(false); });
}

/*
 * Shows a short text over an object and removes it again. Create() starts a timer of 2.5 seconds
 * that calls Hide(); a caller may hide it earlier.
 */
#include "game/avatar/avatar_selection_text_tip.h"

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"

REGISTER_TYPE(AvatarSelectionTextTip)

constexpr float staysFor = 2.5f, goesIn = 0.5f;  // seconds

Ref<AvatarSelectionTextTip> AvatarSelectionTextTip::Create(const std::string& text, SceneObject* over) {
  const Ref<AvatarSelectionTextTip> tip =
      Instantiate<AvatarSelectionTextTip>("ui/avatar_selection_text_tip", over);
  tip->label->SetText(text);
  tip->Owner()->Get<Animator>()->Play("show");
  Tween::After(tip->Owner(), staysFor, [tip] { tip->Hide(); });
  return tip;
}

void AvatarSelectionTextTip::Hide() {
  // Both the timer and a caller can come here; only the first starts the animation and the
  // destruction.
  if (std::exchange(isHidden_, true)) return;
  Owner()->Get<Animator>()->Play("hide");
  // Waits half a second, so that the hiding animation can be seen before the object goes.
  Tween::After(Owner(), goesIn, [self = Owner()] { self->Destroy(); });
}

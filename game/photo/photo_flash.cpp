/*
 * Waits for the global photo event and answers it with a shutter sound and a flash.
 */
#include "game/photo/photo_flash.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "game/core/basics/global_event.h"
#include "game/missions/results/score_timeline.h"
#include "game/sound/ui_sound.h"

REGISTER_TYPE(PhotoFlash)

void PhotoFlash::OnCreated() {
  GlobalEvent::AddEvent<&PhotoFlash::Flash>(ScoreTimeline::SCORE_ANI_TAKEPHOTO, this);
}

void PhotoFlash::Flash() {
  UISound::PlaySfx("audio/sfx/selfie");
  // Jumps to 0.9 at once, then fades to nothing in half a second.
  Owner()->Get<CanvasGroup>()->alpha = 0.9f;
  Tween::Fade(Owner(), 0, 0.5f).Easing(Ease::CubicOut);
}

/*
 * Keeps the progress, 0 to 1, as the right anchor of the fill image, set at once or moved by a
 * tween. Both ways first cancel the fill's tweens, or an older one would go on overwriting the new
 * value.
 */
#include "game/ui/widgets/ui_progress_bar.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"

REGISTER_TYPE(UIProgressBar)

void UIProgressBar::SetProgress(float progress) {
  Tween::CancelAll(progressImage->Owner());
  progressImage->Owner()->Rect()->anchorMax.x = progress;
  UpdateImageColor(progress);
}

void UIProgressBar::UpdateProgress(float progress, float time, Ease easing) {
  SceneObject* fill = progressImage->Owner();
  Tween::CancelAll(fill);
  Tween::Value(fill, fill->Rect()->anchorMax.x, progress, time,
               [image = progressImage](float value) {
                 if (image) image->Owner()->Rect()->anchorMax.x = value;
               })
      .Easing(easing)
      .OnDone([self = Ref<UIProgressBar>(this), progress] {
        // The colour changes only on arrival: a bar going from 0.2 to 1 keeps its old one until
        // then.
        if (self) self->UpdateImageColor(progress);
      });
}

void UIProgressBar::UpdateImageColor(float progress) {
  const Color color = progress >= 0.9999f ? FullColor : InprogressColor;
  progressImage->color = color;
  for (const Ref<Image>& image : progressColoImages)
    if (image) image->color = color;
}

/*
 * Shows either a snapshot of the furnished studio or a ready-made picture, with one of two widgets
 * switched on. The snapshot takes time, so a counter tells whether its answer is still wanted.
 */
#include "game/decoration/room/studio_window.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "game/decoration/room/home_studio.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(StudioWindow)

void StudioWindow::Show(DecoStudio* studio, const std::string& picture) {
  const bool isHers = studio && studio->Status() != DecoUnlockStatus::Locked && HomeStudio::Current();
  if (isHers) return ShowOwn(*studio, picture).Forget();
  // This outdates a snapshot still on its way, which would otherwise cover the usual picture
  // later.
  ++shown_;
  own->Owner()->SetActive(false);
  usual->Owner()->SetActive(true);
  usual->LoadSprite(picture);
}

Task<> StudioWindow::ShowOwn(DecoStudio& studio, std::string picture) {
  const Ref<StudioWindow> self = this;
  const int wish = ++shown_;
  usual->Owner()->SetActive(false);
  const std::shared_ptr<const Texture> taken = co_await HomeStudio::Current()->Picture(studio);
  // The window may be gone or show another studio by now; then nothing is touched.
  if (!self || wish != shown_) co_return;
  own->texture = taken;
  own->Owner()->SetActive(taken != nullptr);
  if (taken) co_return;
  usual->Owner()->SetActive(true);  // it can't be loaded now
  usual->LoadSprite(picture);
}

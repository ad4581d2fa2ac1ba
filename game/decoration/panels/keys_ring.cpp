/*
 * Fills the ring with the share of the way to the next place, clamped to 0 to 1, tints it and its
 * ground in the studio's colour and writes how many keys she owns.
 */
#include "game/decoration/panels/keys_ring.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/room_deco_module.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(DecoSeProgress)

void DecoSeProgress::Refresh(const DecoStudio& here) {
  const DecoKeys& keys = GameEntry::GetModule<RoomDecoModule>().keys;
  const DecoKeys::Progress next = keys.MenuProgress();
  _xpBar->amount = std::clamp(next.share, 0.f, 1.f);
  for (const Ref<Image>& image : {_xpBar, ground}) Color::Parse(here.row->baseColor, image->color);
  // Without a next icon the sign is hidden and no picture is loaded.
  _icon->Owner()->SetActive(!next.icon.empty());
  if (!next.icon.empty()) _icon->LoadSprite(next.icon);
  _keys->SetText(std::to_string(keys.Owned()));
}

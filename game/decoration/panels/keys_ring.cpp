#include "game/decoration/panels/keys_ring.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/room_deco_module.h"

REGISTER_TYPE(DecoSeProgress)

void DecoSeProgress::Refresh() {
  const DecoKeys& keys = GameEntry::GetModule<RoomDecoModule>().keys;
  _xpBar->amount = std::clamp(keys.MenuProgress().share, 0.f, 1.f);
  _keys->SetText(std::to_string(keys.Owned()));
}

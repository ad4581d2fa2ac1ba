/*
 * Plays two sounds through the sound module: the first at once, the second 1.5 seconds later by a
 * timer tied to the owner.
 */
#include "game/sound/curtain_sound.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/operation.h"
#include "game/core/start/game_entry.h"
#include "game/sound/sound_manager.h"

REGISTER_TYPE(CurtainSound)
OPERATIONS(CurtainSound, PlayOpenSound)

void CurtainSound::PlayOpenSound() {
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/curtain_open");
  Tween::After(Owner(), 1.5f, [] { GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/heels"); });
}

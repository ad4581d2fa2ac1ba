/*
 * Plays the curtain's sound at once and leaves the heels to a delayed call, made on the owner,
 * that captures nothing of this component.
 */
#include "game/core/curtain_sound.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/operation.h"
#include "game/core/game_entry.h"
#include "game/core/sound_manager.h"

REGISTER_TYPE(CurtainSound)
OPERATIONS(CurtainSound, PlayOpenSound)

void CurtainSound::PlayOpenSound() {
  GameEntry::SoundManager().PlaySfx("audio/sfx/curtain_open");
  Tween::After(Owner(), 1.5f, [] { GameEntry::SoundManager().PlaySfx("audio/sfx/heels"); });
}

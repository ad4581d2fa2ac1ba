#include "game/common/cutscene/cut_scene_signals.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/basics/global_event.h"
#include "game/sound/ui_sound.h"

REGISTER_TYPE(DispathEventEmitter)
REGISTER_TYPE(GameEventClip)
REGISTER_TYPE(SoundMarker)

void DispathEventEmitter::OnReached(CutScene& scene) {
  if (eventName.empty()) return LogError("{0}: a marker has no eventName", scene.Owner()->name);
  GlobalEvent::DispatchEvent(eventName);
}

void GameEventClip::OnBegin() { GlobalEvent::DispatchEvent(eventName); }

void SoundMarker::OnReached(CutScene&) { UISound::PlaySfx(clip); }

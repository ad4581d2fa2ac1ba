/*
 * Lets markers and clips of a cut scene act on the game around it: they dispatch global events,
 * play a sound or change the main light's shadow distance.
 */
#include "game/common/cutscene/cut_scene_signals.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/space/light.h"
#include "game/core/basics/global_event.h"
#include "game/sound/ui_sound.h"

REGISTER_TYPE(DispathEventEmitter)
REGISTER_TYPE(GameEventClip)
REGISTER_TYPE(PauseMarker)
REGISTER_TYPE(SoundMarker)
REGISTER_TYPE(QualitySettingClip)

void DispathEventEmitter::OnReached(CutScene& scene) {
  // The owner's name in the message shows which scene holds the marker; nothing is dispatched.
  if (eventName.empty()) return LogError("{0}: a marker has no eventName", scene.Owner()->name);
  GlobalEvent::DispatchEvent(eventName);
}

void GameEventClip::OnBegin() { GlobalEvent::DispatchEvent(eventName); }

void SoundMarker::OnReached(CutScene&) { UISound::PlaySfx(clip); }

void QualitySettingClip::OnBegin() {
  // Without a main light the clip has no effect.
  if (Light* light = Light::Main()) light->shadowDistance = value;
}

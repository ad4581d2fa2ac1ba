// EntryPoint: the component of the first scene through which the engine drives the game.
#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"

class EntryPoint : public Component {
 public:
  COMPONENT(Component)

 protected:
  void OnCreated() override {
    // The game is driven through this object's callbacks. If it went away with the first scene,
    // updates would stop and OnDestroyed() would end GameEntry in the middle of the game.
    Owner()->SurviveSceneChanges();
    GameEntry::Awake();
  }
  void OnUpdate() override {
    GameEntry::Update(FrameClock::Current().delta, FrameClock::Current().realDelta);
  }
  void OnFocus(bool hasFocus) override { GameEntry::OnApplicationFocus(hasFocus); }
  void OnPause(bool isPaused) override { GameEntry::OnApplicationPause(isPaused); }
  void OnQuit() override { GameEntry::OnApplicationQuit(); }
  void OnDestroyed() override { GameEntry::OnDestroy(); }
};
REGISTER_TYPE(EntryPoint)

/*
 * Moves the pawn to a tile, either sliding for a fifth of a second or placing her at once and
 * playing a clip.
 */
#include "game/events/maze/maze_tile_avatar.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "game/common/home.h"

REGISTER_TYPE(MazeTileAvatar)

Task<> MazeTileAvatar::Walk(Ref<SceneObject> to) {
  const TouchLock lock("MapTileAvatarMove");
  constexpr float seconds = 0.2f;
  // The tween works in the parent's space, so the world position is converted first.
  Tween::MoveLocal(Owner(), Owner()->Parent()->ToLocal(to->Position()), seconds);
  co_await Seconds(seconds);
}

void MazeTileAvatar::Jump(const SceneObject& to) {
  Owner()->SetPosition(to.Position());
  Owner()->Get<Animator>()->Play("MazeInfoPop_avatar");
}

/*
 * Plays the wedding as one long coroutine: it loads the friends, gathers everyone on the stage,
 * plays the cut-scene, then the dialogue, then the cut-scene again with confetti, and covers the
 * stage at the end. Stage and bride can vanish during a wait, so they are tested again after the
 * waits before they are used.
 */
#include "game/missions/wedding.h"

#include "engine/scene/scene_object.h"
#include "game/characters/role/role_factory.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/dialogue/dialog_play_control.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/missions/client_mission_config.h"
#include "game/missions/results/mission_ground.h"
#include "game/ui/panels/ui_manager.h"

namespace {

struct Friend {
  const char* person;
  Vector3 place;  // beside the bride, who stands at the origin
  const char* joy;
};
// The order matters: the guest at index i takes the joy of friends[i].
constexpr Friend friends[] = {{"noor", {-0.4f, 0, -0.3f}, "celebrate"},
                              {"greta", {0.78f, 0, -1.5f}, "cheer"},
                              {"chiara", {-0.74f, 0, -1.5f}, "cheer"}};
constexpr Vector3 playersPlace{0.42f, 0, -0.25f};

// The parent comes first, since Reparent::Reset would otherwise undo the place. The layer is taken
// from the stage's root for the role and its children.
void Join(const Role& role, Vector3 place) {
  SceneObject* const root = Stage::Current()->clientRoot.Get();
  role.Owner()->SetParent(root, Reparent::Reset);
  role.Owner()->SetLayerWithChildren(root->layer);
  role.Owner()->SetLocalPosition(place);
}

}  // namespace

Task<> Wedding(std::string dialogue, Ref<Role> bride, bool isAutoPlay) {
  // The guests are owned here, so they stay until the coroutine ends, on the early exits too.
  std::vector<std::unique_ptr<Guest>> guests;  // who can't come is missed, but the others celebrate
  for (const Friend& one : friends) {
    // A guest without a role is still added, which keeps the indexes of guests and friends in
    // step.
    guests.push_back(std::make_unique<Guest>(co_await RoleFactory::Create(one.person)));
    if (!bride || !Stage::Current()) co_return;
    if (guests.back()->role) Join(*guests.back()->role, one.place);
  }
  const Ref<Role> player = Home::Player();
  // Used before each of the two cut-scenes, because the dialogue between them moves the player
  // away. The references it captures are locals of this coroutine and outlive both calls.
  const auto gather = [&] {
    Stage::Current()->Show(Stage::Adviser, false);  // with the shadow where she talks
    if (player) Join(*player, playersPlace);
    if (player) player->Play("cheer", 0);
    for (std::size_t i = 0; i < guests.size(); ++i)
      if (guests[i]->role) guests[i]->role->Play(friends[i].joy);
  };
  MissionGround::Prepare({.backgroundImage = "wedding"});
  // Everyone takes their place while the stage is still covered; Uncover follows only after the
  // camera is set.
  gather();
  Stage::Current()->Look("wedding", true);
  Stage::Current()->Uncover();
  co_await CutScenes::Play("wedding");
  if (!bride || !Stage::Current()) co_return;
  Stage::Current()->Show(Stage::Adviser, true);
  Stage::Current()->Enter(Stage::Adviser, player);
  co_await DialogPlayControl::Play(
      {.dialogId = dialogue, .leftRole = player, .rightRole = bride, .isAutoPlay = isAutoPlay});
  if (!bride || !Stage::Current()) co_return;
  gather();
  const Ref<UIPanel> confetti = co_await GameEntry::GetModule<UIManager>().OpenUI("ui/WeddingConfetti");
  co_await CutScenes::Play("wedding");
  if (confetti) confetti->ClosePanel();
  // The bride isn't needed any more, so only the stage is tested from here on.
  if (!Stage::Current()) co_return;
  // Covering comes before Clear, so that the cut-scene is not taken away in full view.
  co_await Stage::Current()->Cover();
  CutScenes::Clear();
  if (!Stage::Current()) co_return;
  Stage::Current()->Show(Stage::Adviser, true);
  if (player) Stage::Current()->Enter(Stage::Player, player);
}

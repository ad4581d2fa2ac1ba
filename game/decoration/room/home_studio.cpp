/*
 * Keeps the one studio room that stands in the home and changes it when another is entered. Enter
 * loads the new room first and gives up the old one only when the load has succeeded and nobody
 * has asked for another since. OnStart brings the main studio by way of ShowHome. Picture draws
 * any studio without entering it, and keeps the result by studio together with the pieces it
 * shows.
 */
#include "game/decoration/room/home_studio.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/space/room_renderer.h"
#include "game/common/stage/curtain.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/room/studio_picture.h"
#include "game/decoration/room_deco_module.h"
#include "game/home/scene_decoration_control.h"

REGISTER_TYPE(HomeStudio)

static Ref<HomeStudio>& TheStudio() {
  static Ref<HomeStudio> studio;
  return studio;
}
HomeStudio* HomeStudio::Current() { return TheStudio().Get(); }
void HomeStudio::OnCreated() { TheStudio() = this; }

void HomeStudio::OnStart() {
  if (SceneDecorationControl* things = SceneDecorationControl::Instance())
    things->onChanged.Add<&HomeStudio::MakeWay>(this);
  ShowHome().Forget();
}

void HomeStudio::MakeWay() {
  const SceneDecorationControl* things = SceneDecorationControl::Instance();
  const DecoPlacement* keepsake = room_ ? room_->Studio().Placement("keepsake") : nullptr;
  // It is hidden only while the decorations are there, switched on and of an event; in any other
  // case it shows. A studio without such a place is left alone.
  if (keepsake)
    room_->SetShown(*keepsake, !things || !things->Owner()->IsActiveSelf() || !things->IsOfEvent());
}

Task<> HomeStudio::ShowHome() {
  RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  DecoStudio* home = studios.elements.Studio(RoomDecoSaveData::Read().MainStudio());
  // Otherwise nothing is entered, and firstRoom stays on.
  if (studios.IsIntroduced() && home) co_await Enter(*home);
}

// The last wish counts: who asked before gets false.
Task<bool> HomeStudio::Enter(DecoStudio& studio) {
  // Counted before the check below, so that asking for the room already here also calls off a load
  // under way: in A, Enter(B) then Enter(A) leaves B's load with 1 against 2.
  const int entering = ++entering_;
  if (room_ && &room_->Studio() == &studio) co_return true;
  const Ref<StudioRoom> next = co_await StudioRoom::Create(studio, Owner());
  if (!next) co_return false;
  // Nobody holds a room that comes too late, so it is destroyed here.
  if (IsDying() || entering != entering_) {
    next->Owner()->Destroy();
    co_return false;
  }
  // Only now does the old room go; a load that failed has returned above and left it standing.
  if (room_) room_->Owner()->Destroy();
  room_ = next;
  room_->Owner()->SetActive(true);
  if (firstRoom) firstRoom->SetEnabled(false);
  Color own;
  Curtain* const curtain = Stage::Current() ? Stage::Current()->curtain->Get<Curtain>() : nullptr;
  if (curtain && Color::Parse(studio.row->baseColor, own)) curtain->Dye(own);
  if (SceneDecorationControl* things = SceneDecorationControl::Instance()) {
    things->usual.clear();  // her own stand there now
    things->Update();
  }
  // The new room doesn't know yet whether an event has the place of its keepsake.
  MakeWay();
  co_return true;
}

static std::string PiecesIn(const DecoStudio& studio) {
  std::string pieces;
  // An empty place still adds its comma, so the same piece at another place counts as a change:
  // "sofa,," is not ",sofa,".
  for (const DecoPlacement* place : studio.placements)
    pieces += (place->Shown() ? place->Shown()->row->id : "") + ",";
  return pieces;
}

// Taken anew only when something stands there that didn't before.
Task<std::shared_ptr<const Texture>> HomeStudio::Picture(DecoStudio& studio) {
  const std::string pieces = PiecesIn(studio);
  if (const Taken* taken = pictures_.Find(studio.row->id); taken && taken->pieces == pieces)
    co_return taken->picture;
  const Ref<HomeStudio> self = this;
  const bool isHere = room_ && &room_->Studio() == &studio;
  // The room that stands here is drawn as it is; for another studio one is made for the moment and
  // destroyed after the drawing.
  const Ref<StudioRoom> room = isHere ? room_ : co_await StudioRoom::Create(studio, Owner());
  if (!room) co_return nullptr;
  const std::shared_ptr<const Texture> picture = DrawStudio(*room);
  if (!isHere) room->Owner()->Destroy();
  // If the home has gone during the load, the picture is still returned but no longer kept.
  if (self) pictures_[studio.row->id] = {pieces, picture};
  co_return picture;
}

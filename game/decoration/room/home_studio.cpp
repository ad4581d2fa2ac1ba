#include "game/decoration/room/home_studio.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/space/room_renderer.h"
#include "game/common/stage/curtain.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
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
  if (keepsake)
    room_->SetShown(*keepsake, !things || !things->Owner()->IsActiveSelf() || !things->IsOfEvent());
}

Task<> HomeStudio::ShowHome() {
  RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  DecoStudio* home = studios.elements.Studio(RoomDecoSaveData::Read().MainStudio());
  if (studios.IsIntroduced() && home) co_await Enter(*home);
}

// The last wish counts: who asked before gets false.
Task<bool> HomeStudio::Enter(DecoStudio& studio) {
  const int entering = ++entering_;
  if (room_ && &room_->Studio() == &studio) co_return true;
  const Ref<StudioRoom> next = co_await StudioRoom::Create(studio, Owner());
  if (!next) co_return false;
  if (IsDying() || entering != entering_) {
    next->Owner()->Destroy();
    co_return false;
  }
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
  MakeWay();
  co_return true;
}

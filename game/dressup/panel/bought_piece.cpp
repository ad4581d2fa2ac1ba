/*
 * Sends an icon of the piece along a curve from the panel's position to the piece's cell, then
 * fades it out with a swell while the cell bounces back to its size. Either end may vanish on the
 * way, so both are asked for again after the wait.
 */
#include "game/dressup/panel/bought_piece.h"

#include "engine/base/task_wait.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/items/views/item_icon.h"
#include "game/sound/ui_sound.h"
#include "game/ui/motion/path_tool.h"

Task<> FlyIntoCell(Ref<SceneObject> panel, Ref<PieceCell> cell) {
  constexpr float flySeconds = 0.5f, glowSeconds = 1, small = 0.4f;
  if (!panel || !cell) co_return;
  const Ref<SceneObject> flying = Instantiate("parts/BoughtPiece", panel.Get());
  LoadIcon(*flying->GetInChildren<LoadableImage>(), cell->Piece()->dress);
  const Vector3 start = panel->Position(), end = cell->Owner()->Position();
  // This is the curve's control point, which it bends towards without reaching: over 100 units it
  // lies 40 along the way and 30 higher, so longer flights arch more.
  const Vector3 bend = start + (end - start) * 0.4f + Vector3{0, Length(end - start) * 0.3f, 0};
  Tween::Value(flying.Get(), 0, 1, flySeconds, [flying = flying.Get(), start, bend, end](float share) {
    flying->SetPosition(PathTool::Bezier2(start, bend, end, share));
  }).Easing(Ease::SineInOut);
  Tween::Scale(flying.Get(), small, flySeconds).Easing(Ease::SineIn);
  co_await Seconds(flySeconds);
  if (!flying) co_return;
  UISound::PlaySfx("audio/sfx/points");
  flying->Find("icon")->SetActive(false);
  Tween::Scale(flying.Get(), small * 2, glowSeconds).Easing(Ease::SineOut);
  Tween::Fade(flying.Get(), 0, glowSeconds).OnDone([flying = flying.Get()] { flying->Destroy(); });
  // The icon destroys itself after its fade, so without a cell only the bounce is left out.
  if (!cell) co_return;
  cell->Owner()->SetLocalScale({1.1f, 1.1f, 1});
  Tween::Scale(cell->Owner(), 1, 0.4f).Easing(Ease::BackOut);
}

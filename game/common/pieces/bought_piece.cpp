/*
 * Sends the piece's picture across the panel to its cell, then lets a glow swell and fade there
 * while the mark for new pieces appears and the cell springs back from a slightly larger size.
 */
#include "game/common/pieces/bought_piece.h"

#include "engine/base/task_wait.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/flights/flight_path.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/items/views/item_icon.h"
#include "game/sound/ui_sound.h"

Task<> FlyIntoCell(Ref<SceneObject> panel, Ref<PieceCell> cell) {
  constexpr float glowSeconds = 1, markSeconds = 0.25f, small = 0.4f;
  if (!panel || !cell) co_return;
  const Ref<SceneObject> flying = Instantiate("parts/BoughtPiece", panel.Get());
  LoadIcon(*flying->GetInChildren<LoadableImage>(), cell->Piece()->dress);
  const float flySeconds = Fly(flying.Get(), BezierPathMode::CenterToEdge, cell->Owner()->Position());
  Tween::Scale(flying.Get(), small, flySeconds).Easing(Ease::SineIn);
  cell->isNew->GetOrAdd<CanvasGroup>()->alpha = 0;
  co_await Seconds(flySeconds);
  // Panel and cell may have gone during the wait, so both references are tested again before use.
  if (cell) Tween::Fade(cell->isNew.Get(), 1, markSeconds).Easing(Ease::SineIn);
  if (!flying) co_return;
  UISound::PlaySfx("audio/sfx/points");
  flying->Find("icon")->SetActive(false);
  Tween::Scale(flying.Get(), small * 2, glowSeconds).Easing(Ease::SineOut);
  // Nothing waits for this fade: the coroutine ends before it, and the flying object destroys
  // itself when it is done.
  Tween::Fade(flying.Get(), 0, glowSeconds).OnDone([flying = flying.Get()] { flying->Destroy(); });
  if (!cell) co_return;
  cell->Owner()->SetLocalScale({1.1f, 1.1f, 1});
  Tween::Scale(cell->Owner(), 1, 0.4f).Easing(Ease::BackOut);
}

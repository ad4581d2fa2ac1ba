/*
 * Draws a tray and passes the finger on. The item view hands its drag to the SortingMainPop above
 * it; the group view paints the codes it is given, 0 being an empty place, and keeps no game
 * state.
 */
#include "game/events/sorting/sorting_tray.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/operation.h"
#include "engine/ui/image.h"
#include "game/events/sorting/sorting_config.h"
#include "game/events/sorting/sorting_main_pop.h"

REGISTER_TYPE(SortingMapItemView)
REGISTER_TYPE(SortingMapGroupView)
OPERATIONS(SortingMapGroupView, OnAnimatorClear, OnAnimatorBoom)

static SortingMainPop* TableOf(const Component& piece) {
  return piece.Owner()->GetInParents<SortingMainPop>();
}

void SortingMapItemView::OnBeginDrag(PointerEvent& event) { TableOf(*this)->Take(*Owner(), event); }
void SortingMapItemView::OnDrag(PointerEvent& event) { TableOf(*this)->Carry(event); }
void SortingMapItemView::OnEndDrag(PointerEvent& event) { TableOf(*this)->Drop(event); }

// The name is the place number, as 302 for tray 3 and slot 2; Take reads it back, and the guide
// finds pieces by it.
void SortingMapGroupView::SetData(int tray) {
  for (std::size_t i = 0; i < fronts.size(); ++i)
    fronts[i]->Owner()->name = std::to_string(tray * 100 + int(i));
}

static void ShowCode(Image& image, int code) {
  image.Owner()->SetActive(code > 0);
  if (code > 0) image.sprite = Sprites::Find(SortingLayout::IconOf(code));
  // Take hides a held piece by its alpha, so this has to bring it back.
  image.color.a = 1;
}

void SortingMapGroupView::ShowFront(int slot, int code) {
  ShowCode(*fronts[std::size_t(slot)], code);
  shades[std::size_t(slot)]->SetActive(code > 0);
}

void SortingMapGroupView::Show(const Codes& front, const Codes& behind, bool isStepping) {
  Owner()->Get<Animator>()->Play("rest");
  for (int i = 0; i < int(fronts.size()); ++i) {
    ShowFront(i, front[std::size_t(i)]);
    ShowCode(*backs[std::size_t(i)], behind[std::size_t(i)]);
    if (!isStepping || front[std::size_t(i)] == 0) continue;
    SceneObject* const piece = fronts[std::size_t(i)]->Owner();
    piece->SetLocalScale({0.7f, 0.7f, 1});
    Tween::Scale(piece, 1, 0.15f).Easing(Ease::BackOut);
  }
}

float SortingMapGroupView::Tidy() {
  Owner()->Get<Animator>()->Play("match");
  // ShowMove waits this long before it draws what follows, so the number has to fit the match
  // clip.
  return 0.62f;
}

/*
 * Init keeps the authored order, and SetSortOrder derives the drawn order from it, so repeated
 * calls do not add up; a second Init after SetSortOrder would take the derived order for the
 * authored one.
 */
#include "game/ui/panels/ui_sort_sub_layer.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/particle_emitter.h"

REGISTER_TYPE(UIIgnoreSortSubLayer)
REGISTER_TYPE(UISortSubLayer)

void UISortSubLayer::Init() {
  canvas_ = Owner()->Get<Canvas>();
  if (canvas_) {
    order_ = canvas_->order;
    ignoresPanel_ = Owner()->Get<UIIgnoreSortSubLayer>() != nullptr;
  }
  particle_ = Owner()->Get<ParticleEmitter>();
  if (particle_) order_ = particle_->order;
}

void UISortSubLayer::SetSortOrder(int panelOrder) {
  if (canvas_ && canvas_->overrideSorting && !ignoresPanel_) {
    canvas_->sortingLayer = "Default";
    // A panel at 200 and an authored order of 3 give 200 + 3 * 10 = 230.
    canvas_->order = Order(panelOrder);
  }
  if (particle_) particle_->order = Order(panelOrder);
}

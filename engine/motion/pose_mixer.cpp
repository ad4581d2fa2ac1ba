/*
 * Blends values per slot and writes the result to the scene. A frame goes Begin, then Mix calls
 * closed by EndLayer for each layer, then Add, then Write. Slots are only ever appended, so an
 * index stays good as long as the mixer.
 */
#include "engine/motion/pose_mixer.h"

#include "engine/scene/scene_object.h"

int PoseMixer::SlotOf(SceneObject& top, const std::string& of, std::string_view field) {
  // The top object isn't compared, so one mixer must keep to one top.
  for (std::size_t i = 0; i < slots_.size(); ++i)
    if (slots_[i].name == field && slots_[i].of == of) return int(i);
  Slot slot;
  slot.of = of;
  slot.name = field;
  slot.field = AnimatedField(top, of, field);
  if (slot.field.IsThere()) slot.held = slot.plain = slot.field.Read();
  slots_.push_back(std::move(slot));
  return int(slots_.size()) - 1;
}

void PoseMixer::Hold(const std::vector<int>& slots) {
  for (const int i : slots) {
    // Each hold counts, but only the first reads the field: a later one would take a value that
    // clips have already moved.
    if (i < 0 || slots_[std::size_t(i)].writers++ > 0) continue;
    Slot& slot = slots_[std::size_t(i)];
    // Others may have moved it meanwhile; but not what a clip adds to it in each frame.
    if (!slot.isAdded && slot.field.IsThere()) slot.held = slot.field.Read();
  }
}

void PoseMixer::Drop(const std::vector<int>& slots) {
  // With the last writer gone, the mixed value becomes the ground for later fades, without what
  // was added.
  for (const int i : slots)
    if (i >= 0 && --slots_[std::size_t(i)].writers == 0)
      slots_[std::size_t(i)].held = slots_[std::size_t(i)].plain;
}

void PoseMixer::Begin() {
  for (Slot& slot : slots_) {
    // Each frame starts from held again; starting from the last result would let a partial weight
    // pile up frame by frame.
    slot.plain = slot.held;
    slot.isMixed = slot.isMoved = slot.isAdded = false;
  }
}

void PoseMixer::Mix(int index, const Vector4& value, float share) {
  if (index < 0) return;
  Slot& slot = slots_[std::size_t(index)];
  // The first value of a layer mixes with the layers below, later ones with what the layer has so
  // far, so the order of calls and their shares counts.
  slot.mixed = MixValues(slot.field.KindOfValue(), slot.isMixed ? slot.mixed : slot.plain, value, share);
  slot.isMixed = true;
}

void PoseMixer::EndLayer(float weight) {
  for (Slot& slot : slots_) {
    if (!slot.isMixed) continue;
    slot.isMixed = false;
    if (weight <= 0) continue;
    slot.plain = MixValues(slot.field.KindOfValue(), slot.plain, slot.mixed, weight);
    slot.isMoved = true;
  }
}

void PoseMixer::Add(int index, const Vector4& first, const Vector4& value, float weight) {
  if (index < 0) return;
  Slot& slot = slots_[std::size_t(index)];
  const AnimatedField::Kind kind = slot.field.KindOfValue();
  // The first addition starts from plain, so all layers must be ended before it. Keeping the sum
  // in shown leaves plain free of it.
  slot.shown =
      AddValue(kind, slot.isAdded ? slot.shown : slot.plain, ValueBetween(kind, first, value), weight);
  slot.isAdded = true;
}

void PoseMixer::Write(SceneObject& top) {
  // Switching something off may end the animation, so the slots are counted anew each time.
  for (std::size_t i = 0; i < slots_.size(); ++i) {
    Slot& slot = slots_[i];
    if (!slot.isMoved && !slot.isAdded) continue;
    if (!slot.field.IsThere()) {
      slot.field = AnimatedField(top, slot.of, slot.name);
      if (!slot.field.IsThere()) continue;
      slot.held = slot.field.Read();
    }
    slot.field.Write(slot.isAdded ? slot.shown : slot.plain);
  }
}

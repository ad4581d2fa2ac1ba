// PoseMixer: gathers what clips say about the things that they move, mixes it layer by layer, and writes it once.
#pragma once
#include <string>
#include <vector>

#include "engine/motion/animated_field.h"

class PoseMixer {
 public:
  // The slot of one thing; the same names get the same slot. What isn't there yet is looked for in each pose.
  int SlotOf(SceneObject& top, const std::string& of, std::string_view field);
  // A clip begins and ends to move slots; -1 is none. What nobody moves any more stays as it is.
  void Hold(const std::vector<int>& slots);
  void Drop(const std::vector<int>& slots);

  void Begin();
  void Mix(int slot, const Vector4& value, float share);  // into the present layer
  void EndLayer(float weight);                            // over the layers before it
  // From the first moment of a clip to the present one; over all layers.
  void Add(int slot, const Vector4& first, const Vector4& value, float weight);
  void Write(SceneObject& top);

 private:
  struct Slot {
    std::string of, name;
    AnimatedField field;
    int writers = 0;
    Vector4 held;   // what shows below a clip that fades in
    Vector4 plain;  // of all layers
    Vector4 mixed;  // of the present one
    Vector4 shown;  // with what was added
    bool isMixed = false, isMoved = false, isAdded = false;
  };
  std::vector<Slot> slots_;
};

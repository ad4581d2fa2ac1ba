// ClothFit: pushes the skin a little inwards wherever cloth lies just above it. It is off until the debug panel switches
// it on, and then works from the next change of clothes on: what people wear is fitted without it (outfit.h).
#pragma once
#include <span>
#include <vector>

#include "engine/base/ref.h"
#include "engine/draw/mesh.h"

class ModelRenderer;

struct ClothFit {
  static inline bool isEnabled = false;

  // The clothes one after the other, from the inside out.
  static void Apply(ModelRenderer& body, std::span<const Ref<ModelRenderer>> clothes);
  // `corners` has three places for each triangle of the cloth. Both sides of it count.
  static void PushInwards(std::vector<MeshVertex>& skin, const std::vector<Vector3>& corners);
};

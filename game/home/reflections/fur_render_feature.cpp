#include "game/home/reflections/fur_render_feature.h"

#include "engine/base/type_info.h"
#include "engine/draw/material_values.h"

REGISTER_TYPE(FurRenderFeature)

void FurRenderFeature::Draw(MeshBatch& batch) {
  if (PassNames.size() < 2) return;
  const PassFilter filter{QueueMin, QueueMax, LayerMask};
  for (int shell = 0; shell < PassLayerNum; ++shell) {
    MaterialValues::Global().Set("_FUR_OFFSET", float(shell) / float(PassLayerNum));
    batch.DrawPass(PassNames[shell > 0], filter, shell > 0 ? DrawState::Tested : DrawState::Written);
  }
  MaterialValues::Global().Set("_FUR_OFFSET", 0.0f);
}

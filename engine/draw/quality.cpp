#include "engine/draw/quality.h"

#include "engine/draw/gpu.h"

constexpr QualityValues quick{.samples = 0, .shadowSize = 512, .isQuick = true},
    full{.samples = 4, .shadowSize = 1024, .isQuick = false};
static DrawingQuality chosen = DrawingQuality::High;

void SetDrawingQuality(DrawingQuality quality) { chosen = quality; }
const QualityValues& FullQuality() { return full; }
const QualityValues& Quality() {
  return chosen == DrawingQuality::Low || Gpu::DrawsInSoftware() ? quick : full;
}

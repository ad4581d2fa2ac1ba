// How finely scenes in space are drawn. Slow phones take the lower level; the interface looks the same on all.
#pragma once

enum class DrawingQuality { Low, High };

struct QualityValues {
  int samples;     // of a render target, for smooth edges
  int shadowSize;  // of the shadow map, in pixels
};

void SetDrawingQuality(DrawingQuality quality);  // High until it is set
const QualityValues& Quality();

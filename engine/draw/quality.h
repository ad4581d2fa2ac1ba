// How finely scenes in space are drawn. Slow phones take the lower level; the interface looks the same on all.
#pragma once
#include "engine/base/enumeration.h"

ENUM(DrawingQuality, int, Low, High)

struct QualityValues {
  int samples;     // of a render target, for smooth edges; 0: one a pixel
  int shadowSize;  // of the shadow map, in pixels
  bool isQuick;    // fewer triangles, and light worked out at their corners only
};

// High until it is set. A machine that draws in software always takes the quick way.
void SetDrawingQuality(DrawingQuality quality);
const QualityValues& Quality();
const QualityValues& FullQuality();  // for pictures that are kept, whatever the machine

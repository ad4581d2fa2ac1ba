#include "engine/draw/quality.h"

constexpr QualityValues low{.samples = 2, .shadowSize = 512}, high{.samples = 4, .shadowSize = 1024};
static const QualityValues* current = &high;

void SetDrawingQuality(DrawingQuality quality) { current = quality == DrawingQuality::Low ? &low : &high; }
const QualityValues& Quality() { return *current; }

// Draws the display list, from back to front.
#pragma once

class Batch2D;

void DrawUi(Batch2D& batch);

// Draws the display list, from back to front: first what lies behind the scene in space, if there is such a thing, and
// once that scene is drawn, all the rest.
#pragma once

class Batch2D;

bool HasUiBehindScene();
void DrawUi(Batch2D& batch, bool isBehindScene = false);

// The paint of a face as it lies in its file: what never changes, and how much each of her colours adds at every
// point. So one drawing serves all skins, eyes, lips and make-ups.
#pragma once
#include "engine/base/math.h"
#include "engine/draw/picture.h"

struct FaceColours {
  Color skin, hair, eyes, lips;
  // Laid over lids and cheeks, as thick as their alpha says.
  Color lids{0, 0, 0, 0}, cheeks{0, 0, 0, 0};
};

// A file holds three squares below one another: the paint without colours and its cover; the shares of skin, hair,
// eyes and lips; the forms of lids and cheeks.
constexpr int faceSize = 512;

// Multiplied by alpha, to be laid over her skin. Damaged planes give a clear picture.
Picture ComposeFace(const Picture& planes, const FaceColours& colours);

// The paint of a face as it lies in its file: what never changes, and how much each of her colours adds at every
// point. So one drawing serves all skins, eyes, lips and make-ups.
#pragma once
#include "engine/base/math.h"
#include "engine/base/record.h"
#include "engine/draw/picture.h"

struct EyePlaces {  // hers, as content/figure/people.txt says
  float eyeX = 37, eyeY = 1133, eyeWide = 1, eyeTall = 1, eyeTurn = -3;
  RECORD(eyeX, eyeY, eyeWide, eyeTall, eyeTurn)
};

struct FaceColours {
  Color skin, hair, eyes, lips;
  // Laid over lids and cheeks, as thick as their alpha says.
  Color lids{0, 0, 0, 0}, cheeks{0, 0, 0, 0};
  std::string eyeMakeup;  // drawn around her eyes: a picture in the folder makeup; none: nothing is
  EyePlaces eyePlaces;
};

// A file holds three squares below one another: the paint without colours and its cover; the shares of skin, hair,
// eyes and lips; the forms of lids and cheeks.
constexpr int faceSize = 512;

// Multiplied by alpha, to be laid over her skin. Damaged planes give a clear picture.
Picture ComposeFace(const Picture& planes, const FaceColours& colours);
// The drawing is that of her left eye, as content/figure/eye_makeup.svg has it, and multiplied by alpha too.
void AddEyeMakeup(Picture& face, const Picture& drawing, const EyePlaces& eyes);

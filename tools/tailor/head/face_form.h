// The form of a face: outline and relief, in drawing units. The painted face takes the same places.
#pragma once
#include "tools/tailor/head/head.h"

struct FaceForm {
  explicit FaceForm(const Words& words);
  float jaw, chin, cheeks, face, nose, noseWide, bridge, noseUp;
  float eyeX, eyeY, eyeWide, eyeTall, eyeTurn, mouthY, lipWide, lipFull;

  // The lids in the eye's own room: x outwards, y up. The drawing has the same curves.
  static float UpperLid(float x);
  vec2 FromEye(vec2 q) const;
  float Relief(float x, float y) const;        // above the plain outline
  vec3 Point(float angle, float place) const;  // `angle` around her, 0 in front; `place` from the chin up
  vec3 Before(vec2 at) const;                  // the point of her face that is seen there from the front
};

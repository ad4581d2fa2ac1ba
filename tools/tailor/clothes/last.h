// The last: the foot as the shoemaker sees it, her left one. Flat shoes are made on flat feet, all others on
// feet that stand as in the bind pose. The foot rests on y = 0; soles go below it.
#pragma once
#include "tools/tailor/table/field.h"

class Last {
 public:
  explicit Last(bool flat, float pointed = 0);  // pointed: 0 a round toe, 1 a long narrow one

  float Foot(vec3 p) const;
  float Shaft(vec3 p) const;                        // the leg above
  float Under(float z) const;                       // height of the foot's underside
  float Print(vec3 p) const;                        // distance to the outline on the floor, seen from above
  float Ball() const { return flat_ ? 98 : 62; }    // z of the ball of the foot
  float Back() const { return flat_ ? -24 : -42; }  // z behind the heel
  float AnkleHeight() const { return flat_ ? 52 : 112; }

 private:
  bool flat_;
  Tube foot_, heel_, print_;
};

// Hair styles, each a line of content/figure/hair.txt.
#pragma once
#include "tools/tailor/head/head.h"

Model MakeHair(const Description& style);
bool HidesEars(const Description& style);  // they would come through hair that lies close

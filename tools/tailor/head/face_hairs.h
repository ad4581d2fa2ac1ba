// The many fine hairs of a painted face that nobody wants to write by hand, as paths of an SVG.
#pragma once
#include <string>

#include "tools/tailor/table/description.h"

// lashes, lowerLashes, fibres N, freckles, scalp, babyHair N, browBand, browHairs; empty for any other name.
std::string FaceHairs(const std::string& name, int number, const Words& person);

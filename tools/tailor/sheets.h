// Sheets of pictures to be looked at after each change of the figure: faces with all moods, hair from all sides, both
// shapes, each accessory worn, and each movement as a strip.
#pragma once
#include "tools/tailor/workshop.h"

void MakeSheets(const Workplace& place, const std::string& folder);

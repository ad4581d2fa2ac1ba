// Looks for torn clothes: skin that shows through, and holes where skin was left out, in all poses and
// shapes.
#pragma once
#include <string>
#include <vector>

#include "tools/tailor/workshop.h"

// Prints the pixels at fault for each garment whose id contains one of `names`, or for all.
void CheckFit(const Workplace& place, const std::vector<std::string>& names);

// The same for each two garments that are worn together, one of them named; also inner cloth that comes through.
// Prints the pairs at fault.
void CheckPairs(const Workplace& place, const std::vector<std::string>& names);

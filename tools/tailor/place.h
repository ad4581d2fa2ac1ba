// Where a description is written, for whoever has to mend it: "content/garments/skirt.txt:12: ".
#pragma once
#include <string>
#include <vector>

std::string PlaceOf(const std::string& name, const std::vector<std::string>& folders);

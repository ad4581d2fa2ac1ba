#include "garment.h"

void AddShoes(Garment&, const Words&) { throw std::runtime_error("shoes come later"); }

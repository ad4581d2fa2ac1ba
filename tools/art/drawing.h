#pragma once
#include "picture.h"

// Draws a picture at the size it is used. Throws std::runtime_error when it can't.
Pixels Draw(const Picture& picture);

// Draws many at once on all cores. What was drawn before comes from `cache`, a folder that is kept in step
// with the pictures. A picture that fails is left empty and named in `problems`.
std::vector<Pixels> DrawAll(const std::vector<Picture>& pictures, const std::string& cache,
                            Problems& problems);

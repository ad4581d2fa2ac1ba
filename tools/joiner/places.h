// Where a thing stands in a room, and where its copies do:
//   at=x,y,z turn= tilt= lean= flat scale=       one place; angles in degrees
//   mirror, four                                 also on the other side; also behind: the legs of a table
//   repeat=3 step=40,0,0    ring=5,30    fan=7,142    vary=.3 scatters them
#pragma once
#include "tools/joiner/line.h"

std::vector<glm::mat4> PlacesOf(const Words& words);

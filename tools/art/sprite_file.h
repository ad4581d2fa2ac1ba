#pragma once
#include "picture.h"

// Writes sprites.json and sprites.pack into `folder`: each picture is packed by itself, so that a game unpacks what it shows
// and no more. What is fetched with a piece or an event gets a file of its own: engine/draw/sprites.h says what is in it.
void WriteSprites(const std::vector<Picture>& pictures, const std::vector<Pixels>& drawn,
                  const std::string& folder);

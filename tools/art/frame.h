#pragma once
#include "picture.h"
#include "words.h"

// Buttons, cards and fields are layers of the same few kinds. content/art/ui/frames.xml describes each in
// a line; this turns the lines into SVG. The words of such a line are explained in that file.
std::vector<Picture> ReadFrames(const std::string& file, const Palette& palette, Problems& problems);

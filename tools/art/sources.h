#pragma once
#include "picture.h"

// Everything that becomes a sprite:
// - the frames of content/art/ui/frames.xml;
// - every SVG below content/art, named by its path there. Its root may carry data-scale, data-border and
//   data-outset (left bottom right top, in the SVG's units). content/art/items is left out: these are
//   patterns that other tools colour and hand over as icon sources;
// - the item icons that other tools leave in build/content/icon_sources (SVG) and icons (PNG).
std::vector<Picture> FindPictures(const std::string& content, const std::string& built, Problems& problems);

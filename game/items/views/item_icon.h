// The icon of an item, in one of its colours; without an icon the image is cleared.
#pragma once
#include "game/ui/widgets/loadable_image.h"

class IPropItemConfig;

void LoadIcon(LoadableImage& image, const IPropItemConfig* item, std::string colorId = {},
              LoadableImage::LoadAction onLoaded = {}, LoadableImage::ResultAction onResult = {});

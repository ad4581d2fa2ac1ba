// Photos: three pictures that she would really send. While she shows herself on the stage, a copy of her takes the poses out
// of everybody's sight.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/task.h"
#include "game/characters/role/role.h"

class Texture;

using Photos = std::vector<std::shared_ptr<const Texture>>;

Task<Photos> TakePhotos(Ref<Role> her);  // as she looks now; none when she can't be copied

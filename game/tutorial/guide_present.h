// A present in the middle of a guide: a set of rewards by its id, with words of its own.
#pragma once
#include <string>

#include "engine/base/task.h"

Task<> GivePresent(std::string rewards, std::string titleKey,
                   std::string textKey);  // nothing without such a set

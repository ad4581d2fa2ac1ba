// Browser: leads the player out of the game, to a web page or to a new mail. Runs without a window open nothing, but
// OnOpened tells all the same.
#pragma once
#include <string>

#include "engine/base/event.h"

namespace Browser {

void Open(const std::string& address);  // https, mailto, or "file://" and a path
Event<const std::string&>& OnOpened();

}  // namespace Browser

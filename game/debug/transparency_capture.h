// TransparencyCapture: saves what the scene's camera sees as a PNG file, for icons: her and her things on clear ground,
// without the room. Only development runs have it: the debug panel's page of the home.
#pragma once
#include <string>

namespace TransparencyCapture {

// Into the folder `category` of the player's files. False when nothing can be drawn or written; a file that is there
// then stays.
bool Capture(const std::string& category, const std::string& fileName);

}  // namespace TransparencyCapture

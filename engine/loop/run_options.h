// How this run of the game was started: ./play --help prints the list.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

struct RunOptions {
  std::string title = "Game";       // of the window
  std::string folderName = "game";  // of the player's files, in the usual place
  bool isDevelopment = true;        // a desktop run; phones will say false
  bool isHeadless = false;     // no window, no drawing, no sound; game time runs as fast as the machine can
  bool isOffscreen = false;    // draws without a display
  bool isForPictures = false;  // draws only what the script takes pictures of, and is as fast in between
  bool isDebug = false;        // the debug panel for this run
  std::string dataFolder;      // the player's files; empty: the usual place
  std::string services;        // the address of the services to play against
  std::string driveFile;       // plays the game by a script; "-" reads standard input
  bool isGuided = false;       // a new player is shown around
  std::string clock;           // the calendar starts there and follows game time
  bool hasSeed = false;
  std::uint64_t seed = 0;
  int width = 720, height = 1560;
};

RunOptions& Options();

// Reads the command line into Options. False when it is wrong, with the reason in `error`; --help is no error
// but sets `help`.
bool ReadRunOptions(const std::vector<std::string>& arguments, std::string& error, bool& help);
extern const char* const runOptionsHelp;

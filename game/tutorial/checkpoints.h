// Checkpoints: for maintainers. The player's document as it was when a guide began: the debug panel leads back there.
//
//   record content/FTUERecord      # in a script: from now on each guide that begins leaves one
#pragma once
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/task.h"

struct Checkpoints {
  static std::vector<std::string> Keys();    // of those that were recorded
  static bool Load(const std::string& key);  // the game has to start anew; false: there is none
  static void OnGuideBegins(std::string_view guide);
  static Task<> Record(const std::vector<std::string>& words);  // the command of scripts

  // Guides that leave their copy of the document when they end: the next start goes back to where they began.
  static inline std::set<std::string, std::less<>> keptCopies;
};

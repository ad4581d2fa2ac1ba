// PieceOffer: a piece that isn't hers, with its price, or where else it comes from. The area that sells pieces defines it.
#pragma once
#include <string>
#include <vector>

#include "engine/base/task.h"

struct PieceOffer {
  // True when it is hers now. With a look about to be judged, the other way out takes the piece off.
  static Task<bool> Ask(std::string id, bool isJudged = false);
  static Task<> AskAll(
      std::vector<std::string> ids);  // of a look about to be judged: she may buy some of them
  static Task<> ShowInfo(std::string id);  // of one that is hers, or that an event sells: what it is worth
};

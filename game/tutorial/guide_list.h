// The guides that there are or will be, in the order in which they are asked; then those of events, which bring their own
// (EVENT_GUIDE). Their keys stand in the player's document.
#pragma once
#include <string_view>
#include <vector>

#include "game/core/saving/new_ftue_save_data.h"

// A guide that is registered but stands not in the list is asked by nobody: a list of another order may need it.
struct GuideEntry {
  std::string_view key;
  bool isOfFirstDays = false;  // waits for all before it
  bool isNeeded = true;        // the tutorial ends with the last of these
  // A game that dies in the middle of it goes back to where its client came, or the very first one to its beginning.
  bool isAllOrNothing = false;
  // What it introduces. That opens with its end at the latest, however it ends.
  std::vector<EFtueStageType> opens;
  bool canSkip = true;  // also those who want no guides see the others

  static const std::vector<GuideEntry>& All();
};

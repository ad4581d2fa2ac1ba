// Guides: what other features ask of the tutorial. game/tutorial defines it.
#pragma once

struct Guides {
  static bool IsFirstPlayDue();  // a new player chooses herself first, and is paid for it
  static bool IsRunning();       // one has the screen: nothing else comes by itself
};

// Studio: what other features ask of the room that she furnishes. game/decoration defines it.
#pragma once

struct Studio {
  static bool IsIdle();  // she looks around in it, and nothing else is going on
};

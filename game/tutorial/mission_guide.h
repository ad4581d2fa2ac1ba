// The steps that all guides of a mission share: from home to its client, and from a wish to a piece. Whatever else she does
// on the way, another client or a look of her own, is a detour: the guide waits.
#pragma once
#include "game/tutorial/ftue_ui.h"

struct MissionGuide {
  static bool IsDue(std::string_view mission);       // it waits, and she is at home
  static bool IsDressing(std::string_view mission);  // she dresses its client
  // She knows the way to the next client: first to her card, then all of it. The hand helps when she rests.
  static Task<> UntilCard(FTUEUI& screen, std::string mission);
  static Task<bool> UntilDressing(FTUEUI& screen, std::string mission);  // false: she won't come any more
  // Her own turn, until the look is judged or she has left. The hand helps when she rests.
  static Task<> UntilJudged(FTUEUI& screen);
  static std::string NextThing();  // that would help to complete the look
};

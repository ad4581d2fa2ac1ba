// LookInvitation: the bubble over the player's head that invites to dress her anew. game/avatar defines it.
#pragma once

struct LookInvitation {
  static bool IsDue();  // at first, then again after every few clients; never for whoever has found out
  static void MarkShown();
};

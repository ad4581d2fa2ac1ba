// ClientMissions: what other features ask of the clients' missions. game/missions defines it.
#pragma once
#include <string_view>

struct ClientMissions {
  static bool IsPassed(std::string_view id);  // at least once
  static bool IsInPlay(std::string_view id);  // it has come, and waits to be passed
  static bool IsAnyWaiting();                 // somebody has never been helped
  static bool IsOnCard(std::string_view id);  // its card is open, and she can begin it there
  static int IndexOf(std::string_view id);    // its place in the chain; 0: there is no such mission
  static int ScoreFor(std::string_view id, int star = 1);  // what it takes, or the last one that it has
};

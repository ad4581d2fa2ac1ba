// MissionAttempt: what analytics tell of the attempt at a mission that is under way. Whoever sees something of it adds
// to it.
#pragma once
#include <string>

struct MissionAttempt {
  std::string id, uuid;   // of the mission; empty while she plays none
  std::string type;       // "regular", "bonus_selfie"
  std::string startType;  // the state in which she found it: "Ready", "Retry"
  int triedPieces = 0;    // how often she put on what she doesn't own
  int upgrades = 0;       // stars that she added meanwhile
  int score = 0;          // once she is judged
  bool isImproved = false;
  int scoreBefore = 0, starsBefore = 0;  // the last of them changed the result, which had been this

  static MissionAttempt& Current() {
    static MissionAttempt current;
    return current;
  }
};

// A mission in which the player is the client: she gets messages on her way to the studio, is dressed and judged as any
// client, and sends a photo from home. Whatever fails on the way ends at home, with the mission as it was.
#pragma once
#include "game/events/walk_in.h"
#include "game/missions/client_mission.h"

struct PhotoMission {
  ClientMission* mission;  // accepted already; it outlives this
  bool isCalled = false;   // somebody asks for her by telephone first
  WalkIn way;
  std::string place;  // of her photos; empty: the studio
  std::string words;  // on the card that she sends
  std::string result = "ui/SelfieResultView";
  std::string choice = "ui/popup_selfie_picture_select", post = "ui/popup_selfie_picture_post";

  static Task<> Play(PhotoMission photo);
  static inline const ClientMission* playing = nullptr;
};

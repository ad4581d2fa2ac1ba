// PhotoWalk: after a photo shoot she comes home with her phone in her hand, chooses one of her photos and sends it.
#pragma once
#include <functional>
#include <string>

#include "game/photo/photos.h"

struct PhotoWalk {
  std::vector<std::string> look;  // that she walks in, and may keep; empty: her own clothes
  Photos photos;                  // without any she just comes home
  std::string place;              // behind her; empty: the studio
  std::string words;              // on the card
  std::string choice = "ui/popup_selfie_picture_select", post = "ui/popup_selfie_picture_post";
  std::string missionUuid;            // of the attempt in which she wore the look, for analytics
  std::function<void(int)> onPosted;  // which photo

  static Task<> Play(PhotoWalk walk);  // from a covered stage; then she stands in her room
};

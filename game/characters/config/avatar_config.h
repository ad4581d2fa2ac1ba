// The people of the game: who they are and what they come in. Their looks are made from content/figure/people.txt.
#pragma once
#include "engine/base/math.h"
#include "game/characters/figure/face_picture.h"
#include "game/core/tables/static_data.h"

struct AvatarConfig : GameStaticData {
  Color skin, hair, streak, eyes, lips;
  EyePlaces eyePlaces;
  std::string style;                 // her own hair style
  std::vector<std::string> clothes;  // what she arrives in
  RECORD_OF(GameStaticData, skin, hair, streak, eyes, lips, eyePlaces, style, clothes)
};

struct MoodConfig : GameStaticData {
  std::string eyes;  // open, closed or happy: which lashes show
  RECORD_OF(GameStaticData, eyes)
};

struct AvatarConfigJson {
  Dict<std::string, AvatarConfig> avatarConfig;
  Dict<std::string, MoodConfig> moodConfig;
  RECORD(avatarConfig, moodConfig)
};

const AvatarConfig* FindAvatar(std::string_view id);  // null when nobody has that id

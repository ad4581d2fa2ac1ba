// NicknameGenerator: how a rival calls herself, such as "P0$h42".
#pragma once
#include <string>
#include <string_view>

#include "game/core/tables/static_data.h"

struct NicknameConfig : GameStaticData {  // its id is the word
  int count = 0;                          // how often it comes
  RECORD_OF(GameStaticData, count)
};
struct NicknameJson {
  Dict<std::string, NicknameConfig> nicknames;
  RECORD(nicknames)
};

struct NicknameGenerator {
  static std::string GenerateNickname();
  static std::string ReplaceSpecialChars(std::string_view nickname);
};

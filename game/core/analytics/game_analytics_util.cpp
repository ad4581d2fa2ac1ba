/*
 * Cuts a UTF-8 text into pieces by characters, never within one.
 */
#include "game/core/analytics/game_analytics_util.h"

std::vector<std::string> GameAnalyticsUtil::SplitParamValue(std::string_view value, int length) {
  std::vector<std::string> pieces(1);
  int characters = 0;
  for (const char byte : value) {
    // Continuation bytes have the form 10xxxxxx; they join the current piece uncounted.
    const bool beginsCharacter = (byte & 0xC0) != 0x80;
    if (beginsCharacter && characters++ == length) {
      pieces.emplace_back();
      characters = 1;
    }
    pieces.back() += byte;
  }
  return pieces;
}

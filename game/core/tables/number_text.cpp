/*
 * Puts the language's separator between groups of three digits.
 */
#include "game/core/tables/number_text.h"

#include "game/core/tables/multilingual_module.h"

std::string NumberText(int number) {
  std::string text = std::to_string(number);
  const std::string between = GameMultilingualModule::GetLocalizationText("txt_Number_Thousands");
  const int first = number < 0 ? 1 : 0;
  // Works from the right, so places still to come don't shift. "-123456" gets one at 4 and stops
  // at 1, behind the sign.
  for (int place = int(text.size()) - 3; place > first; place -= 3) text.insert(std::size_t(place), between);
  return text;
}

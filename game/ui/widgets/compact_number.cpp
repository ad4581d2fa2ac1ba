/*
 * Cuts whole numbers down to short texts and writes them on a label. Small numbers stay as
 * NumberText gives them, larger ones go through Shorten, which picks the unit and its letter.
 * SetNumber raises negative values to 0 and keeps the result even when there is no Text to show
 * it.
 */
#include "game/ui/widgets/compact_number.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/tables/number_text.h"

REGISTER_TYPE(CurrencyText)

// In thousands, millions or billions, of which `parts` are told apart: 100 of them are two decimals. What is
// beyond them is cut off.
static std::string Shorten(int number, int parts, const char* format) {
  int unit = 1000;
  const char* letter = "K";
  if (number > 999'999) unit = 1'000'000, letter = "M";
  if (number > 999'999'999) unit = 1'000'000'000, letter = "B";
  // The cutting is done by whole-number division: 123'456 with 100 parts is 123'456 / 10 = 12'345,
  // and that divided by 100 as a float gives 123.45.
  return Format(format, static_cast<float>(number / (unit / parts)) / static_cast<float>(parts), letter);
}

void CurrencyText::OnCreated() {
  if (!Text) Text = Owner()->Get<::Text>();
}

void CurrencyText::SetNumber(int value) {
  number_ = std::max(value, 0);
  if (Text) Text->SetText(GetNumberText(number_));
}

std::string CurrencyText::GetNumberText(int number) {
  return number <= 99'999 ? NumberText(std::max(number, 0)) : Shorten(number, 100, "{0:f2}{1}");
}
std::string CurrencyText::GetNumberTextF1(int count, int minCount) {
  return count < minCount ? NumberText(count) : Shorten(count, 100, "{0:f1}{1}");
}
std::string QzNumber::GetText1(int number) {
  return number <= 99'999 ? NumberText(std::max(number, 0)) : Shorten(number, 10, "{0:f1}{1}");
}

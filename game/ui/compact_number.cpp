/*
 * Turns amounts into short text for the screen: whole numbers while they are small, then
 * thousands, millions and billions with K, M and B. The variants differ in their decimals and in
 * where the short form begins.
 */
#include "game/ui/compact_number.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"

REGISTER_TYPE(CurrencyText)

void CurrencyText::OnCreated() {
  if (!Text) Text = Owner()->Get<::Text>();
}

void CurrencyText::SetNumber(int value) {
  number_ = std::max(value, 0);
  if (Text) Text->SetText(GetNumberText(number_));
}

std::string CurrencyText::GetNumberText(int number) {
  if (number < 0) return "0";
  if (number <= 99'999) return std::to_string(number);
  // The integer division drops digits before Format could round them up: 999,999 becomes 99,999,
  // then 999.99K and not 1000.00K.
  if (number <= 999'999) return Format("{0:f2}K", static_cast<float>(number / 10) / 100);
  if (number <= 999'999'999) return Format("{0:f2}M", static_cast<float>(number / 10'000) / 100);
  return Format("{0:f2}B", static_cast<float>(number / 10'000'000) / 100);
}

std::string CurrencyText::GetNumberTextF1(int count, int minCount) {
  // The caller decides where the short form begins; below minCount the number is written out.
  if (count < minCount) return std::to_string(count);
  if (count > 999'999'999) return Format("{0:f1}B", static_cast<float>(count / 10'000'000) / 100);
  if (count > 999'999) return Format("{0:f1}M", static_cast<float>(count / 10'000) / 100);
  return Format("{0:f1}K", static_cast<float>(count / 10) / 100);
}

std::string QzNumber::GetText1(int number) {
  if (number < 0) return "0";
  if (number <= 99'999) return std::to_string(number);
  // Cut to tenths: 123,480 becomes 1,234 and then 123.4K.
  if (number <= 999'999) return Format("{0:f1}K", static_cast<float>(number / 100) / 10);
  if (number <= 999'999'999) return Format("{0:f1}M", static_cast<float>(number / 100'000) / 10);
  return Format("{0:f1}B", static_cast<float>(number / 100'000'000) / 10);
}

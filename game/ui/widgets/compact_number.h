// Large numbers in little room: 123.45K, 12.3M. They never say more than the player has.
#pragma once
#include <string>

#include "engine/scene/component.h"

class Text;

class CurrencyText : public Component {
 public:
  ::Ref<::Text> Text;  // the one beside it when none is named
  int testNumber = 0;

  int number() const { return number_; }
  void SetNumber(int value);
  void SetTest() { SetNumber(testNumber); }

  static std::string GetNumberText(int number);                 // two decimals from 100,000 on
  static std::string GetNumberTextF1(int count, int minCount);  // one decimal from `minCount` on
  COMPONENT(Component, Text, testNumber)

 protected:
  void OnCreated() override;

 private:
  int number_ = 0;
};

struct QzNumber {
  static std::string GetText1(int number);  // one decimal from 100,000 on
  static bool IsNullOrEmpty(std::string_view text) { return text.empty(); }
};

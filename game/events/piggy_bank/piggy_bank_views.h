// What all that shows a piggy is made of: the piggy herself, and the bar that tells how much she holds.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/events/piggy_bank/piggy_bank_event.h"

class Animator;
class Slider;
class Text;

class PiggyBankIcon : public Component {
 public:
  Ref<SceneObject> fullRibbonGo;  // the sash: she can be opened
  Ref<Text> statusTxt, gemTxt;

  void ShowFullRibbon(PiggyBankStatus status);
  void SetAddGem(int gems);
  Task<> Play(std::string movement);  // ends with it
  COMPONENT(Component, fullRibbonGo, statusTxt, gemTxt)
};

// Its first half leads to the hammer, the second one to the brim, whatever the amounts.
class PiggyBankUIProgress : public Component {
 public:
  Ref<Slider> progressImage;
  Ref<Text> breakText, fullText;
  Color badColor, goodColor;  // of an amount that isn't reached, and of one that is

  void SetProgress(const PiggyBankConfig& piggy, int amount);
  void UpdateProgress(const PiggyBankConfig& piggy, int from, int to, float seconds);
  static float ShareOf(const PiggyBankConfig& piggy, float amount);  // of its length
  COMPONENT(Component, progressImage, breakText, fullText, badColor, goodColor)
};

struct PiggyBankTexts {
  static std::string OnSash(PiggyBankStatus status);  // empty: she wears none
  static std::string OfChange(PiggyBankStatus status);
  static std::vector<std::string> InPopup(const PiggyBankEvent& piggy);
};

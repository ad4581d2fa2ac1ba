// RateUsView: asks the player, once, how she likes the game. Five stars lead to the store's own question, fewer to
// HelpUsView, where she can tell us what is wrong.
#pragma once
#include <vector>

#include "engine/base/routine.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;

struct RateUsSaveData {
  int rateUsCount = 0;
  SAVED_RECORD(rateUsCount)
};

class RateUsView : public UIPanel {
 public:
  static constexpr const char* path = "ui/RateUs/RateUsPopup";

  std::vector<Ref<QzButton>> starButtons;  // from the left; each holds its filled star, "filled"
  Ref<QzButton> submitButton, closeButton;
  Event<int> OnSubmit;  // the chosen stars, 0 for none

  void OnInit(const std::string& name) override;
  COMPONENT(UIPanel, starButtons, submitButton, closeButton)

 protected:
  void OnUpdate() override;
  bool OnBackButtonPress() override;

 private:
  void Choose(int stars);
  void Close(bool isSubmitted);

  int stars_ = 0, shown_ = 0;
  float untilNext_ = 0;  // filled stars appear one after the other
};

class HelpUsView : public UIPanel {
 public:
  static constexpr const char* path = "ui/RateUs/HelpUsPopup";

  Ref<QzButton> contactButton, notNowButton, closeButton;
  void OnInit(const std::string& name) override;
  COMPONENT(UIPanel, contactButton, notNowButton, closeButton)

 private:
  void Answer(const char* result);
};

// DecoRewardPanel: which places her keys have opened, each with its sign; or that a studio is finished, and what it earns from now on.
#pragma once
#include "game/ui/panels/ui_panel.h"

class DecoPlacement;
class DecoStudio;
class QzButton;
class Text;

class DecoRewardPanel : public UIPanel {
 public:
  Ref<SceneObject> _studioPanel, _multiPlacement, signs, chip;
  Ref<Text> _studiosCount, _incomePerHour, _incomeMax, _placesTips;
  Ref<QzButton> _niceButton;
  // The studio; the places that have opened, and whether they were the last of theirs. The studio alone: it is finished.
  void OnShow(const Arguments& news) override;
  COMPONENT(UIPanel, _studioPanel, _multiPlacement, signs, chip, _studiosCount, _incomePerHour, _incomeMax,
            _placesTips, _niceButton)

 protected:
  bool OnBackButtonPress() override;

 private:
  void ShowIncome(const DecoStudio& finished);
  void ShowPlaces(const DecoStudio& studio, std::vector<DecoPlacement*> places, bool isLast);
  void DropSigns(const DecoStudio& studio, const std::vector<DecoPlacement*>& places);
  void NamePlaces(const std::vector<DecoPlacement*>& places);
};

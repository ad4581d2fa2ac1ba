// What she is told of her studios: DecoGiftPanel, that they are hers, with the first plant; DecoExpansionPanel, that her keys open something; DecoRewardPanel, which places they open, or that a
// studio is finished and earns from now on.
#pragma once
#include "game/ui/panels/ui_panel.h"

class DecoKeysPanel_StudioItem;
class DecoPlacement;
class DecoStudio;
class LoadableImage;
class QzButton;
class Text;

class DecoGiftPanel : public UIPanel {
 public:
  Ref<QzButton> collectButton;
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, collectButton)

 protected:
  bool OnBackButtonPress() override {  // it is a present: there is only one thing to press
    Collect();
    return true;
  }

 private:
  void Collect();
};

class DecoExpansionPanel : public UIPanel {
 public:
  Ref<LoadableImage> _imageIcon;
  Ref<Text> _rewardName, _rewardDes;
  Ref<QzButton> _claimButton;
  void OnShow(const Arguments& opensStudioAndPlaces) override;
  COMPONENT(UIPanel, _imageIcon, _rewardName, _rewardDes, _claimButton)

 protected:
  bool OnBackButtonPress() override;
};

class DecoRewardPanel : public UIPanel {
 public:
  Ref<SceneObject> _studioPanel, _multiPlacement, signs, chip;
  Ref<Text> _studiosCount, _incomePerHour, _incomeMax, _placesTips;
  Ref<QzButton> _niceButton;
  // The studio; the places that have opened, and whether they were the last of theirs. Without places it is finished.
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

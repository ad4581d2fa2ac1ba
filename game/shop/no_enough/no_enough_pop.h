// NoEnoughPop: sells her what she lacks, all of a page for one price. If she lacks the gems for that too, a second popup
// sells those first, and then the page is bought by itself.
#pragma once
#include <memory>

#include "engine/base/task.h"
#include "game/shop/no_enough/no_enough_offers.h"
#include "game/ui/panels/ui_panel.h"

class Image;
class QzButton;
class RaisedCounters;
class Text;

class NoEnoughPop : public UIPanel {
 public:
  Ref<Text> _title, _hardCurrencyValue, _iapValue;
  Ref<QzButton> _hardCurrencyButton, _iapButton, _closeBtn;
  Ref<Image> currencySign;
  Ref<SceneObject> offers, uiMainRoot, bgMask;
  Color color, tooDearColor;  // of the price

  // True: bought, and all of it has arrived.
  static Task<bool> Sell(NoEnoughPopTask page, std::string path = "ui/NoEnoughResPop");
  NoEnoughPop();
  ~NoEnoughPop() override;
  bool ClosesForGood() const override { return InHide(); }  // another page may follow at once
  COMPONENT(UIPanel, _title, _hardCurrencyValue, _iapValue, _hardCurrencyButton, _iapButton, _closeBtn,
            currencySign, offers, uiMainRoot, bgMask, color, tooDearColor)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void ShowPop(NoEnoughPopTask page);
  void ShowPrice();
  void Close();
  Task<> Press();
  Task<bool> GetCurrency();
  bool Purchase();
  Task<> ShowBought();

  NoEnoughPopTask page_, left_;  // left: what has not been bought yet
  std::unique_ptr<RaisedCounters> counters_;
  TaskSource<bool> end_;
  bool isBusy_ = false;  // from a press until it has failed or all is over
};

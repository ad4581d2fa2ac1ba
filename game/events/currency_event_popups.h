// What an event with a currency of its own shows of itself: what it is about and all that can be won, and later how far she is.
// Their templates are copies of ui/Maze_PreviewPopup and ui/Maze_ProgressPopup.
#pragma once
#include "game/events/special_currency_preview_popup.h"
#include "game/events/special_currency_sale_popup.h"

class GTLActiveRewardListView2;
class Image;
class LoadableImage;
class LoadablePicture;
class Slider;
class Text;

class CurrencyPreviewPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<LoadablePicture> place, person;
  Ref<Text> title, info;
  Ref<GTLActiveRewardListView2> rewardListView;
  COMPONENT(SpecialCurrencyPreviewPopop, place, person, title, info, rewardListView)

 protected:
  void ShowEvent(IEvent& event) override;
};

class CurrencyProgressPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<LoadablePicture> place, person;
  Ref<Text> title, percent, info;
  std::string done;  // text key: what info says once she has all of it
  Ref<Slider> progress;
  Ref<SceneObject> who;  // what she plays with, at the end of the bar
  Ref<Image> prize;      // the rarest piece waits there
  Ref<LoadableImage> prizeIcon;
  Color full;  // of the number, once she has all of it and the bar is dark
  COMPONENT(SpecialCurrencyPreviewPopop, place, person, title, percent, info, done, progress, who, prize,
            prizeIcon, full)

 protected:
  void ShowEvent(IEvent& event) override;
};

class CurrencySalePopup : public SpecialCurrencySalePopup {
 public:
  Ref<LoadablePicture> place, person;
  COMPONENT(SpecialCurrencySalePopup, place, person)

 protected:
  void ShowEvent(IEvent& event) override;
};

// FashionWeekInfoPop: she wears the week's coat, and it is as long as the track. When she comes back with new buttons, it closes
// on from where it was: the sprite `closed` grows, and all that rides on its lower end goes down with it.
#pragma once
#include "engine/base/curve.h"
#include "engine/base/task.h"
#include "game/events/currency_board.h"
#include "game/events/fashion_week/fashion_week_event.h"

class CanvasGroup;
class EventTimeView;
class FashionWeekItemView;
class Image;
class LoadableImage;
class LoadablePicture;
class PurchaseButtonView;
class ScrollView;
class Text;

class FashionWeekInfoPop : public CurrencyBoard<FashionWeekEvent> {
 public:
  Ref<QzButton> closeButton;
  Ref<Text> title, amount, passText;  // amount: how many buttons the needle has sewn
  Ref<EventTimeView> time;
  Ref<LoadablePicture> place, person;
  Ref<LoadableImage> shoes;       // of the week's collection, under the hem
  std::vector<Ref<Image>> cloth;  // and the wall behind: called like their sprites
  Ref<ScrollView> list;
  Ref<SceneObject> track, closed, opens, hemMiddle, needle, bubble, shade;
  Ref<CanvasGroup> names;
  std::vector<Ref<FashionWeekItemView>> rows;
  Ref<PurchaseButtonView> pass;
  Ref<SceneObject> passBought;
  Curve edge;  // how far the open coat's edge is from the middle, so many units below its last closed button

  FashionWeekItemView* FirstWaiting() const;  // the first row with a present for everybody; null: none
  COMPONENT(UIPanel, closeButton, intro, title, amount, passText, time, place, person, shoes, cloth, list,
            track, closed, opens, hemMiddle, needle, bubble, shade, names, rows, pass, passBought, edge)

 protected:
  void ShowEvent() override;
  void OnPlayShowEnd() override;
  void OnUpdate() override;

 private:
  void Dress();  // in the coat of this week
  void ShowPass();
  Task<> Climb();  // to what she has now
  void ShowNextPresent();
  float FillOf(int count) const;
  void ShowFill(float fill, int count, bool isAnimated);
  void UpdateRows();
  void OnClick(FashionWeekItemView& row, bool isFree);
  Task<> Claim(Ref<FashionWeekItemView> row, bool isFree);
  Task<> OfferButtons();

  int shown_ = 0;  // buttons
};

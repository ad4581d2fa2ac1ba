// FestivalCardFlipLayer: where a festival is played: she pays for a card, and opens the one that she likes.
#pragma once
#include "engine/base/math.h"
#include "engine/base/task.h"
#include "game/events/currency_board.h"
#include "game/events/festival/festival_event.h"

class EventTimeView;
class FestivalBoard;
class Text;

class FestivalCardFlipLayer : public CurrencyBoard<FestivalEvent> {
 public:
  Ref<QzButton> play, closeButton;
  Ref<Text> title, count, price;
  Ref<SceneObject> pick;  // it asks her to choose
  Ref<EventTimeView> time;
  Ref<FestivalBoard> cards;
  Color tooDear;  // of the price, while she can't pay it

  COMPONENT(UIPanel, play, intro, closeButton, title, count, price, pick, time, cards, tooDear)

 protected:
  void ShowEvent() override;

 private:
  void OnPlayClick();
  void Update();
  Task<> Finish();

  Color usual_;  // of the price
};

// She had paid for a card when the festival ended: now she chooses it.
class FestivalEndPopup : public AnsweredPanel<> {
 public:
  Ref<FestivalBoard> cards;
  static Task<bool> Show(FestivalEvent& event,
                         std::string panel);  // ends when it is closed; false: it never came
  COMPONENT(UIPanel, cards)

 protected:
  bool OnBackButtonPress() override { return true; }
};

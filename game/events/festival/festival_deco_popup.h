// FestivalDecoPopup: a festival's furniture. She chooses it in a room, where it would stand at her home, and pays for all at once
// (parts/FestivalRoom, parts/FestivalThing).
#pragma once
#include <functional>

#include "engine/base/math.h"
#include "game/common/festival_furniture.h"
#include "game/common/home_popups.h"
#include "game/events/event_panel.h"

class EventTimeView;
class Image;
class LoadableImage;
class Text;

class FestivalDecoItem : public Component {
 public:
  std::string place;  // that it is for
  Ref<SceneObject> light, select, tag;
  Ref<LoadableImage> icon;
  Ref<Image> coin;
  Ref<Text> price;
  Ref<QzButton> infoButton;  // while it is chosen: shows it from near
  std::function<void()> onChange;

  void Show(const FestivalPiece& piece, std::string_view currency, bool canChoose);
  const FestivalPiece& Piece() const { return piece_; }
  bool IsSelect() const { return isSelect_; }
  void UpdateState();  // it may be hers now: then nobody can choose it
  COMPONENT(Component, place, light, select, tag, icon, coin, price, infoButton)

 protected:
  void OnCreated() override;

 private:
  void ShowState();
  FestivalPiece piece_;
  bool isSelect_ = false, canChoose_ = false;
};

class FestivalDecoPopup : public EventPanel {
 public:
  Ref<SceneObject> items;
  Ref<QzButton> buy, seeMore;  // she is at home: it leads to her studio
  Ref<QzButton> places;        // while too few places are open: she is left before them
  Color tooDear;               // of the sum, while she can't pay it

  static Task<PopupShowResult> Show(bool isSeeMore);  // not while nothing of it is missing
  COMPONENT(EventPanel, items, buy, seeMore, places, tooDear)

 protected:
  void OnUpdate() override;  // it closes with the festival

 private:
  void ShowUI(bool isSeeMore);
  void UpdateSelect();
  void OnClickBuy();
  Task<> OfferCoins();
  Task<> Present(std::vector<FestivalPiece> bought);
  std::vector<FestivalDecoItem*> Selected() const;
  int TotalCount() const;

  FestivalSale sale_;
  Color usual_;
};

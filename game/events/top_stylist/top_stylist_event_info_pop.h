// TopStylistEventInfoPop: the event's page in the missions' panel: her battles, each with its place, its occasions and what every
// place brings; below them those that she has played.
#pragma once
#include <vector>

#include "game/events/event_info_page.h"

class Image;
class LoadableImage;
class ScrollView;
class WaitView;
struct TopStylistBattleConfig;

class TopStylistEventInfoRankingItem : public Component {  // a step of the podium
 public:
  Ref<Text> placeText, descText, countText;
  Ref<LoadableImage> iconImage;
  Ref<SceneObject> rewardItem;

  void Init(const TopStylistBattleConfig& battle, int place);  // from 0
  COMPONENT(Component, placeText, descText, countText, iconImage, rewardItem)
};

class TopStylistEventInfoItem : public Component {  // a battle
 public:
  Ref<Text> titleText, descText;
  Ref<LoadablePicture> bgImage;
  COMPONENT(Component, titleText, descText, bgImage)
  void Init(const TopStylistBattleConfig& battle);
};

class TopStylistEventInfoPlayed : public TopStylistEventInfoItem {
 public:
  Ref<Image> placeIcon;
  Ref<Text> placeText, place;
  std::vector<SpriteName> rosettes;  // of the places, from the first on
  COMPONENT(TopStylistEventInfoItem, placeIcon, placeText, place, rosettes)
  void ShowPlace(int playerRanking);
};

class TopStylistEventInfoPop : public EventInfoPage {
 public:
  Ref<SceneObject> rows, nextBattleTagGo, completedTagGo;
  Ref<ScrollView> m_ScrollRect;
  Ref<TopStylistEventInfoItem> nextItem;  // the originals
  Ref<TopStylistEventInfoPlayed> playedItem;

  void SetEvent(Ref<IEvent> event) override;
  COMPONENT(EventInfoPage, rows, nextBattleTagGo, completedTagGo, m_ScrollRect, nextItem, playedItem)

 protected:
  std::string Place() const override;

 private:
  void AddNext(const TopStylistBattleConfig& battle, bool isOpen);
};

std::string TopStylistPlaceText(int place);  // "First place", from 0

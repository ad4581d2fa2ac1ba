// ZodiacMainPopup: the sky of a sign. Since her last visit her coins have lit more of it: a line climbs from star to star, up to
// the gown that waits on the clouds. A star that shines gives what it holds; any other one leads to more coins.
#pragma once
#include "engine/base/task.h"
#include "game/events/currency_board.h"
#include "game/events/zodiac/zodiac_reward_view.h"

class LoadablePicture;
class ScrollView;

class ZodiacMainPopup : public CurrencyBoard<ZodiacEvent> {
 public:
  Ref<QzButton> m_BackButton;
  Ref<ScrollView> scroll;
  Ref<SceneObject> track, way;     // way: the lines that lead to each star, as bright as they are lit
  Ref<SceneObject> m_ExpView;      // how many coins the line shows, at its end
  Ref<Text> m_TextExpView, title;  // title: whose sign it is
  Ref<Image> signLeft;
  Ref<LoadablePicture> person;
  std::vector<Ref<ZodiacRewardView>> m_RewardViews;

  COMPONENT(UIPanel, m_BackButton, intro, scroll, track, way, m_ExpView, m_TextExpView, title, signLeft,
            person, m_RewardViews)

 protected:
  void ShowEvent() override;

 private:
  Task<> Present();
  Task<> MoveExpBar();  // the line climbs to what she has now
  void ShowNextPresent();
  void ShowCoins(float fill);
  void UpdateStars(int coins);
  void OnClickStar(ZodiacRewardView& star);
  Task<> PlayRewardClaim(Ref<ZodiacRewardView> star);
  Task<> OfferCoins();

  std::vector<float> lengths_;  // of the whole lines
  int shown_ = 0;               // coins
};

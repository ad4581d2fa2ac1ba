// ZodiacMainPopup: the sky of a sign. Since her last visit her coins have lit more of it: a line climbs from star to star, up to
// the gown that waits on the clouds. A star that shines gives what it holds; any other one leads to more coins.
#pragma once
#include "engine/base/task.h"
#include "game/events/zodiac/zodiac_reward_view.h"
#include "game/ui/panels/ui_panel.h"

class LoadablePicture;
class QzButton;
class ScrollView;

class ZodiacMainPopup : public UIPanel {
 public:
  Ref<QzButton> m_BackButton, m_buttonIntro;
  Ref<ScrollView> scroll;
  Ref<SceneObject> track, way;  // way: the lines that lead to each star, as bright as they are lit
  Ref<SceneObject> m_ExpView;   // how many coins the line shows, at its end
  Ref<Text> m_TextExpView, title;  // title: whose sign it is
  Ref<Image> signLeft;
  Ref<LoadablePicture> person;
  std::vector<Ref<ZodiacRewardView>> m_RewardViews;

  static Task<> Open(Ref<ZodiacEvent> event);
  void OnShow(const Arguments& args) override;
  void OnDispose() override;
  COMPONENT(UIPanel, m_BackButton, m_buttonIntro, scroll, track, way, m_ExpView, m_TextExpView, title,
            signLeft, person, m_RewardViews)

 private:
  Task<> Present();
  Task<> MoveExpBar();  // the line climbs to what she has now
  void ShowNextPresent();
  void ShowCoins(float fill);
  void UpdateStars(int coins);
  void OnClickStar(ZodiacRewardView& star);
  Task<> PlayRewardClaim(Ref<ZodiacRewardView> star);
  Task<> OfferCoins();

  Ref<ZodiacEvent> event_;
  std::vector<float> lengths_;  // of the whole lines
  int shown_ = 0;               // coins
};

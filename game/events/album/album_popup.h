// DARRewardView: the album of postcards. Each page is a place with its stamps; what is to wear goes into the letter box. She
// takes as many stamps as she likes, each is shown in its turn, and after the last one the album closes.
//
//   if (co_await DARRewardView::Show("auto") == AlbumEnd::Missions) ...   // it ends when the album is closed
#pragma once
#include <deque>
#include <string>
#include <vector>

#include "game/events/album/album.h"
#include "game/ui/panels/ui_panel.h"

class Animator;
class DARPageNavigation;
class DARRewardItemView;
class DARRewardSetView;
class QzButton;
class ScrollRectPage;
class Text;

// Missions: she went there for her next stamp. Complete: the album is full. NotOpen: it can't open, or is open already.
enum class AlbumEnd { Closed, Missions, Complete, NotOpen };

class DARRewardView : public AnsweredPanel<AlbumEnd> {
 public:
  std::vector<Ref<SceneObject>> setRoots;  // a place for each page
  std::vector<std::string> places;         // their pictures
  Ref<ScrollRectPage> scrollRect;
  Ref<DARPageNavigation> pageNavigation;
  Ref<SceneObject> rewardFlyTarget, finalRewardAvailableParticle, rewardProgressBar;
  Ref<Animator> voucher;  // the letter box, if there is one
  Ref<Text> rewardCountText, finalRewardText;
  Ref<QzButton> finalRewardButton, leftArrowButton, rightArrowButton, closeButton;

  // With a stamp: on its page, and takes it.
  static Task<AlbumEnd> Show(std::string openType, std::string stampId = {});
  COMPONENT(UIPanel, setRoots, places, scrollRect, pageNavigation, rewardFlyTarget,
            finalRewardAvailableParticle, rewardProgressBar, voucher, rewardCountText, finalRewardText,
            finalRewardButton, leftArrowButton, rightArrowButton, closeButton)

 protected:
  void OnCreated() override;
  void OnShow(const Arguments& args) override;
  bool OnBackButtonPress() override;

 private:
  struct Present {
    RewardList rewards;
    Ref<SceneObject> from;
  };
  DARRewardSetView* Page(int page);  // made when it comes into sight; null: there is none
  Task<> TurnToToday();
  void TurnTo(int page, bool isGliding);
  void ShowArrows();
  void OnTap(DARRewardItemView& stamp);
  void ShowNextStart(SceneObject& stamp);
  void TakeLast();
  Task<> TakeLater(std::string stampId);
  void Take(RewardList rewards, SceneObject* from);
  Task<> ShowPresents();
  Task<> ShowPresent(Present present);
  void ShowPieces(bool isGrowing);
  void ShowTip(const std::string& text, SceneObject& place);
  void Close();

  const Album* album_ = nullptr;
  std::vector<Ref<DARRewardSetView>> pages_;
  std::deque<Present> waiting_;
  Task<> showing_;
  AlbumEnd end_ = AlbumEnd::Closed;
  Ref<class GameTipView> tip_;
};

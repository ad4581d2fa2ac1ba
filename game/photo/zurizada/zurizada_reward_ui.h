// ZurizadaRewardUI: how a look of the day went, with a photo of it pegged to the sheet; what she gets; and what comes next: home,
// or the next look, at once or after a wait that she skips.
#pragma once
#include "game/photo/photos.h"
#include "game/photo/zurizada/zurizada_day.h"
#include "game/ui/panels/ui_panel.h"

class GameMissionRewardLayout;
class Picture2D;
class QzButton;
class Text;
class WaitView;

class ZurizadaRewardUI : public UIPanel {
 public:
  Ref<Text> winTitle, subTitle, scoreTotal, scoreRequire;
  Ref<SceneObject> celebrationParticles, _fireWorkStarsWiw, winClaimRoot, nextBtnRoot;
  Ref<SceneObject> winObj, loseObj;  // the photo: a good one, or one that missed her head
  Ref<GameMissionRewardLayout> winRewardItems;
  Ref<WaitView> wait;
  Ref<QzButton> winClaimBtn, btnStart;

  // True: she plays on at once. The photo may still be on its way.
  static Task<bool> Show(ZurizadaResult result, Task<Photos> photos, Ref<Role> herself);
  COMPONENT(UIPanel, winTitle, subTitle, scoreTotal, scoreRequire, celebrationParticles, _fireWorkStarsWiw,
            winClaimRoot, nextBtnRoot, winObj, loseObj, winRewardItems, wait, winClaimBtn, btnStart)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Fill();
  Task<> Open();
  Task<> HangUp(Task<Photos> photos);
  Task<> Claim(bool goesOn);

  ZurizadaResult result_;
  TaskSource<bool> end_;
  bool isOpen_ = false;
};

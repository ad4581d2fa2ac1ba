// StarUpPopup: a piece of the player's wardrobe, turning in the light: what its power is made of, and what the next star takes
// and adds. What she doesn't own is shown without stars.
#pragma once
#include <optional>

#include "engine/base/task.h"
#include "game/common/wardrobe/star_up.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class PiecePreview;
class QzButton;
class StarRow;
class StarUpCounters;
class StarUpPrice;
class StarUpResult;
class Text;

class StarUpPopup : public UIPanel {
 public:
  Ref<Text> title, kindName, kindPower, rarityPower, starPower, power, nextPower, starsNow, starsNext;
  Ref<SceneObject> frame, signs, kindIcon, rarityIcon, next, raise,
      lock;  // next, raise: only below the highest star
  Ref<PiecePreview> preview;
  Ref<LoadableImage> flatIcon;  // in place of a model that can't be shown
  Ref<StarRow> stars;
  Ref<StarUpPrice> price;
  Ref<StarUpCounters> counters;
  Ref<QzButton> _mButtonClose, _mButtonStarUp;
  Ref<StarUpResult> _mStarUpEffect;
  Color gainColor, noGainColor;  // of what stars add

  void Init(const PropBagData& piece);
  Task<std::optional<WardrobeGain>> End() { return end_.Task(); }  // what a new star has brought the wardrobe
  COMPONENT(UIPanel, title, kindName, kindPower, rarityPower, starPower, power, nextPower, starsNow,
            starsNext, frame, signs, kindIcon, rarityIcon, next, raise, lock, preview, flatIcon, stars, price,
            counters, _mButtonClose, _mButtonStarUp, _mStarUpEffect, gainColor, noGainColor)

 protected:
  void OnCreated() override;
  void OnLateUpdate() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Fill();
  void OpenLock();
  void ShowSigns();
  Task<> ShowPiece();
  Task<> RaiseStar();
  const PropBagData* piece_ = nullptr;
  std::optional<WardrobeGain> gain_;
  bool isUnlocking_ = false;
  bool isRising_ = false;  // also while she gets what she lacks for it
  TaskSource<std::optional<WardrobeGain>> end_;
};

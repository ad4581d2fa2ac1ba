// MissionStarUpgradeView: the client is nearly happy: a star for one piece that she wears brings the mission's next one.
#pragma once
#include "engine/base/task.h"
#include "game/common/wardrobe/next_star.h"
#include "game/ui/panels/ui_panel.h"

class PieceCell;
class QzButton;
class StarRow;
class StarUpCounters;
class StarUpPrice;
class StarUpResult;
class Text;

class MissionStarUpgradeView : public UIPanel {
 public:
  // Hidden once the stars are bought, to leave the screen to m_StarUpEffect.
  Ref<SceneObject> sheet;
  Ref<Text> m_TextScoreNeed, m_LeftLevel, m_RightLevel, m_TextScoreAdd;
  Ref<StarRow> reached;
  Ref<SceneObject> nextStar;
  Ref<PieceCell> m_RightItem;
  Ref<StarUpPrice> price;
  Ref<StarUpCounters> counters;
  Ref<QzButton> m_ButtonGiveUp, m_ButtonUpgrade;
  Ref<StarUpResult> m_StarUpEffect;

  void Init(const NextStar& offer, int starsReached);
  // Completes when the panel is destroyed, with true only if the stars were bought.
  Task<bool> End() { return end_.Task(); }
  COMPONENT(UIPanel, sheet, m_TextScoreNeed, m_LeftLevel, m_RightLevel, m_TextScoreAdd, reached, nextStar,
            m_RightItem, price, counters, m_ButtonGiveUp, m_ButtonUpgrade, m_StarUpEffect)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Upgrade();
  // A copy of the offer, but it still points to the piece, which must outlive the panel.
  NextStar offer_;
  // isUpgraded_ is the answer End gives; isRising_ holds off a second purchase while
  // NoEnough::Cover is waiting.
  bool isUpgraded_ = false, isRising_ = false;
  TaskSource<bool> end_;
};

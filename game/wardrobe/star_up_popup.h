// StarUpPopup: a piece of the wardrobe: what its power is made of, and what the next star adds. What she doesn't own can
// be bought here.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class PropBagData;
class QzButton;
class StarRow;
class Text;

class StarUpPopup : public UIPanel {
 public:
  Ref<Text> title, story, power, gain, boosters, coins;
  Ref<SceneObject> piece, gainRow, costs;
  Ref<LoadableImage> pieceIcon, boosterIcon;
  Ref<StarRow> stars;
  Ref<QzButton> m_ButtonClose, _mButtonStarUp, buyButton;

  static Task<> Open(const PropBagData& piece);
  COMPONENT(UIPanel, title, story, power, gain, boosters, coins, piece, gainRow, costs, pieceIcon,
            boosterIcon, stars, m_ButtonClose, _mButtonStarUp, buyButton)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  void Fill();
  void RaiseStar();
  void Buy();
  const PropBagData* piece_ = nullptr;
};

// PieceCell: a piece of clothing, a look or a colour in the lists of the dress-up and the wardrobe.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"

class LoadableImage;
class PropBagData;
class StarRow;
class Text;

class PieceCell : public Component {
 public:
  Ref<LoadableImage> icon;
  Ref<StarRow> stars;
  Ref<SceneObject> tick, worn, footer, mark, signs, jewels, isNew, up;  // up: its next star can be paid
  Ref<Text> label;
  Color color, tooDearColor;   // of the number at its foot
  Vector2 iconSize, lookSize;  // lookSize: of hair, makeup and colours

  void ShowForLook(const PropBagData& piece, bool isWorn);  // with its power, and what wishes ask for
  struct State {
    bool isLocked = false;  // its collection isn't hers
    bool canRise = false, isNew = false;
  };
  void ShowInWardrobe(const PropBagData& piece, State state);
  const PropBagData* Piece() const { return piece_; }
  COMPONENT(Component, icon, stars, tick, worn, footer, mark, signs, jewels, isNew, up, label, color,
            tooDearColor, iconSize, lookSize)

 private:
  void Show(const PropBagData& piece);
  void ShowPrice(bool isWorn);
  void ShowSigns();
  const PropBagData* piece_ = nullptr;
};

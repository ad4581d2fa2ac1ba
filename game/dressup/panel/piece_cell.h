// PieceCell: a piece of clothing, a look or a colour in the lists of the dress-up.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"

struct DressupPiece;
class LoadableImage;
class StarRow;
class Text;

class PieceCell : public Component {
 public:
  Ref<LoadableImage> icon;
  Ref<StarRow> stars;
  Ref<SceneObject> tick, worn, footer, mark, signs, jewels;
  Ref<Text> label;

  Color color, tooDearColor;  // of the number at its foot

  void Show(const DressupPiece& piece, bool isWorn);
  const DressupPiece* Piece() const { return piece_; }
  COMPONENT(Component, icon, stars, tick, worn, footer, mark, signs, jewels, label, color, tooDearColor)

 private:
  void ShowFooter(bool isWorn);
  void ShowSigns();
  const DressupPiece* piece_ = nullptr;
};

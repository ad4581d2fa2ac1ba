// PieceCell: a piece of clothing, a look or a colour in the lists of the dress-up and the wardrobe.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/common/mission/requirement.h"

class Image;
class LoadableImage;
class LoadablePicture;
class PropBagData;
class QzButton;
class StarRow;
class Text;

class PieceCell : public Component {
 public:
  Ref<LoadableImage> icon;
  Ref<StarRow> stars;
  Ref<SceneObject> tick, worn, footer, mark, signs, jewels, isNew, up, sale;
  Ref<QzButton> action;  // on the lower half of what she wears: it is bought there, or gets its next star
  Ref<SceneObject> buy, rise;  // its two looks
  Ref<Text> buyLabel;
  Ref<Image> buyIcon;
  Ref<StarRow> riseStars;
  Ref<Text> saleText, usual;  // usual: the price without the sale
  Ref<SceneObject> giver, inOffer;
  Ref<LoadablePicture> giverPicture;
  Ref<Text> label;
  Color color, tooDearColor;   // of the number at its foot
  Vector2 iconSize, lookSize;  // lookSize: of hair, makeup and colours

  struct State {
    bool isWorn = false;
    bool isLocked = false;                // its collection isn't hers
    bool isLent = false;                  // she may wear it here
    int wornInRound = 0;                  // an earlier one: it rests now
    std::string giver;                    // a client who gives it for her mission; empty: none
    bool canRise = false, isNew = false;  // canRise: she can pay its next star
    std::string hairColor;                // that hair styles are shown in; empty: their own
  };
  void ShowForLook(const PropBagData& piece, State state);  // with its power, and what wishes ask for
  void ShowInWardrobe(const PropBagData& piece, State state);
  void PulseSigns(const std::vector<RequirementConfig>& wishes, const std::vector<DressTag1>& bonusTags);
  const PropBagData* Piece() const { return piece_; }
  static Ref<PieceCell> Find(const SceneObject& list, const PropBagData* piece);  // null: out of sight
  COMPONENT(Component, icon, stars, tick, worn, footer, mark, signs, jewels, isNew, up, sale, action, buy,
            buyLabel, buyIcon, rise, riseStars, saleText, usual, giver, inOffer, giverPicture, label, color,
            tooDearColor, iconSize, lookSize)

 private:
  void Show(const PropBagData& piece, const std::string& hairColor = {});
  void ShowPrice();
  void ShowPower(bool isLocked = false);
  void ShowRest(int round);
  void ShowId();
  void ShowSigns();
  const PropBagData* piece_ = nullptr;
  std::string hairColor_;
};

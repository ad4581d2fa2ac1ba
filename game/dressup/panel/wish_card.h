// WishCard: what the client wants, and which styles her mission likes. Each row follows what she wears.
#pragma once
#include <vector>

#include "game/common/dressup.h"

struct PropItemConfig_Dress;

class WishCard : public Component {
 public:
  Ref<SceneObject> wishes, bonusTitle, bonuses;

  void Show(const DressupOrder& order);
  void Follow(const std::vector<const PropItemConfig_Dress*>& worn);
  bool AreAllMet() const { return areAllMet_; }
  COMPONENT(Component, wishes, bonusTitle, bonuses)

 private:
  std::vector<RequirementConfig> requirements_;
  std::vector<DressTag1> bonusTags_;
  bool areAllMet_ = false;
};

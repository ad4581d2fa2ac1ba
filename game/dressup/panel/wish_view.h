// WishView: one wish of a client. It counts what she wears of it.
#pragma once
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/common/mission/requirement.h"

class Text;

class WishView : public Component {
 public:
  Ref<SceneObject> signs, lines;  // conditions side by side, or each with its name
  Ref<SceneObject> open, tick, counter, light;
  Ref<Text> count;
  Color metColor, openColor;  // of the count

  void Show(const RequirementConfig& wish);
  void Follow(const std::vector<const PropItemConfig_Dress*>& worn);
  void Expand(bool isExpanded);
  bool IsMet() const { return isMet_; }
  void SetLight(bool isOn);  // while it keeps a look from being submitted
  COMPONENT(Component, signs, lines, open, tick, counter, light, count, metColor, openColor)

 private:
  RequirementConfig wish_;
  bool isMet_ = false;
};

// WishCard: what the client wants, and which styles her mission likes. Each row follows what she wears.
#pragma once
#include <optional>
#include <vector>

#include "game/common/dressup.h"
#include "game/dressup/lists/dressup_lists.h"

class QzButton;
class WishView;

class WishCard : public Component {
 public:
  Ref<SceneObject> wishes, bonusTitle, bonuses;
  Ref<QzButton> expand;  // names the conditions of wishes that have several

  std::function<void(const std::string&)> onExplain;  // a wish or a style was tapped: what it means

  void Show(const DressupOrder& order);
  void Follow(const std::vector<const PropItemConfig_Dress*>& worn);
  void Pulse(const DressupLists::Sections& pieces);  // what these could meet
  void SetLights(bool isOn);                         // on the wishes that are still open
  void Flash();                                      // them, and the styles that nothing meets yet
  std::optional<std::size_t> FirstOpen() const;
  bool AreAllMet() const { return !FirstOpen(); }
  COMPONENT(Component, wishes, bonusTitle, bonuses, expand)

 protected:
  void OnCreated() override;

 private:
  void Expand();
  std::vector<Ref<WishView>> views_;
  std::vector<DressTag1> bonusTags_;
  bool isExpanded_ = false;
};

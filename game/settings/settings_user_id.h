// SettingsUserId: the id by which our support finds a player. She sees its beginning and copies all of it.
#pragma once
#include "engine/scene/component.h"

class GameTipView;
class QzButton;
class Text;

class SettingsUserId : public Component {
 public:
  Ref<Text> textID;
  Ref<QzButton> buttonCopy;
  COMPONENT(Component, textID, buttonCopy)

 protected:
  void OnCreated() override;

 private:
  void Copy();
  Ref<GameTipView> tip_;
};

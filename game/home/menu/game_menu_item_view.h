// GameMenuItemView: one place of the home's menu.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_state.h"

class Text;

class GameMenuItemView : public Component {
 public:
  GameStateType m_GameStateType = GameStateType::None;
  std::string panel;                            // the path of what it opens; empty for the home itself
  EFtueStageType stage = EFtueStageType::None;  // a guide shows it then; none: it is always there
  bool leavesHome = false;                      // its panel has the whole screen, and comes home by itself
  Ref<SceneObject> selectUI;                    // shows while it is chosen
  Ref<Text> label;
  Ref<SceneObject> dot;      // something waits there
  Color color, chosenColor;  // of the label

  bool Exists() const;  // its panel is a part of this game, and she knows it
  void SetSelect(bool isSelected);
  COMPONENT(Component, m_GameStateType, panel, stage, leavesHome, selectUI, label, dot, color, chosenColor)
};

// ChallengePKWinView: whose title page it is: her face and name, and a kiss that lands last.
#pragma once
#include <memory>
#include <string>

#include "engine/ui/image.h"

class Text;

class ChallengePKWinView : public Component {
 public:
  Ref<SceneObject> m_PlayerRoot, m_OpponentRoot;
  Ref<Picture2D> winPlayerIcon, winOpponentIcon;
  Ref<Text> winPlayerName, winOpponentName;

  void ShowWin(bool isPlayer, const std::string& name, std::shared_ptr<const Texture> face);
  COMPONENT(Component, m_PlayerRoot, m_OpponentRoot, winPlayerIcon, winOpponentIcon, winPlayerName,
            winOpponentName)
};

// Behind both women: a studio, then the winner's title page in her colour.
class ChallengePKBgCanvasView : public Component {
 public:
  Ref<SceneObject> m_PlayerRoot, m_OpponentRoot;

  static Ref<ChallengePKBgCanvasView> Create();  // null when there is no stage
  void ShowWin(bool isPlayer);
  COMPONENT(Component, m_PlayerRoot, m_OpponentRoot)
};

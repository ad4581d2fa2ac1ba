// ChallengePKControl: a battle on the screen: her rival is found, both looks are counted, and the better one gets the title
// page. It books nothing.
//
//   const Ref<ChallengePKControl> battle = co_await ChallengePKControl::Open({.player = herself, .dressIds = look.dressIds}, day);
//   const BattleScores scores = co_await battle->Play();   // the title page stays until the panel is closed
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/characters/role/role.h"
#include "game/events/challenge/challenge_rival.h"
#include "game/ui/panels/ui_panel.h"

class ChallengeMission;
class ChallengePKBgCanvasView;
class ChallengePKScoreView;
class ChallengePKSearchView;
class ChallengePKWinView;
class QzButton;
class Texture;

struct BattleScores {
  int player = 0, rival = 0;
};

class ChallengePKControl : public UIPanel {
 public:
  static inline int debugPose = -1,
                    debugScore = -1;  // for testers: her pose, and the least that her look is worth

  Ref<ChallengePKSearchView> m_SearchRoot;
  Ref<ChallengePKScoreView> m_ScoreRoot;
  Ref<ChallengePKWinView> m_WinRoot;
  Ref<QzButton> m_SkipBtn;
  float apart = 0.3f;  // metres from the middle
  float turned = 10;   // degrees towards each other
  float step = 0.2f;   // so far the winner comes forward, and the other one goes back

  static Task<Ref<ChallengePKControl>> Open(Ref<Role> player, const ChallengeMission& day);
  // `player` stands on the stage in `dressIds`.
  Task<BattleScores> Play(std::vector<std::string> dressIds, const ChallengeMission& day);
  COMPONENT(UIPanel, m_SearchRoot, m_ScoreRoot, m_WinRoot, m_SkipBtn, apart, turned, step)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override { return true; }  // it ends by itself

 private:
  void Judge(const std::vector<std::string>& dressIds, const ChallengeMission& day);
  Task<> FindRival(std::string battle);
  Task<> ComeIn();
  Task<> Count();
  Task<> ShowWinner();
  bool IsGone() const { return IsDying() || !player_; }

  Ref<Role> player_, opponent_;
  Ref<ChallengePKBgCanvasView> ground_;
  MissionScore score_;
  ChallengeRival rival_;
  std::string playerName_, rivalName_;
  std::shared_ptr<const Texture> playerFace_, rivalFace_;
  std::optional<Vector3> adviserPlace_;  // where the rival stands, others talk
  bool isSkipped_ = false;
};

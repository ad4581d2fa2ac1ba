// RewardScoreView: the score of a look, part by part, as the cut-scene calls them up. Each part's score shows beside it on
// her, bursts and flies into the total; the bar fills, and a star lights as the bar passes it.
#pragma once
#include <vector>

#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "game/core/basics/arguments.h"
#include "game/items/scoring/mission_score.h"
#include "game/missions/client_mission_config.h"

class Animator;
class ParticleEmitter;
class Slider;
class Text;

// The score of one part, in its place beside her.
class ScoreItemView : public Component {
 public:
  Ref<SceneObject> scoreItemObj;  // all of it but the sparks
  Ref<Image> dressIcon;
  Ref<Text> scoreText, textAddScore;  // textAddScore: what a new star has added
  Ref<ParticleEmitter> effect;

  void Show(const ScoreCategoryData& part, int added);
  void Burst(SceneObject& total);  // flies there
  void Hide();
  COMPONENT(Component, scoreItemObj, dressIcon, scoreText, textAddScore, effect)
};

// A star on the bar, and the score that it takes.
class DressupScoreStarView : public Component {
 public:
  Ref<Image> star;
  Ref<Text> text1;
  Ref<SceneObject> shine;
  Color scoreNormal, scoreComplete;  // of the text

  void Init(int score);
  void Show();
  bool InShow() const { return isLit_; }
  bool InShowComplete() const;  // it has just been lit
  COMPONENT(Component, star, text1, shine, scoreNormal, scoreComplete)

 private:
  bool isLit_ = false;
  double litAt_ = 0;
};

class RewardScoreView : public Component {
 public:
  Ref<SceneObject> effectRoot;  // the places of the parts' scores, as she stands on a high screen
  Ref<Slider> scoreBar;
  Ref<Text> totalScoreText;
  Ref<SceneObject> winScoreBarObj;                // shows once the bar is full
  Ref<SceneObject> bonusTipObj;                   // names the mission's styles
  Ref<Animator> ani;                              // of bar and total
  std::vector<Ref<ScoreItemView>> scoreTrans;     // a place for each ScoreCategoryType, from Shirt on
  std::vector<Ref<DressupScoreStarView>> _stars;  // from the first one on

  // From zero. `improved` has got a star since the last time, which adds so much.
  void ShowRewardScore(const MissionScore& score, const ClientMissionConfig& mission,
                       DressCategory improved = DressCategory::None, int added = 0);
  void OnSkip();            // all at once
  bool InScoreAni() const;  // something still moves
  COMPONENT(Component, effectRoot, scoreBar, totalScoreText, winScoreBarObj, bonusTipObj, ani, scoreTrans,
            _stars)

 protected:
  void OnCreated() override;

 private:
  void OnPlayScoreAni(const Arguments& arguments);
  void OnShowBonusTip();
  Task<> ShowPart(ScoreCategoryType category);
  float ShowTotalScoreAni(int toScore);  // answers how long it takes
  void ShowScore(int score);
  void HideParts();

  MissionScore score_;
  ClientMissionConfig mission_;
  DressCategory improved_ = DressCategory::None;
  int added_ = 0;
  int counted_ = 0;   // of the parts that have come so far
  int shown_ = 0;     // by the total
  int counting_ = 0;  // the tween
  int run_ = 0;       // parts of an earlier one don't go on
  bool isSkipped_ = false;
  double skippedAt_ = -10;
};

// How much of the bar a score fills: each star has an equal part of it, whatever its points.
float ShareOfBar(int score, const ClientMissionConfig& mission);

// ZodiacRewardView: one star of the track and what it holds (parts/ZodiacStar). All of it is one button.
#pragma once
#include <functional>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Area;
class Image;
class LoadableImage;
class Text;
class ZodiacEvent;
struct ZodiacRewardConfig;

class ZodiacRewardView : public Component {
 public:
  enum RewardState { None, Lock, Claim, Finish };

  Ref<Area> thread;                             // from the star to its present
  Ref<SceneObject> m_BgExpLock, next, reached;  // the star: far away, the next one, shining
  Ref<Text> m_TextExp, m_TextReward;
  Ref<Image> m_BgNormal, jewels;
  Ref<LoadableImage> m_RewardIcon, m_RewardIconFinish;
  Ref<SceneObject> m_TextRewardRoot, m_DoneRoot, claimable, claim;
  Color lit;  // of its thread

  std::function<void(ZodiacRewardView&)> onClick;

  void Init(const ZodiacEvent& event, const ZodiacRewardConfig& star);
  // As the track shows it with so many coins. Of all that can be claimed, only the lowest says so.
  void UpdateData(int coins, bool isNext, bool isLowestClaim);
  void ShowStartAnimation();
  const ZodiacRewardConfig& Config() const { return *star_; }
  RewardState State() const { return state_; }
  COMPONENT(Component, thread, m_BgExpLock, next, reached, m_TextExp, m_TextReward, m_BgNormal, jewels,
            m_RewardIcon, m_RewardIconFinish, m_TextRewardRoot, m_DoneRoot, claimable, claim, lit)

 protected:
  void OnCreated() override;

 private:
  Ref<ZodiacEvent> event_;
  const ZodiacRewardConfig* star_ = nullptr;
  RewardState state_ = None;
};

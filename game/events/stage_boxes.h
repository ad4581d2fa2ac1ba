// StageBoxes: the five boxes at the foot of a game, one for each of its boards. A tap shows what is in one; the next one shows it
// by itself. Treasure and sorting table share them.
#pragma once
#include <string>
#include <vector>

#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/events/currency_run.h"
#include "game/items/rewards/reward_module.h"

class Image;
class LoadableImage;
class Text;

struct StageEventConfig : CurrencyEventConfig {
  static constexpr int STAGES = 5;
  std::string Box1_Item1, Box1_Item2, Box1_Item3, Box2_Item1, Box2_Item2, Box2_Item3, Box3_Item1, Box3_Item2,
      Box3_Item3, Box4_Item1, Box4_Item2, Box4_Item3, Box5_Item1, Box5_Item2, Box5_Item3;
  RECORD_OF(CurrencyEventConfig, Box1_Item1, Box1_Item2, Box1_Item3, Box2_Item1, Box2_Item2, Box2_Item3,
            Box3_Item1, Box3_Item2, Box3_Item3, Box4_Item1, Box4_Item2, Box4_Item3, Box5_Item1, Box5_Item2,
            Box5_Item3)

  std::vector<std::string> StageItems(int stage) const;  // ids, from stage 1
  RewardList OpenBox(int stage) const;                   // gives them
};

class StageBoxView : public Component {  // the part StageBox
 public:
  Ref<Image> m_bg, m_Icon;
  Ref<SceneObject> m_Guide, m_GuideLight, m_Arrow, m_Ok, m_Number, m_Bg2, m_Bg3;
  Ref<Text> m_Txt;
  std::vector<Ref<LoadableImage>> m_Bg2Images, m_Bg3Images;

  enum Look { Later, Now, Done };
  void Show(int stage, Look look, const std::vector<std::string>& items);
  void OnBubbleClick();
  void Hide();
  bool IsBubbleShown() const;
  COMPONENT(Component, m_bg, m_Icon, m_Guide, m_GuideLight, m_Arrow, m_Ok, m_Number, m_Bg2, m_Bg3, m_Txt,
            m_Bg2Images, m_Bg3Images)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  Look look_ = Later;
  int stage_ = 0;
  std::size_t itemCount_ = 0;
};

class StageBoxes : public Component {
 public:
  std::vector<Ref<StageBoxView>> boxes;
  // `stage` is the one that she plays; after the last one it is one more.
  void Show(const StageEventConfig& row, int stage);
  void ShowBubble(int stage);
  Task<> LightUp();  // one after the other, while her guide speaks of them
  void Dim();
  // A box opens, and what was in it is presented. It was hers before.
  Task<> Present(int stage, RewardList rewards, PopupReport report = {});
  COMPONENT(Component, boxes)
};

// Rewards in rows: few of them stand in the middle, many scroll, and they appear one after the other.
#include "engine/motion/animation_clip.h"
#include "engine/ui/scroll_view.h"
#include "game/items/catalogue/prop_item_config.h"
#include "game/items/rewards/game_reward.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/game_reward_scroll_rect.h"
#include "tests/game/ui/ui_test.h"
#include "tests/source_folder.h"

namespace {

class RewardRowsTest : public UITest {
 protected:
  // The rows are instantiated from the built content, so its folder has to be set before ShowRows
  // is called.
  RewardRowsTest() {
    GameFolders().readOnly = SourceFile("/build/content");
    config.id = "SoftCurrency";
    config.category = PropCategory::SoftCurrency;
  }
  // The amounts run from 1 to count. The rewards stay in the fixture, because the tests later look
  // up views by these same objects.
  GameRewardScrollRect& ShowRows(int count) {
    for (int i = 0; i < count; ++i) rewards.push_back(new GameReward(config, i + 1, PropSource::Default));
    const Ref<SceneObject> object = Instantiate("parts/RewardRows", manager.UIRoot()->Owner());
    auto& rows = *object->Get<GameRewardScrollRect>();
    rows.Init(rewards);
    Frames(1);
    return rows;
  }
  // Gives one digit for each row: five rewards in rows of two read as 221.
  static std::string Sizes(const GameRewardScrollRect& rows) {
    std::string sizes;
    for (const Ref<GameRewardItemGroup>& row : rows.RewardElements())
      sizes += std::to_string(row->_rewardNumberItemViews.size());
    return sizes;
  }
  PropItemConfig config;
  std::vector<Ref<GameReward>> rewards;
};

TEST_F(RewardRowsTest, FourStandInTheMiddle) {
  const GameRewardScrollRect& rows = ShowRows(4);
  EXPECT_EQ(Sizes(rows), "22");
  EXPECT_FALSE(rows.scrollRect->Owner()->IsActive());
}

TEST_F(RewardRowsTest, FiveScrollAndAppearOneByOne) {
  GameRewardScrollRect& rows = ShowRows(5);
  EXPECT_EQ(Sizes(rows), "221");
  EXPECT_TRUE(rows.scrollRect->Owner()->IsActive());
  // Everything is hidden first, so that an alpha above zero can come from PlayShow alone.
  rows.SetRewardActive(false);
  int ended = 0;
  rows.PlayShow([&] { ++ended; });
  const auto alpha = [&](int index) {
    return rows.GetRewardItemView(rewards[std::size_t(index)])->Get<CanvasGroup>()->alpha;
  };
  // The first reward is almost opaque while the fifth has not begun, and scrolling is locked
  // during the show.
  Frames(20);
  EXPECT_GT(alpha(0), 0.9f);
  EXPECT_EQ(alpha(4), 0);
  EXPECT_FALSE(rows.scrollRect->IsEnabled());
  // This makes 86 frames, and the next step 98. The end at 1.5 s is frame 90 at 60 frames a
  // second, so it lies between the two checks.
  Frames(66);
  EXPECT_EQ(ended, 0);
  Frames(12);
  EXPECT_EQ(ended, 1);  // 1.5 s
  EXPECT_TRUE(rows.scrollRect->IsEnabled());
  // This reward has the same config and amount as the first one but is another object: views are
  // found by identity.
  EXPECT_FALSE(rows.GetRewardItemView(new GameReward(config, 1, PropSource::Default)));
}

}  // namespace

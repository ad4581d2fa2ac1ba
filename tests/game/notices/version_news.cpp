/*
 * Checks for which played versions news is due, and when the record of what was told silences it.
 */
#include "game/notices/version_news.h"

#include <gtest/gtest.h>

TEST(VersionNews, ComeOnceWhileTheirVersionIsPlayed) {
  const VersionNews news{.version = 4300, .number = 4301};
  TiskaVersionNotificationSaveData told;
  for (const auto& [played, isDue] :
       std::map<int, bool>{{4200, false}, {4300, true}, {4350, true}, {4400, false}})
    EXPECT_EQ(news.IsDue(played, told), isDue) << played;
  // The number 4301 was told under version 2600, which doesn't count for 4300.
  told = {2600, {4301}};
  EXPECT_TRUE(news.IsDue(4300, told));
  news.MarkTold(told);
  EXPECT_FALSE(news.IsDue(4300, told));
  EXPECT_TRUE((VersionNews{.version = 4300, .number = 4302}.IsDue(4300, told)));
  EXPECT_FALSE(news.IsDue(4300, {4400, {}}));
}

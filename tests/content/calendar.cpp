// Where dates, popups and collections agree: each area writes its own rows, and nobody else's day may be taken.
#include <gtest/gtest.h>

#include <map>

#include "engine/base/date_time.h"
#include "tables.h"

TEST(Calendar, NoTwoEventsBeginOnOneDay) {
  std::map<std::string, std::string> days;
  for (const auto& [id, run] : ReadTable("activityScheduleConfig")) {
    const std::string day = run.Text("StartDate").substr(0, 10);
    if (!day.empty()) EXPECT_EQ(days.try_emplace(day, id).first->second, id) << "both begin on " << day;
  }
}

TEST(Calendar, LargeEventsNeverRunSideBySide) {
  std::map<std::int64_t, std::pair<std::string, DateTime>> runs;  // by their start, with their end
  for (const auto& [id, run] : ReadTable("activityScheduleConfig")) {
    DateTime start;
    const std::string type = run.Text("eventType");
    for (const char* large : {"GetTheLook", "FashionWeek", "Festival", "HiddenTreasure", "Sorting", "Maze"})
      if (type == large && ParseText(run.Text("StartDate"), start))
        runs[start.ticks] = {id, start.AddDays(run.Number("Duration"))};
  }
  ASSERT_FALSE(runs.empty());
  for (auto run = runs.begin(), next = std::next(run); next != runs.end(); ++run, ++next)
    EXPECT_LE(run->second.second.ticks, next->first) << run->second.first << " and " << next->second.first;
}

TEST(Calendar, PopupsHaveTheirOwnPlace) {
  std::map<double, std::string> places;
  for (const auto& [id, popup] : ReadTable("popUpControllerConfig"))
    EXPECT_EQ(places.try_emplace(popup.Number("order"), id).first->second, id)
        << "both have order " << popup.Number("order");
}

TEST(Calendar, ACollectionBelongsToOneEvent) {
  std::map<std::string, std::string> owners;
  for (const auto& file : std::filesystem::directory_iterator(builtContent + "/_GameData")) {
    const std::string table = file.path().stem();
    for (const auto& [id, row] : ReadTable(table))
      for (const char* field : {"CollectionId", "CollectionID"})
        if (const std::string collection = row.Text(field); !collection.empty()) {
          // The weeks of one album share theirs.
          const std::string owner = table == "dailyQuestWeeklyRewards" ? table : table + " " + id;
          EXPECT_EQ(owners.try_emplace(collection, owner).first->second, owner) << "both have " << collection;
          EXPECT_TRUE(Has("propConfigWardrobe", collection)) << owner << " names " << collection;
        }
  }
}

TEST(Calendar, ALevelIntroducesOneFeature) {
  std::map<double, std::string> features;
  for (const auto& [id, row] : ReadTable("featureOpenConfigs"))
    if (!row.Text("introduction").empty())
      EXPECT_EQ(features.try_emplace(row.Number("openLevel"), id).first->second, id)
          << "both are introduced with level " << row.Number("openLevel");
}

// Where dates, popups and collections agree: each area writes its own rows, and nobody else's day may be taken.
#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <set>

#include "engine/base/date_time.h"
#include "tables.h"

TEST(Calendar, NoTwoEventsBeginOnOneDay) {
  std::map<std::string, std::string> days;
  for (const auto& [id, run] : ReadTable("activityScheduleConfig")) {
    const std::string day = run.Text("StartDate").substr(0, 10);
    // try_emplace keeps the first id for a day and hands it back, so a second event on that day
    // compares unequal. The time behind the first ten characters doesn't count, and rows without a
    // date are passed over.
    if (!day.empty()) EXPECT_EQ(days.try_emplace(day, id).first->second, id) << "both begin on " << day;
  }
}

TEST(Calendar, LargeEventsNeverRunSideBySide) {
  // Sorted by start, so looking at neighbours is enough. A run of 7 days from the 1st ends as the
  // 8th begins, and another may start right then. Two with the same start would share one entry;
  // the test above catches those.
  std::map<std::int64_t, std::pair<std::string, DateTime>> runs;  // by their start, with their end
  for (const auto& [id, run] : ReadTable("activityScheduleConfig")) {
    DateTime start;
    const std::string type = run.Text("eventType");
    for (const char* large : {"GetTheLook", "FashionWeek", "Festival", "HiddenTreasure", "Sorting", "Maze"})
      if (type == large && ParseText(run.Text("StartDate"), start))
        runs[start.ticks] = {id, start.AddDays(run.Number("Duration"))};
  }
  // Must stop the test here: with an empty map, the loop below would step past its end.
  ASSERT_FALSE(runs.empty());
  for (auto run = runs.begin(), next = std::next(run); next != runs.end(); ++run, ++next)
    EXPECT_LE(run->second.second.ticks, next->first) << run->second.first << " and " << next->second.first;
}

// Each player meets the contents of a kind in turn: what comes when all were there brings nothing new. Offers don't count.
TEST(Calendar, EachWeekOf2027HasSomethingNewToWin) {
  std::set<int> weeks;  // counted from its first Monday
  const DateTime firstMonday(2027, 1, 4);
  for (const auto& [type, contents] :
       std::map<std::string, std::string>{{"EngagementOffer", "engagementOfferConfig"},
                                          {"FashionWeek", "fashionWeekConfig"},
                                          {"Festival", "festivalEventConfig"},
                                          {"GetTheLook", "getTheLookConfig"},
                                          {"HiddenTreasure", "hiddenEventConfig"},
                                          {"Maze", "mazeEventConfig"},
                                          {"Sorting", "sortingEventConfig"},
                                          {"Zodiac", "zodiacConfig"}}) {
    // The number puts the runs in order, whatever their order in the table. The pointers count on
    // ReadTable keeping its rows.
    std::map<double, const Row*> runs;  // by their number
    for (const auto& [id, run] : ReadTable("activityScheduleConfig"))
      if (run.Text("eventType") == type) runs[run.Number("ActivityIndex")] = &run;
    // One row of contents is used up by each run: with 3 rows, runs one to three bring something
    // new and the fourth ends the loop.
    std::size_t left = ReadTable(contents).size();
    for (const auto& [number, run] : runs) {
      if (left == 0) break;
      --left;
      DateTime start;
      // Stands after the count, so a run without a date still uses up its contents but fills no
      // week.
      if (!ParseText(run->Text("StartDate"), start)) continue;  // the first, on her own clock
      // Rounds down, so day 10 falls into week 1, and the day before the first Monday into week -1
      // instead of week 0. Weeks outside 0 to 51 are never asked for.
      for (int day = 0; day < run->Number("Duration"); ++day)
        weeks.insert(int(std::floor((start.AddDays(day) - firstMonday).TotalDays() / 7)));
    }
  }
  // The last of these weeks begins on 27 December 2027.
  for (int week = 0; week < 52; ++week)
    EXPECT_TRUE(weeks.contains(week))
        << "nothing new begins with " << PrintText(firstMonday.AddDays(week * 7));
}

TEST(Calendar, PopupsHaveTheirOwnPlace) {
  std::map<double, std::string> places;
  for (const auto& [id, popup] : ReadTable("popUpControllerConfig"))
    EXPECT_EQ(places.try_emplace(popup.Number("order"), id).first->second, id)
        << "both have order " << popup.Number("order");
}

// Goes through every built table and both spellings of the field. The owner is the table with the
// row's id, so two rows of one table clash just like rows of two tables, while one row may name
// its collection in both fields.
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

// Several features may open with one level as long as no more than one of them has an
// introduction.
TEST(Calendar, ALevelIntroducesOneFeature) {
  std::map<double, std::string> features;
  for (const auto& [id, row] : ReadTable("featureOpenConfigs"))
    if (!row.Text("introduction").empty())
      EXPECT_EQ(features.try_emplace(row.Number("openLevel"), id).first->second, id)
          << "both are introduced with level " << row.Number("openLevel");
}

// The missions of content/missions: a chain in the order of their lines.
#include "engine/base/text.h"
#include "game/items/catalogue/dress_category.h"
#include "game/items/catalogue/dress_traits.h"
#include "tables.h"

// Takes a leading "2 x " off as multiple, then tries each word between the plus signs as a
// category, a colour and a theme. The first enum that knows the word decides its field; a word
// that none knows fails with the place of the row. "2 x Casual + Blue" is multiple 2 with the
// words Casual and Blue.
JsonValue WishValue(const SheetRow& row, const std::string& text) {
  JsonValue wish(JsonValue::Record);
  std::string conditions = text;
  if (const size_t times = text.find(" x "); times != text.npos) {
    std::int64_t count = 0;
    if (!ParseInt(text.substr(0, times), count)) row.Fail(text + " does not begin with a number");
    wish["multiple"] = NumberValue(int(count));
    conditions = text.substr(times + 3);
  }
  // The first theme goes to tag, a second one to tag2.
  for (const std::string& part : Split(conditions, '+')) {
    const std::string word(Trim(part));
    DressCategory category;
    DressColor color;
    DressTag2 theme;
    if (ParseEnum(word, category))
      wish["category"] = TextValue(word);
    else if (ParseEnum(word, color))
      wish["color"] = TextValue(word);
    else if (ParseEnum(word, theme))
      wish[wish.Find("tag") ? "tag2" : "tag"] = TextValue(word);
    else
      row.Fail("nothing can be " + word);
  }
  return wish;
}

// Each line makes two rows of the same id, one for the mission and one for its rewards.
// clientConfig must be filled before this runs, and AddTalks after it, since that looks its
// missions up here.
void AddMissions(Tables& tables, const std::string& file) {
  const std::vector<std::string> columns = {"id",     "client", "place",  "difficulty", "bonus",
                                            "wishes", "stars",  "star 1", "star 2",     "star 3",
                                            "again",  "lost",   "kind",   "lent"};
  int index = 0;
  for (const SheetRow& row : ReadSheet(file, columns)) {
    const std::string& id = row["id"];
    JsonValue& mission = tables.Add("clientMissionConfig", id, row);
    mission["missionName"] = TextValue("txt_Mission_" + id);
    mission["missionDescription"] = TextValue("txt_Mission_" + id + "_Story");
    // Counts from 0 in the order of the sheet, so a line put in between moves the index of each
    // mission after it.
    mission["missionIndex"] = NumberValue(index++);
    mission["missionDifficulty"] = TextValue(row["difficulty"]);
    if (!tables.Has("clientConfig", row["client"])) row.Fail("there is no client " + row["client"]);
    mission["clientId"] = TextValue(row["client"]);
    mission["backgroundImage"] = TextValue(row["place"]);
    if (!row["kind"].empty()) mission["missionType"] = TextValue(row["kind"]);
    if (!row["lent"].empty()) mission["providedCollectionID"] = TextValue(row["lent"]);
    const std::vector<std::string> scores = row.List("stars"), bonus = row.List("bonus");
    const char* const scoreFields[] = {"requireScore", "requireScore2", "requireScore3"};
    // "100, 200, 300" fills requireScore, requireScore2 and requireScore3. A lone "100" fills the
    // first and sets ignoreStar.
    if (scores.size() != 1 && scores.size() != 3) row.Fail("a mission has one star or three");
    for (size_t i = 0; i < scores.size(); ++i) mission[scoreFields[i]] = NumberValue(scores[i]);
    if (scores.size() == 1) mission["ignoreStar"] = {JsonValue::Bool, "true"};
    for (size_t i = 0; i < bonus.size(); ++i)
      mission["missionTag" + std::to_string(i + 1)] = TextValue(bonus[i]);
    // Blank parts are passed over without using up a number: "Casual; ; Blue" gives requirement1
    // and requirement2.
    int wishes = 0;
    for (const std::string& wish : Split(row["wishes"], ';'))
      if (!Trim(wish).empty())
        mission["requirement" + std::to_string(++wishes)] = WishValue(row, std::string(Trim(wish)));

    JsonValue& rewards = tables.Add("clientMissionRewardConfig", id, row);
    // An empty cell still gives its field, as an empty list.
    rewards["star1"] = RewardValues(row, "star 1");
    rewards["star2"] = RewardValues(row, "star 2");
    rewards["star3"] = RewardValues(row, "star 3");
    rewards["repeating"] = RewardValues(row, "again");
    rewards["failed"] = RewardValues(row, "lost");
    // Only a mission with three stars gets the doubling offer on its third.
    if (scores.size() < 3) continue;
    JsonValue& video = rewards["star3_Multiplication"];
    video.kind = JsonValue::Record;
    video["offer"] = {JsonValue::Bool, "true"};
    video["coefficient"] = NumberValue(2);
  }
}

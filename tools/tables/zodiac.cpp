// The zodiac: one line in content/tables/zodiac/zodiacConfig.txt is one sign. What its stars hold stands in zodiac.stars, for all
// signs at once, and its week follows from the day on which the sun enters it.
#include <cctype>

#include "engine/base/date_time.h"
#include "engine/base/text.h"
#include "tables.h"

// Sun signs begin on a Sunday, moon signs on a Monday.
static std::string FirstDay(const JsonValue& sign, const SheetRow& place) {
  DateTime day;
  const JsonValue* enters = sign.Find("enters");
  if (!enters || !ParseText(enters->text + " 08:00", day))
    place.Fail("a sign has a day on which the sun enters it");
  const int begins = sign.Find("zodiacType")->text == "1" ? 0 : 1;
  while (day.DayOfWeek() != begins) day = day.AddDays(1);
  return PrintText(day);
}

void AddZodiac(Tables& tables, const std::string& file) {
  const std::vector<SheetRow> stars = ReadSheet(file, {"coins", "gives"});
  for (auto& [id, sign] : std::vector(tables.RowsOf("zodiacConfig"))) {
    const SheetRow& place = stars.front();
    const std::string index = sign.Find("Index")->text, name = id.substr(id.find('_') + 1);
    JsonValue& run = tables.Add("activityScheduleConfig", "Zodiac_" + index, place);
    run["eventType"] = TextValue("Zodiac");
    run["ActivityIndex"] = NumberValue(index);
    run["Duration"] = NumberValue(7);
    run["StartDate"] = TextValue(FirstDay(sign, place));
    tables.Find("zodiacConfig", id)->Remove("enters");

    const std::string ending = std::string(1, char(std::toupper(name.front()))) + name.substr(1);
    for (std::size_t i = 0; i < stars.size(); ++i) {
      SheetRow star = stars[i];
      star.cells["gives"] = Replace(star["gives"], "*", ending);  // "Dress_*"
      JsonValue& row = tables.Add("zodiacRewardConfig", Format("{0}_{1:00}", name, i + 1), star);
      row["eventId"] = TextValue(id);
      row["index"] = NumberValue(int(i) + 1);
      row["expAmount"] = NumberValue(star["coins"]);
      row["reward"] = RewardValues(star, "gives").items.at(0);
    }
  }
}

// The people of content/figure as the game needs them: their colours, hair and clothes. The tailor reads all other
// words of the same lines, and the moods of their faces.
#include "engine/base/text.h"
#include "tables.h"

// Lines of "id word=value ..."; an indented one goes on with the line above it.
static std::vector<SheetRow> ReadLines(const std::string& file) {
  std::vector<SheetRow> rows;
  int number = 0;
  for (const std::string& line : Split(ReadFile(file), '\n')) {
    ++number;
    if (line.empty() || line[0] == '#') continue;
    std::vector<std::string> words = Split(line, ' ');
    std::erase(words, "");
    if (line[0] != ' ') {
      rows.push_back({.place = file + ":" + std::to_string(number)});
      rows.back().cells["id"] = words[0];
      words.erase(words.begin());
    }
    for (const std::string& word : words) {
      const size_t equals = word.find('=');
      if (equals == word.npos) rows.back().Fail(word + " has no value");
      rows.back().cells[word.substr(0, equals)] = word.substr(equals + 1);
    }
  }
  return rows;
}

void AddPeople(Tables& tables, const std::string& folder) {
  for (const SheetRow& row : ReadLines(folder + "/people.txt")) {
    JsonValue& out = tables.Add("avatarConfig", row["id"], row);
    for (const char* colour : {"skin", "hair", "streak", "eyes", "lips"})
      out[colour] = TextValue(row[colour]);
    for (const char* number : {"eyeX", "eyeY", "eyeWide", "eyeTall", "eyeTurn"})
      if (const std::string& digits = row[number]; !digits.empty())
        out["eyePlaces"][number] = NumberValue(digits.starts_with('.') ? "0" + digits : digits);
    out["style"] = TextValue(row["style"]);
    JsonValue clothes(JsonValue::List);
    for (const std::string& id : row.List("wears")) {
      if (!tables.Has("propConfigDress", id)) row.Fail("nobody can wear " + id);
      clothes.items.push_back(TextValue(id));
    }
    out["clothes"] = clothes;
  }
  for (const SheetRow& row : ReadLines(folder + "/moods.txt"))
    tables.Add("moodConfig", row["id"], row)["eyes"] = TextValue(row["eyes"]);
}

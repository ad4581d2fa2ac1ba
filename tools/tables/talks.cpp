// What clients and player say in the missions: content/missions/talks, a file for each client. Each line becomes a
// row of dialogConfig and its texts.
#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/base/text.h"
#include "tables.h"

namespace {

// One talk, with its lines numbered from 1: the talk 0001_before has the rows 0001_before_1,
// 0001_before_2 and so on. It keeps references to the tables and the movements, which must outlive
// it.
class Talk {
 public:
  Talk(Tables& tables, std::string id, const std::set<std::string>& movements)
      : tables_(tables), id_(std::move(id)), movements_(movements) {}

  void Add(const SheetRow& row, const std::string& client) {
    const bool isHers = row["who"] == "her";
    if (!isHers && row["who"] != "you") row.Fail("nobody is called " + row["who"]);
    // AddLine has to come first: it raises lines_, and the key of the text below takes the new
    // number.
    JsonValue& line = AddLine(row, isHers);
    line["roleId"] = TextValue(isHers ? client : "[PlayerName]");
    line["text"] = TextValue("txt_Dialog_" + id_ + "_" + std::to_string(lines_));
    if (!row["does"].empty()) line["animation"] = TextValue(row["does"]);
    if (!row["does"].empty() && !movements_.contains(row["does"])) row.Fail("nobody can " + row["does"]);
    AddText(tables_, "dialogMultilingualConfig", line["text"].text, row);
  }

  // Every lost attempt ends with the same question.
  void AddRetry(const SheetRow& last) {
    // The row given here lends only its place for error messages; the question itself uses fixed
    // text keys.
    JsonValue& line = AddLine(last, false);
    line["roleId"] = TextValue("[PlayerName]");
    line["animation"] = TextValue("think");
    const auto add = [&](const char* option, const char* text, const char* key) {
      line[option].kind = JsonValue::Record;
      line[option]["text"] = TextValue(text);
      line[option]["actionType"] = TextValue("Close");
      line[option]["customKey"] = TextValue(key);
    };
    add("option1", "txt_Dialog_TryAgain", "MissionTryAgain");
    add("option2", "txt_Dialog_AnotherTime", "Close");
  }

 private:
  JsonValue& AddLine(const SheetRow& row, bool isHers) {
    JsonValue& line = tables_.Add("dialogConfig", id_ + "_" + std::to_string(++lines_), row);
    line["dialogId"] = TextValue(id_);
    line["index"] = NumberValue(lines_);
    line["sideType"] = TextValue(isHers ? "Right" : "Left");
    // She is seen from another side each time she takes the word.
    if (isHers && !wasHers_) views_ = views_ % 3 + 1;
    // views_ runs 1, 2, 3 and back to 1. It moves on only when the line before was not hers, so
    // several lines of hers in a row keep one camera.
    if (isHers) line["cameraName"] = TextValue("dialog_right" + std::to_string(views_));
    wasHers_ = isHers;
    return line;
  }

  Tables& tables_;
  std::string id_;
  const std::set<std::string>& movements_;
  int lines_ = 0, views_ = 0;
  bool wasHers_ = false;
};

// Each begins a line of its own with its name; what it does is indented.
std::set<std::string> MovementsOf(const std::string& file) {
  // A name ends at the first space; a line without one is a name as a whole.
  std::set<std::string> names;
  for (const std::string& line : Split(ReadFile(file), '\n'))
    if (!line.empty() && line[0] != ' ' && line[0] != '#') names.insert(line.substr(0, line.find(' ')));
  return names;
}

}  // namespace

// AddMissions must have run, since each talk is entered in its mission. "0001 before" puts the id
// 0001_before into the field preDressup of mission 0001 and takes the client's id from there.
void AddTalks(Tables& tables, const std::string& content) {
  const std::set<std::string> movements = MovementsOf(content + "/movement/movements.txt");
  std::vector<std::string> files;
  for (const auto& entry : std::filesystem::directory_iterator(content + "/missions/talks"))
    files.push_back(entry.path());
  // A directory is listed in no fixed order; sorting keeps the rows of dialogConfig in the same
  // order on every run.
  std::ranges::sort(files);
  const std::vector<std::string> columns = {"talk",   "who",    "does",     "English",
                                            "French", "German", "Japanese", "Spanish"};
  for (const std::string& file : files) {
    const std::vector<SheetRow> rows = ReadSheet(file, columns);
    // The loop has no step of its own: the inner one moves i past the whole talk, at least by one
    // row, since the first row always matches itself.
    for (std::size_t i = 0; i < rows.size();) {
      const std::vector<std::string> name = Split(rows[i]["talk"], ' ');  // "0001 before"
      const std::string& mission = name.front();
      const std::string& part = name.back();
      JsonValue* config = tables.Find("clientMissionConfig", mission);
      if (!config) rows[i].Fail("there is no mission " + mission);
      const char* field = part == "before"  ? "preDressup"
                          : part == "after" ? "postDressupHappy"
                          : part == "lost"  ? "postDressupSad"
                          : part == "feast" ? "feast"
                                            : "";
      if (!*field) rows[i].Fail("no talk is called " + part);
      (*config)[field] = TextValue(mission + "_" + part);
      // The rows of one talk must stand together. If it were taken up again further down, a new
      // Talk would count from 1 once more and Tables::Add would refuse the id.
      Talk talk(tables, mission + "_" + part, movements);
      const std::size_t first = i;
      for (; i < rows.size() && rows[i]["talk"] == rows[first]["talk"]; ++i)
        talk.Add(rows[i], (*config)["clientId"].text);
      // i already stands behind the talk, so i - 1 is its last row.
      if (part == "lost") talk.AddRetry(rows[i - 1]);
    }
  }
}

#include "tools/tailor/sheets.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <sstream>

#include "tools/tailor/pictures/photographer.h"

namespace {

class ContactSheet {
 public:
  ContactSheet(const Workplace& place, int width, int height)
      : photographer_(place, width, height), height_(height) {}

  // Next to the last picture, or below it when the row is full.
  void Add(const Sitter& sitter, const View& view, const std::vector<float>& times = {2}) {
    pictures_.push_back(photographer_.Film(sitter, view, times));
  }

  void Write(const std::string& file, size_t columns) const {
    const int width = pictures_.front().width, rows = int((pictures_.size() + columns - 1) / columns);
    Picture all(width * int(columns), height_ * rows);
    for (size_t i = 0; i < all.pixels.size(); ++i) all.pixels[i] = ground[i % 4];
    for (size_t i = 0; i < pictures_.size(); ++i) {
      for (int y = 0; y < height_; ++y) {
        const uint8_t* from = pictures_[i].At(0, y);
        uint8_t* to = all.At(int(i % columns) * width, int(i / columns) * height_ + y);
        for (int k = 0; k < width * 4; ++k) {
          const int alpha = from[k / 4 * 4 + 3];
          if (k % 4 < 3) to[k] = uint8_t((from[k] * alpha + to[k] * (255 - alpha)) / 255);
        }
      }
    }
    WritePng(file, all);
    std::printf("%s\n", file.c_str());
  }

 private:
  static constexpr uint8_t ground[4] = {238, 207, 192, 255};
  Photographer photographer_;
  const int height_;
  std::vector<Picture> pictures_;
};

constexpr View head{.middle = 1090, .area = 190};

View ViewOf(const std::string& accessory) {
  if (accessory == "Bag") return {.middle = 760, .area = 260};
  if (accessory == "Ring" || accessory == "Bracelet" || accessory == "Nails")
    return {.middle = 950, .area = 170};
  return head;
}
std::string PoseOf(const std::string& accessory) {
  if (accessory == "Bag") return "du_bag";
  if (accessory == "Ring") return "du_ring";
  if (accessory == "Bracelet") return "du_bracelet";
  return accessory == "Nails" ? "du_nail" : "standby";
}

}  // namespace

void MakeSheets(const Workplace& place, const std::string& folder) {
  std::filesystem::create_directories(folder);
  const std::vector<Description> people = ReadDescriptions(place.content + "/figure/people.txt"),
                                 moods = ReadDescriptions(place.content + "/figure/moods.txt");
  const auto wornBy = [](const Description& person) {
    std::vector<std::string> worn;
    std::istringstream in(person.words.Text("wears", ""));
    for (std::string id; std::getline(in, id, ',');) worn.push_back(id);
    return worn;
  };

  ContactSheet faces(place, 240, 240);
  for (const Description& person : people)
    for (const Description& mood : moods)
      faces.Add({.person = person.id, .way = "noor", .mood = mood.id, .clothes = wornBy(person)}, head);
  faces.Write(folder + "/faces.png", moods.size());

  const std::vector<float> sides = {0, 60, 120, 180};
  ContactSheet hair(place, 240, 300);
  for (const Description& style : ReadDescriptions(place.content + "/figure/hair.txt"))
    for (const float turn : sides)
      hair.Add({.person = "player_02", .way = "noor", .clothes = {style.id, "shirt_0008_01"}},
               {.turn = turn, .middle = 1050, .area = 260});
  hair.Write(folder + "/hair.png", sides.size() * 3);

  ContactSheet shapes(place, 240, 500);
  for (const Description& person : people)
    for (const float full : {0.f, 1.f})
      shapes.Add({.person = person.id, .full = full, .clothes = wornBy(person)}, {});
  shapes.Write(folder + "/shapes.png", 6);

  ContactSheet jewels(place, 240, 240);
  for (const Description& jewel : ReadDescriptions(place.content + "/jewels")) {
    const std::string kind = jewel.Category();
    jewels.Add(
        {.person = "player_02", .way = "noor", .doing = PoseOf(kind), .clothes = {"shirt_0008_01", jewel.id}},
        ViewOf(kind));
  }
  jewels.Write(folder + "/accessories.png", 10);

  const Movements movements(place.content + "/movement");
  ContactSheet strips(place, 200, 400);
  for (const Movement& movement : movements.All()) {
    std::vector<float> times;
    for (int i = 0; i < 8; ++i) times.push_back(movement.length * (float(i) + .5f) / 8);
    const std::string person = movement.of.empty() ? "player_02" : movement.of;
    strips.Add({.person = person, .doing = movement.name, .clothes = {"shirt_0008_01", "skirt_0009_01"}}, {},
               times);
  }
  strips.Write(folder + "/movements.png", 1);
}

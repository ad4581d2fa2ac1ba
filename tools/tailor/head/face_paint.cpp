#include "tools/tailor/head/face_paint.h"

#include "tools/tailor/head/face_hairs.h"
#include "tools/tailor/table/colour.h"

namespace {

// What the drawing's words in curly braces stand for.
class Palette {
 public:
  Palette(const Words& person, const Description& mood) : person_(person), mood_(mood.words) {
    static const std::pair<const char*, float> usual[] = {{"lidUp", 1.f}, {"irisSize", 1.05f}};
    for (const auto& [word, value] : mood_.All()) {
      if (word == "eyes" || word == "mouth") continue;
      float own = 0;
      for (const auto& [name, number] : usual)
        if (word == name) own = number;
      Add(word, own, std::stof(value));
    }
    // Brows follow the tilt of her eyes a little less than the eyes themselves.
    Add("browTurn", 0, 8.5f - .8f * (person_.Number("eyeTurn", -3) + 3));
    // The drawing has its own room: 300, 1325 is the middle of her face at the floor.
    const float eyeX = person_.Number("eyeX", 37);
    Place("eyeLeft", 300 + eyeX);
    Place("eyeRight", 300 - eyeX);
    Place("eyeDown", 1325 - person_.Number("eyeY", 1133));
    Place("mouthDown", 1325 - person_.Number("mouthY", 1077));
    Place("noseDown", -person_.Number("noseUp", 0));
  }

  std::string ValueOf(const std::string& word) const {
    const size_t space = word.find(' ');
    const std::string name = word.substr(0, space), rest = space == word.npos ? "" : word.substr(space + 1);
    switch (name[0]) {
      case '=':
        return person_.Text(name.substr(1), rest);
      case '?':
        return mood_.Text(name.substr(1), "") == rest ? "inline" : "none";
      case '!':
        return FaceHairs(name.substr(1), rest.empty() ? 0 : std::stoi(rest), person_);
      default:
        break;
    }
    if (rest.empty()) return ColourOfPart(name);
    return MixedHex(ColourOfPart(name), rest.substr(0, 7), std::stof(rest.substr(8)) / 100);
  }

 private:
  void Place(const char* word, float value) { person_.Set(word, std::to_string(value)); }
  void Add(const std::string& word, float usual, float more) {
    person_.Set(word, std::to_string(person_.Number(word, usual) + more));
  }

  std::string ColourOfPart(const std::string& name) const {
    const std::string skin = person_.Text("skin", "#EDB595");
    const auto lit = [](const std::string& hex, float by, vec3 more) {
      return HexOf(ColourOf(hex) * by + more);
    };
    if (name == "blush") return person_.Text("blush", MixedHex(skin, "#E4344A", .52f));
    if (name == "shadow") return person_.Text("shadow", MixedHex(skin, "#8A3A34", .55f));
    if (name == "eyeLight") return lit(person_.Text("eyes", "#5A4030"), 1.28f, {.07f, .045f, .02f});
    if (name == "skinLight") return lit(skin, 1.13f, {.085f, .07f, .06f});
    if (name == "lipLight") return lit(person_.Text("lips", skin), 1.12f, {.20f, .15f, .14f});
    if (name == "brow")
      return person_.Text("brow", MixedHex(person_.Text("hair", "#5B2F36"), "#2A1226", .35f));
    if (name == "line") return MixedHex(skin, "#7A2A20", .62f);
    return person_.Text(name, skin);
  }

  Words person_;
  const Words& mood_;
};

}  // namespace

FacePainter::FacePainter(const std::string& folder)
    : drawing_(ReadText(folder + "/face.svg")), moods_(ReadDescriptions(folder + "/moods.txt")) {}

Picture FacePainter::Paint(const Words& person, const Description& mood) const {
  constexpr int size = 1024;
  const Palette palette(person, mood);
  std::string svg;
  size_t at = 0;
  for (size_t open; (open = drawing_.find('{', at)) != std::string::npos;) {
    const size_t close = drawing_.find('}', open);
    svg += drawing_.substr(at, open - at) + palette.ValueOf(drawing_.substr(open + 1, close - open - 1));
    at = close + 1;
  }
  return DrawSvg(svg + drawing_.substr(at), size, size);
}

void Colour(std::vector<ModelPart>& parts, const Words& person) {
  const auto set = [](float(&to)[3], vec3 colour) {
    for (int i = 0; i < 3; ++i) to[i] = colour[i];
  };
  const vec3 skin = ColourOf(person.Text("skin", "#EDB595")), hair = ColourOf(person.Text("hair", "#5B2F36"));
  for (ModelPart& part : parts) {
    if (part.surface == ModelSurface::Cloth || part.name.starts_with("lashes")) continue;
    set(part.colour, part.surface == ModelSurface::Hair ? hair : skin);
    if (part.surface != ModelSurface::Hair) continue;
    set(part.print, ColourOf(person.Text("streak", "#A9605A")));
    set(part.second, hair * .62f);
  }
}

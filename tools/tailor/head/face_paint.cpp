#include "tools/tailor/head/face_paint.h"

#include <algorithm>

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

namespace {

// What the colours of `with` add to each point of `without`, where they differ by half of all brightness.
std::uint8_t Added(const Picture& with, const Picture& without, size_t i) {
  int most = 0;
  for (size_t k = 0; k < 3; ++k) most = std::max(most, int(with.pixels[i + k]) - int(without.pixels[i + k]));
  return uint8_t(std::min(255, most * 2));
}

}  // namespace

// Every colour of the drawing is a mix of hers, so each adds its own share: a few drawings in black and grey tell all.
// Brows follow her hair, unless she names their colour.
Picture FacePainter::Paint(const Words& person, const Description& mood) const {
  const char* const own[] = {"skin", "hair", "eyes", "lips"};
  Words plain = person;
  for (const char* colour : own) plain.Set(colour, "#000000");
  const Picture base = Draw(plain, mood);
  Picture shares[4];
  for (int k = 0; k < 4; ++k) {
    Words one = plain;
    one.Set(own[k], "#808080");
    shares[k] = Draw(one, mood);
  }
  Words dark = plain, light = plain;
  for (const char* thick : {"shadowOn", "blushOn"}) dark.Set(thick, "1"), light.Set(thick, "1");
  for (const char* colour : {"shadow", "blush"}) dark.Set(colour, "#000000"), light.Set(colour, "#808080");
  const Picture without = Draw(dark, mood), with = Draw(light, mood);

  Picture planes(faceSize, faceSize * 3);
  const size_t square = base.pixels.size();
  std::copy(base.pixels.begin(), base.pixels.end(), planes.pixels.begin());
  const int eyes = int((1325 - person.Number("eyeY", 1133) + 8 - 65) * faceSize / 220);  // cheeks lie below
  for (size_t i = 0; i < square; i += 4) {
    for (size_t k = 0; k < 4; ++k) planes.pixels[square + i + k] = Added(shares[k], base, i);
    const bool isLid = int(i / 4 / faceSize) < eyes;
    planes.pixels[2 * square + i + (isLid ? 0 : 1)] = Added(with, without, i);
    planes.pixels[2 * square + i + 3] = 255;
  }
  return planes;
}

Picture FacePainter::Draw(const Words& person, const Description& mood) const {
  const Palette palette(person, mood);
  std::string svg;
  size_t at = 0;
  for (size_t open; (open = drawing_.find('{', at)) != std::string::npos;) {
    const size_t close = drawing_.find('}', open);
    svg += drawing_.substr(at, open - at) + palette.ValueOf(drawing_.substr(open + 1, close - open - 1));
    at = close + 1;
  }
  Picture face = DrawSvg(svg + drawing_.substr(at), faceSize, faceSize);
  MultiplyAlpha(face);
  return face;
}

FaceColours ColoursOf(const Words& person) {
  const auto colour = [&](const char* word, const char* usual) {
    const vec3 c = ColourOf(person.Text(word, usual));
    return Color{c.r, c.g, c.b, 1};
  };
  return {.skin = colour("skin", "#EDB595"),
          .hair = colour("hair", "#5B2F36"),
          .eyes = colour("eyes", "#5A4030"),
          .lips = colour("lips", "#D0525E")};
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

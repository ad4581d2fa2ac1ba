#include <cstdio>
#include <filesystem>
#include <fstream>
#include <glm/gtc/matrix_transform.hpp>

#include "figure.h"
#include "fit.h"
#include "icon.h"
#include "outfit.h"

static std::string Slurp(const std::string& path) {
  std::ifstream in(path);
  return {std::istreambuf_iterator<char>(in), {}};
}

int main(int argc, char** argv) {
  std::string content = argv[1], out = argv[2];
  std::vector<Description> all = ReadDescriptions(content + "/garments");
  std::vector<Description> people = ReadDescriptions(content + "/figure");
  if (argc > 3 && std::string(argv[3]) == "--base") {
    for (auto& entry : std::filesystem::directory_iterator(content + "/garments/cloth")) {
      WritePng(out + "/textures/" + entry.path().stem().string() + ".png", DrawSvg(Slurp(entry.path()), 256, 256));
    }
    for (auto& person : people) WritePng(out + "/textures/face_" + person.id + ".png", PaintFace(Slurp(content + "/figure/face.svg"), person.words));
    WriteModel(out + "/models/Body.model", MakeBodyModel());
    WriteModel(out + "/models/Head.model", MakeHeadModel());
    for (auto& style : HairStyles()) WriteModel(out + "/models/Hair_" + style + ".model", MakeHairModel(style));
    return 0;
  }
  if (argc > 4 && std::string(argv[3]) == "--figure") {  // file, then person:pose:full:garment,garment
    int count = argc - 5, width = 480, height = 1000;
    Painter painter(width, height, out + "/textures");
    Model body = ReadModel(out + "/models/Body.model"), head = ReadModel(out + "/models/Head.model");
    Image sheet = NewImage(width * count, height);
    for (int n = 0; n < count; ++n) {
      std::vector<std::string> words;
      std::string word;
      for (char c : std::string(argv[5 + n]) + ":") {
        if (c == ':' || c == ',') words.push_back(word), word.clear();
        else word += c;
      }
      const Description* person = &people[0];
      for (auto& p : people) if (p.id == words[0]) person = &p;
      float full = std::stof(words[2]);
      std::vector<Model> clothes;
      for (size_t i = 3; i < words.size(); ++i) clothes.push_back(ReadModel(out + "/models/" + words[i] + ".model"));
      std::vector<const Model*> worn;
      for (auto& c : clothes) worn.push_back(&c);
      Model hair = ReadModel(out + "/models/Hair_" + person->words.Text("style", "Long") + ".model");
      Outfit outfit = Dress(body, worn, full);
      outfit.drawings.push_back(Draw(head));
      outfit.drawings.push_back(Draw(hair));
      for (auto& drawing : outfit.drawings) Colour(drawing.parts, *person);
      Painter::Shot shot;
      float scale = 1.42f;
      glm::mat4 view = glm::lookAt(vec3(0, 890, 4200), vec3(0, 660, 0), vec3(0, 1, 0));
      float w = .5f * float(width) * scale / 4200 * 1000, h = .5f * float(height) * scale / 4200 * 1000;
      shot.camera = glm::frustum(-w, w, -h, h, 1000.f, 8000.f) * view;
      shot.place = glm::translate(glm::mat4(1), vec3(0, outfit.sole, 0));
      shot.groundShadow = true;
      painter.Clear();
      painter.Paint(outfit.drawings, PaletteOf(Standing(words[1], outfit.heel)), shot);
      Image one = painter.Read();
      for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
          uint8_t *from = one.At(x, y), *to = sheet.At(n * width + x, y);
          const int back[3] = {250, 228, 210};
          for (int k = 0; k < 3; ++k) to[k] = uint8_t(from[k] + back[k] * (255 - from[3]) / 255);
          to[3] = 255;
        }
      }
    }
    WritePng(argv[4], sheet);
    return 0;
  }
  IconMaker icons(out + "/textures");
  Model body = ReadModel(out + "/models/Body.model");
  for (const Description& description : all) {
    bool wanted = argc == 3;
    for (int i = 3; i < argc; ++i) wanted |= description.id.find(argv[i]) != std::string::npos;
    if (!wanted || description.pieces.empty()) continue;
    try {
      Garment garment = Make(description);
      Model model = ToModel(garment.panels);
      model.heel = garment.heel;
      model.sole = garment.sole;
      Fit(model, body);
      const std::map<std::string, int> layers = {{"Underwear", 0}, {"Shoes", 1}, {"Shirt", 2}, {"Skirt", 3}, {"Pants", 3}, {"Dress", 3}, {"Coat", 5}};
      model.layer = int(description.words.Number("layer", float(layers.at(description.Category()))));
      WriteModel(out + "/models/" + description.id + ".model", model);
      WritePng(out + "/icons/" + description.id + ".png", icons.Make(model, description.Category()));
      std::printf("%s %zu triangles\n", description.id.c_str(), model.indices.size() / 3);
    } catch (const std::exception& error) {
      std::printf("%s\n", error.what());
    }
  }
}

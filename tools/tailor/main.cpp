#include <cstdio>
#include <filesystem>
#include <fstream>

#include "garment.h"
#include "icon.h"

int main(int argc, char** argv) {
  std::vector<Description> all = ReadDescriptions(argv[1]);
  std::string out = argv[2];
  for (auto& entry : std::filesystem::directory_iterator(std::string(argv[1]) + "/cloth")) {
    std::ifstream in(entry.path());
    std::string svg{std::istreambuf_iterator<char>(in), {}};
    WritePng(out + "/textures/" + entry.path().stem().string() + ".png", DrawSvg(svg, 256, 256));
  }
  IconMaker icons(out + "/textures");
  for (const Description& description : all) {
    bool wanted = argc == 3;
    for (int i = 3; i < argc; ++i) wanted |= description.id.find(argv[i]) != std::string::npos;
    if (!wanted || description.pieces.empty()) continue;
    try {
      Garment garment = Make(description);
      Model model = ToModel(garment.panels);
      model.heel = garment.heel;
      model.sole = garment.sole;
      WritePng(out + "/icons/" + description.id + ".png", icons.Make(model, description.Category()));
      std::printf("%s %zu triangles\n", description.id.c_str(), model.indices.size() / 3);
    } catch (const std::exception& error) {
      std::printf("%s\n", error.what());
    }
  }
}

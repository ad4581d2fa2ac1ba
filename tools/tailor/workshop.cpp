#include "workshop.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>

#include "figure.h"
#include "fit.h"
#include "icon.h"

namespace {

namespace fs = std::filesystem;

std::vector<fs::path> FilesIn(const std::string& folder) {
  std::vector<fs::path> files;
  for (auto& entry : fs::directory_iterator(folder)) {
    if (entry.is_regular_file()) files.push_back(entry.path());
  }
  std::sort(files.begin(), files.end());
  return files;
}

// One number for the contents of files and place: differs when any of them does.
std::string MarkOf(const std::vector<std::string>& paths) {
  uint64_t mark = 0xCBF29CE484222325;
  for (const std::string& path : paths) {
    for (const fs::path& file : fs::is_directory(path) ? FilesIn(path) : std::vector<fs::path>{path}) {
      for (char c : file.filename().string() + ReadText(file)) mark = (mark ^ uint8_t(c)) * 0x100000001B3;
    }
  }
  return std::to_string(mark);
}

bool IsMade(const std::string& path, const std::string& source) {
  try {
    return fs::exists(path) && ReadModel(path).source == source;
  } catch (const std::exception&) {
    return false;  // damaged, or of an older version
  }
}

int LayerOf(const Description& garment) {  // what is worn over what
  static const std::map<std::string, int> layers = {
      {"Underwear", 0}, {"Shoes", 1}, {"Shirt", 2}, {"Skirt", 3}, {"Pants", 3}, {"Dress", 3}, {"Coat", 5}};
  auto layer = layers.find(garment.Category());
  if (layer == layers.end()) throw std::runtime_error(garment.id + ": unknown category");
  return int(garment.words.Number("layer", float(layer->second)));
}

class Workshop {
 public:
  explicit Workshop(const Workplace& place) : place_(place) {
    for (const char* folder : {"models", "textures", "icons"})
      fs::create_directories(place.built + "/" + folder);
    // What decides how all things look: a change of these makes everything anew.
    mark_ = MarkOf({place.tools, place.content + "/garments/cloth", place.engine + "/draw/model_file.h",
                    place.engine + "/draw/mesh_batch.cpp", place.engine + "/draw/shaders_3d.cpp"});
  }

  void MakeTextures() {
    std::string mark = MarkOf({place_.tools, place_.content + "/garments/cloth", place_.content + "/figure"});
    std::string noted = place_.built + "/textures/made.txt";
    if (fs::exists(noted) && ReadText(noted) == mark) return;
    for (const fs::path& file : FilesIn(place_.content + "/garments/cloth")) {
      WritePng(Texture(file.stem()), DrawSvg(ReadText(file), 256, 256));
    }
    std::string face = ReadText(place_.content + "/figure/face.svg");
    for (const Description& person : ReadDescriptions(place_.content + "/figure")) {
      WritePng(Texture("face_" + person.id), PaintFace(face, person.words));
    }
    std::ofstream(noted) << mark;
  }

  void MakeFigure() {
    auto make = [&](const std::string& name, const std::function<Model()>& maker) {
      if (IsMade(ModelPath(name), mark_)) return;
      std::printf("%s\n", name.c_str());
      Model model = maker();
      model.source = mark_;
      WriteModel(ModelPath(name), model);
    };
    make("Body", MakeBodyModel);
    make("Head", MakeHeadModel);
    for (const std::string& style : HairStyles()) make("Hair_" + style, [&] { return MakeHairModel(style); });
  }

  void MakeGarments() {
    std::vector<Description> wanted;
    std::set<std::string> ids;
    for (Description& garment : ReadDescriptions(place_.content + "/garments")) {
      if (!ids.insert(garment.id).second) throw std::runtime_error(garment.id + " is described twice");
      if (!IsMade(ModelPath(garment.id), Source(garment)) || !fs::exists(IconPath(garment.id)))
        wanted.push_back(std::move(garment));
    }
    for (const fs::path& icon : FilesIn(place_.built + "/icons")) {  // of garments that are no more
      if (ids.contains(icon.stem())) continue;
      fs::remove(icon);
      fs::remove(ModelPath(icon.stem()));
    }
    if (wanted.empty()) return;
    Model body = ReadModel(ModelPath("Body"));
    std::vector<Model> models(wanted.size());
    std::vector<std::string> faults(wanted.size());
    Parallel(wanted.size(), [&](size_t i) {
      try {
        models[i] = MakeModel(wanted[i], body);
      } catch (const std::exception& error) {
        faults[i] = error.what();
      }
    });
    IconMaker icons(place_.built + "/textures");
    std::string all;
    for (size_t i = 0; i < wanted.size(); ++i) {
      if (!faults[i].empty()) {
        all += faults[i] + "\n";
        continue;
      }
      std::printf("%s\n", wanted[i].id.c_str());
      WritePng(IconPath(wanted[i].id), icons.Make(models[i], wanted[i].Category()));
      WriteModel(ModelPath(wanted[i].id), models[i]);  // last: only a finished garment counts as made
    }
    if (!all.empty()) throw std::runtime_error(all);
  }

 private:
  std::string ModelPath(const std::string& name) const { return place_.built + "/models/" + name + ".model"; }
  std::string IconPath(const std::string& id) const { return place_.built + "/icons/" + id + ".png"; }
  std::string Texture(const std::string& name) const { return place_.built + "/textures/" + name + ".png"; }
  std::string Source(const Description& garment) const { return garment.line + "\n" + mark_; }

  Model MakeModel(const Description& description, const Model& body) const {
    Garment garment = Make(description);
    Model model = ToModel(garment.panels);
    model.source = Source(description);
    model.heel = garment.heel;
    model.sole = garment.sole;
    model.layer = LayerOf(description);
    Fit(model, body);
    if (garment.apart) model.covers.assign(model.covers.size(), 0);
    return model;
  }

  const Workplace& place_;
  std::string mark_;
};

}  // namespace

std::string ReadText(const std::string& path) {
  std::ifstream in(path, std::ios::binary);
  if (!in) throw std::runtime_error("can't read " + path);
  return {std::istreambuf_iterator<char>(in), {}};
}

void MakeAll(const Workplace& place) {
  Workshop workshop(place);
  workshop.MakeTextures();
  workshop.MakeFigure();
  workshop.MakeGarments();
}

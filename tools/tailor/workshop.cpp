#include "tools/tailor/workshop.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>
#include <stdexcept>

#include "engine/base/json.h"
#include "tools/tailor/attachments.h"
#include "tools/tailor/body/body_model.h"
#include "tools/tailor/extras.h"
#include "tools/tailor/garment_model.h"
#include "tools/tailor/head/face_paint.h"
#include "tools/tailor/head/hair.h"
#include "tools/tailor/pictures/icon.h"
#include "tools/tailor/pictures/photographer.h"
#include "tools/tailor/place.h"
#include "tools/tailor/plain_pieces.h"
#include "tools/tailor/skin_pieces.h"
#include "tools/tailor/store.h"
#include "tools/tailor/table/processes.h"

namespace {

namespace fs = std::filesystem;

// What lies below a share of the picture's height is not for sale.
void CutOff(Picture& picture, float share) {
  const auto rows = size_t(share * float(picture.height));
  std::fill(picture.pixels.end() - long(rows * size_t(picture.width) * 4), picture.pixels.end(), uint8_t(0));
}

const std::pair<const char*, std::function<Model()>> attachments[] = {
    {"wing_left", [] { return MakeWing(true); }},
    {"wing_right", [] { return MakeWing(false); }},
    {"phone", &MakePhone},
    {"cloth_tag_da", [] { return MakePriceTag(46); }},
    {"cloth_tag_xiao", [] { return MakePriceTag(24); }}};

// All that a movement says, with how she stands and the places of hands that are named there.
std::string MovementOf(const std::string& content, const std::string& name) {
  const std::string folder = content + "/movement/";
  std::string text = ReadText(folder + "ways.txt");
  std::istringstream movements(ReadText(folder + "movements.txt")), places(ReadText(folder + "places.txt"));
  bool isIt = false;
  for (std::string line; std::getline(movements, line);) {
    if (!line.starts_with(' ')) isIt = line.starts_with(name + ' ');
    if (isIt) text += line + '\n';
  }
  std::string hands;
  for (std::string line; std::getline(places, line);) {
    std::istringstream words(line);
    std::string place, id;
    if (words >> place >> id && place == "place" && text.find('=' + id) != text.npos) hands += line + '\n';
  }
  return text + hands;
}

class Workshop {
 public:
  Workshop(const Workplace& place, const std::vector<std::string>& only)
      : place_(place), only_(only.begin(), only.end()), store_(place.built) {
    for (const char* folder : {"models", "textures", "faces", "makeup", "icons"})
      fs::create_directories(place.built + "/" + folder);
    const std::string tools = place.project + "/tools/tailor/", engine = place.project + "/engine/draw/";
    const std::vector<std::string> common = {
        tools + "table", tools + "body", place.project + "/game/characters/figure/bones.cpp",
        place.project + "/game/characters/figure/bones.h", engine + "model_file.h"};
    const auto with = [&](std::vector<std::string> more) {
      more.insert(more.end(), common.begin(), common.end());
      return MarkOf(more);
    };
    const std::string head = tools + "head/";
    faceMark_ = MarkOf({head + "face_paint.cpp", head + "face_hairs.cpp", head + "face_form.cpp",
                        tools + "table/colour.cpp", place.content + "/figure/face.svg"});
    bodyMark_ = with({tools + "skin_pieces.cpp"});
    headMark_ = with({tools + "head", tools + "jewels"});
    clothesMark_ = with({tools + "clothes", tools + "jewels"});
    attachmentMark_ = with({tools + "attachments.cpp", tools + "jewels"});
    iconMark_ = MarkOf(
        {tools + "pictures", engine + "mesh.cpp", engine + "mesh_batch.cpp", engine + "shaders_3d.cpp"});
    for (const Job& cloth : ClothsToDraw()) cloths_["=" + fs::path(cloth.file).stem().string()] = cloth.key;
  }

  void MakeTextures() {
    Make(ClothsToDraw(), [&](const Job& job) {
      WritePng(place_.built + "/" + job.file, DrawSvg(ReadText(job.name), 256, 256));
    });
  }

  // Each woman in each mood.
  void MakeFaces() {
    const FacePainter painter(place_.content + "/figure");
    std::vector<Job> jobs;
    std::vector<std::pair<Words, const Description*>> sittings;
    for (const Description& person : People()) {
      for (const Description& mood : painter.Moods()) {
        jobs.push_back(
            {person.id, "faces/" + person.id + "_" + mood.id + ".png", person.line + mood.line + faceMark_});
        sittings.push_back({person.words, &mood});
      }
    }
    Make(jobs, [&](const Job& job) {
      const auto& [words, mood] = sittings[size_t(&job - jobs.data())];
      WritePng(place_.built + "/" + job.file, painter.Paint(words, *mood));
    });
  }

  // What each eye make-up draws around an eye.
  void MakeEyeMakeup() {
    const std::string path = place_.content + "/figure/eye_makeup.svg", all = ReadText(path);
    std::vector<Job> jobs;
    const std::string begin = "\n<g id=\"";
    for (size_t at = all.find(begin); at != all.npos; at = all.find(begin, at + 1)) {
      const size_t name = at + begin.size();
      const std::string id = all.substr(name, all.find('"', name) - name);
      jobs.push_back({id, "makeup/" + id + ".png", MarkOf({path})});
    }
    Make(jobs, [&](const Job& job) {
      const std::string shown =
          "<g clip-path=\"url(#around)\"><use xlink:href=\"#" + job.name + "\"/></g></svg>";
      WritePng(place_.built + "/" + job.file, DrawSvg(all.substr(0, all.rfind("</svg>")) + shown, 256, 256));
    });
  }

  void MakeFigure() {
    const std::string bodyFile = "models/Body.model";
    std::vector<Job> jobs{{"Body", bodyFile, bodyMark_}};
    std::vector<std::function<Model()>> makers{MakeBodyModel};
    for (const Description& person : People()) {
      jobs.push_back({person.id, "models/head_" + person.id + ".model", person.line + headMark_});
      makers.push_back([person] { return MakeHead(person.words); });
    }
    for (const Description& style : ReadDescriptions(place_.content + "/figure/hair.txt")) {
      jobs.push_back({style.id, "models/" + style.id + ".model", style.line + headMark_});
      makers.push_back([style] { return MakeHair(style); });
    }
    for (const auto& [name, make] : attachments) {
      jobs.push_back({name, std::string("models/") + name + ".model", attachmentMark_});
      makers.push_back(make);
    }
    Make(jobs, [&](const Job& job) {
      Model model = makers[size_t(&job - jobs.data())]();
      AddCopies(model);
      if (job.file == bodyFile) CutIntoPieces(model);
      WriteModel(place_.built + "/" + job.file, model);
    });
  }

  void MakeGarments() {
    const std::vector<Description> garments = ReadDescriptions(place_.content + "/garments"),
                                   plain = PlainPieces(place_.content);
    std::set<std::string> ids;
    std::vector<Job> models, icons;
    for (const Description& garment : garments) {
      if (!ids.insert(garment.id).second) throw std::runtime_error(garment.id + " is described twice");
      const std::string key = garment.line + clothesMark_;
      models.push_back({garment.id, "models/" + garment.id + ".model", key});
      icons.push_back({garment.id, "icons/" + garment.id + ".png", key + iconMark_ + ClothsOf(garment.line)});
    }
    const Model body = ReadModel(place_.built + "/models/Body.model");
    Make(models, [&](const Job& job) {
      WriteModel(place_.built + "/" + job.file, MakeGarment(garments[size_t(&job - models.data())], body));
    });
    std::vector<Job> hidden;
    for (const Description& piece : plain)
      hidden.push_back({piece.id, "models/" + piece.id + ".model", piece.line + clothesMark_});
    Make(hidden, [&](const Job& job) {
      WriteModel(place_.built + "/" + job.file, MakeGarment(plain[size_t(&job - hidden.data())], body));
    });
    if (!only_.empty()) return;        // the rest needs all of them
    std::unique_ptr<IconMaker> maker;  // each process has its own
    Make(icons, [&](const Job& job) {
      if (!maker) maker = std::make_unique<IconMaker>(place_.built + "/textures");
      const Model model = ReadModel(place_.built + "/models/" + job.name + ".model");
      const Description& garment = garments[size_t(&job - icons.data())];
      WritePng(place_.built + "/" + job.file,
               maker->Make(model, garment.Category(), garment.words.Number("turn", 0)));
    });
    for (const Job& job : icons) icons_.push_back(job.file);
    NoteHiddenSkin(models, body);
    ExtraConfigs extras;
    for (const Description& garment : garments) AddExtras(extras, garment);
    fs::create_directories(place_.built + "/dressconfig");
    std::ofstream(place_.built + "/dressconfig/cloth_extra_configs.json") << WriteJson(extras) << '\n';
  }

  // Pictures of people in their own clothes, or in those that the line names.
  void MakePortraits() {
    std::map<std::string, Description> people;
    for (const Description& person : People()) people[person.id] = person;
    std::map<std::string, std::string> wardrobe;
    for (const char* kind : {"/garments", "/figure/hair.txt"})
      for (const Description& piece : ReadDescriptions(place_.content + kind))
        wardrobe[piece.id] = piece.line;
    for (const Description& jewel : PlainPieces(place_.content))
      wardrobe[jewel.id] = jewel.line;  // and its drawing
    const std::string figureMark = MarkOf({place_.project + "/game/characters/figure"});
    std::vector<Job> jobs;
    std::vector<std::pair<Sitting, float>> sittings;  // and what is cut off
    for (const Description& line : ReadDescriptions(place_.content + "/figure/portraits.txt")) {
      const Description& person = people.at(line.words.Text("person", ""));
      const bool isIcon = line.words.Has("icon");
      const std::string file = (isIcon ? "icons/" : "pictures/") + line.id + ".png";
      std::string key = line.line + person.line + headMark_ + clothesMark_ + iconMark_ + figureMark +
                        MovementOf(place_.content, line.words.Text("do", "standby"));
      for (const char* worn : {"wears", "style"}) {
        const auto& all = (line.words.All().contains(worn) ? line.words : person.words).All();
        const auto named = all.find(worn);  // asking for the word would use it up
        if (named == all.end()) continue;
        std::istringstream ids(named->second);
        for (std::string id; std::getline(ids, id, ',');) key += wardrobe[id] + ClothsOf(wardrobe[id]);
      }
      if (isIcon) icons_.push_back(file);
      std::vector<std::string> clothes;
      std::istringstream worn(line.words.Text("wears", person.words.Text("wears", "")));
      for (std::string id; std::getline(worn, id, ',');) clothes.push_back(id);
      const float cut = line.words.Number("cut", 0);
      Sitting sitting = ParseSitting(line.words, clothes);
      sitting.view.isCut = true;
      jobs.push_back({line.id, file, key});
      sittings.push_back({std::move(sitting), cut});
    }
    Make(jobs, [&](const Job& job) {
      const auto& [sitting, cut] = sittings[size_t(&job - jobs.data())];
      Photographer photographer(place_, sitting.width, sitting.height);
      Picture picture = photographer.Film(sitting.sitter, sitting.view, sitting.times);
      CutOff(picture, cut);
      WritePng(place_.built + "/" + job.file, picture);
    });
    store_.Forget("icons", icons_);
  }

 private:
  struct Job {
    std::string name, file, key;
  };

  // The marks of the cloths that a piece names.
  std::string ClothsOf(const std::string& line) const {
    std::string marks;
    for (const auto& [name, mark] : cloths_)
      if (line.find(name) != line.npos) marks += mark;
    return marks;
  }

  // A sheet for the game's tables.
  void NoteHiddenSkin(const std::vector<Job>& garments, const Model& body) {
    std::string key = bodyMark_;
    for (const Job& garment : garments) key += garment.key;
    const std::string file = "hidden_skin.txt";
    if (store_.Has(file, key)) return;
    std::vector<std::string> rows(garments.size());
    Parallel(garments.size(), [&](size_t i) {
      const std::string& id = garments[i].name;
      for (const std::string& piece : PiecesHiddenBy(ReadModel(place_.built + "/" + garments[i].file), body))
        rows[i] += (rows[i].empty() ? id + " | " + id + " | " : ", ") + piece;
    });
    std::ofstream sheet(place_.built + "/" + file);
    sheet << "id | ClothId | HiddenBodyIds:list\n";
    for (const std::string& row : rows)
      if (!row.empty()) sheet << row << '\n';
    sheet.close();
    store_.Keep(file, key);
  }

  std::vector<Description> People() const { return ReadDescriptions(place_.content + "/figure/people.txt"); }

  std::vector<Job> ClothsToDraw() const {
    std::vector<Job> jobs;
    for (const auto& file : fs::directory_iterator(place_.content + "/garments/cloth"))
      jobs.push_back(
          {file.path(), "textures/" + file.path().stem().string() + ".png", MarkOf({file.path()})});
    return jobs;
  }

  // Cloths are made whatever is asked for: a garment may show a new one.
  bool IsWanted(const Job& job) {
    return only_.empty() || only_.contains(job.name) || job.file.starts_with("textures/");
  }

  // Does what is not done yet, on all cores, and names all mistakes.
  void Make(const std::vector<Job>& jobs, const std::function<void(const Job&)>& make) {
    std::vector<const Job*> wanted;
    for (const Job& job : jobs)
      if (IsWanted(job) && !store_.Has(job.file, job.key)) wanted.push_back(&job);
    const auto makeOne = [&](size_t i) {
      try {
        make(*wanted[i]);
      } catch (const std::exception& error) {
        const std::string name = wanted[i]->name, fault = error.what();
        throw std::runtime_error(PlaceOf(name, {place_.content + "/garments", place_.content + "/jewels",
                                                place_.content + "/figure"}) +
                                 fault.substr(fault.starts_with(name + ": ") ? name.size() + 2 : 0));
      }
    };
    InProcesses(wanted.size(), makeOne, [&](size_t i) {
      std::printf("%s\n", wanted[i]->file.c_str());
      store_.Keep(wanted[i]->file, wanted[i]->key);
    });
  }

  const Workplace& place_;
  const std::set<std::string> only_;  // none: all
  Store store_;
  std::vector<std::string> icons_;  // all that there should be
  std::string bodyMark_, faceMark_, headMark_, clothesMark_, attachmentMark_, iconMark_;
  std::map<std::string, std::string> cloths_;  // "=stripes": the mark of its drawing
};

}  // namespace

void MakeAll(const Workplace& place, const std::vector<std::string>& only) {
  Workshop workshop(place, only);
  workshop.MakeTextures();
  workshop.MakeFaces();
  workshop.MakeEyeMakeup();
  workshop.MakeFigure();
  workshop.MakeGarments();
  if (only.empty()) workshop.MakePortraits();
}

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <glm/gtc/matrix_transform.hpp>
#include <map>
#include <set>
#include <sstream>

#include "engine/base/json.h"
#include "tools/joiner/alone.h"
#include "tools/joiner/collection.h"
#include "tools/joiner/lightening.h"
#include "tools/joiner/painter.h"
#include "tools/joiner/photograph.h"
#include "tools/joiner/studio_sheet.h"
#include "tools/tailor/place.h"
#include "tools/tailor/store.h"
#include "tools/tailor/table/picture.h"
#include "tools/tailor/table/processes.h"

static const char* const help = R"(The joiner makes rooms out of content/furniture.

joiner --make [NAME...]    makes the rooms that have changed: all lines that say from where they are seen,
                    with eye=; of those with picture=900x620 only a picture, with sprite=folder/name one for
                    the interface; the icons of all lines with icon=s_sofa_001 or icon=folder/name, 256 pixels
                    wide, or wide=600 where they are shown large; and pieces for studios, each alone: of
                    s_sofa_001 the line stand_s_sofa says how it stands
joiner --picture OUT.png NAME [900x620]    a picture of a room or of a piece, to look at
joiner --studios OUT.png [8] [24]    all furniture in all studios, 24 columns from the eighth on
joiner NAME...      tells what a room or a piece costs, and how large it is
)";

static const std::string project = PROJECT_FOLDER, built = project + "/build/content";

// From where a room is seen: its own eye in the middle, as far aside as the game's camera goes, and from `eyes`, the places
// through which a camera moves.
static std::vector<vec3> EyesOf(const Interior& room) {
  const vec3 eye = room.words.Vector("eye", {0, 120, 600});
  std::vector<vec3> eyes;
  for (float turn : {-24.f, 0.f, 24.f})
    eyes.push_back(glm::mat3(glm::rotate(glm::mat4(1), glm::radians(-turn), vec3(0, 1, 0))) * eye);
  std::istringstream places(room.words.Text("eyes", ""));
  for (std::string place; places >> place;) {
    vec3 further(0);
    if (std::sscanf(place.c_str(), "%f,%f,%f", &further.x, &further.y, &further.z) != 3)
      throw std::runtime_error(place + " is no place: x,y,z");
    eyes.insert(eyes.begin(), further);  // and from the other side as well
    eyes.push_back(further * vec3(-1, 1, 1));
  }
  return eyes;
}

static const std::string furniture = project + "/content/furniture";
static const std::string lightening = project + "/tools/joiner/lightening.cpp";

// "bare, alcove: alcove, bix: there is no solid called bix": the last piece named there has the mistake.
static std::string WithPlace(const Collection& collection, std::string name, const std::string& mistake) {
  std::string rest = mistake;
  for (size_t colon = rest.find(": "); colon != rest.npos; colon = rest.find(": ")) {
    rest = rest.substr(colon + 2);
    const std::string inner = rest.substr(0, rest.find(", "));
    if (std::ranges::find(collection.All(), inner, &Description::id) != collection.All().end()) name = inner;
  }
  return PlaceOf(name, {furniture}) + mistake;
}

static Room Make(const Collection& collection, const std::string& name, const std::string& size = "") {
  try {
    Interior interior = collection.Build(name);
    if (!size.empty() && interior.words.Has("picture")) interior.words.Set("picture", size);
    return Paint(interior, EyesOf(interior), interior.words.Number("pixel", .1f), built + "/textures");
  } catch (const std::exception& mistake) {
    throw std::runtime_error(WithPlace(collection, name, mistake.what()));
  }
}

// Whether a text has "=word", alone or with a change of its light: "=wall-12".
static bool IsNamed(const std::string& word, const std::string& text) {
  for (size_t at = text.find('=' + word); at != text.npos; at = text.find('=' + word, at + 1))
    if (const char next = text.c_str()[at + word.size() + 1]; !std::isalnum(next) && next != '_') return true;
  return false;
}

// A word of a whole piece either says how it is seen or is a colour, cloth or picture for its parts.
static void CheckWords(const Collection& collection) {
  static const std::set<std::string> known = {"aside", "back",      "behind", "eye",   "eyes",      "foot",
                                              "fuzz",  "icon",      "like",   "main",  "paintable", "people",
                                              "pixel", "picture",   "print",  "shine", "sprite",    "tall",
                                              "tile",  "triangles", "turn",   "up",    "wallshade", "wide"};
  std::string mistakes;
  for (const Description& piece : collection.All()) {
    if (piece.id == "colours") continue;
    const std::string text = collection.TextOf(piece.id);
    for (const auto& [word, value] : piece.words.All())
      if (!known.contains(word) && !IsNamed(word, text))
        mistakes += "\n" + PlaceOf(piece.id, {furniture}) + "nothing in it uses the word " + word;
  }
  if (!mistakes.empty()) throw std::runtime_error(mistakes.substr(1));
}

static void DrawTextures() {
  std::filesystem::create_directories(built + "/textures");
  for (const char* kind : {"cloth", "art"}) {
    const std::string folder = furniture + "/" + kind;
    if (!std::filesystem::exists(folder)) continue;
    const int size = kind == std::string("art") ? 512 : 256;  // a picture fills a wall, cloth repeats
    for (const auto& file : std::filesystem::directory_iterator(folder))
      WritePng(built + "/textures/" + file.path().stem().string() + ".png",
               DrawSvg(ReadText(file.path()), size, size));
  }
}

// Portraits that stand before a picture of a room: each with the place of its upper left corner.
static void AddPeople(Picture& picture, const std::string& people) {
  std::istringstream list(people);
  for (std::string portrait; list >> portrait;) {
    const size_t comma = portrait.find(',');
    int left = 0, top = 0;
    if (std::sscanf(portrait.c_str() + std::min(comma, portrait.size()), ",%d,%d", &left, &top) != 2)
      throw std::runtime_error(portrait + " needs a place: name,left,top");
    const Picture person = ReadPng(built + "/pictures/" + portrait.substr(0, comma) + ".png");
    for (int y = std::max(0, -top); y < person.height && y + top < picture.height; ++y)
      for (int x = std::max(0, -left); x < person.width && x + left < picture.width; ++x) {
        const uint8_t* from = person.At(x, y);
        uint8_t* to = picture.At(x + left, y + top);
        for (int i = 0; i < 3; ++i)
          to[i] = uint8_t((from[i] * from[3] + to[i] * (255 - from[3]) + 127) / 255);
      }
  }
}

// Where the interface finds a picture: among the icons of all things, or under a path of its own.
static std::string SpriteFile(const std::string& name) {
  return (name.find('/') == std::string::npos ? "icons/" : "painted/") + name + ".png";
}

using Names = std::set<std::string>;

// All that decides how a piece looks: its own text and that of all pieces in it, the colours, and of cloths,
// art and portraits only those that are named there.
class Marks {
 public:
  explicit Marks(const Collection& collection) : collection_(collection) {
    std::vector<std::string> common{furniture + "/colours.txt", project + "/engine/draw/room_file.h"};
    for (const auto& file : std::filesystem::directory_iterator(project + "/tools/joiner"))
      if (file.path().filename() != "main.cpp" && file.path().stem() != "lightening")  // only for studios
        common.push_back(file.path());
    std::ranges::sort(common);
    common_ = MarkOf(common);
    const JsonValue style = JsonValue::Parse(ReadText(project + "/content/style/style.json"));
    common_ += style.Find("colours")->Print();
    for (const char* kind : {"/cloth", "/art"})
      for (const auto& file : std::filesystem::directory_iterator(furniture + kind))
        drawn_["=" + file.path().stem().string()] += MarkOf({file.path()});
  }

  std::string Of(const Description& piece) const {
    const std::string text = collection_.TextOf(piece.id);
    std::string mark = common_ + text;
    for (const auto& [name, content] : drawn_)
      if (text.find(name) != std::string::npos) mark += content;
    std::istringstream people(piece.words.Text("people", ""));
    for (std::string portrait; people >> portrait;)
      mark += MarkOf({built + "/pictures/" + portrait.substr(0, portrait.find(',')) + ".png"});
    return mark;
  }

 private:
  const Collection& collection_;
  std::string common_;
  std::map<std::string, std::string> drawn_;
};

struct Job {
  Store& store;
  std::string file, mark;  // there
  std::function<void()> make;
};

// All that is missing.
struct Work {
  Store icons{built + "/painted"}, rooms{built + "/rooms"}, pictures{built + "/pictures"},
      pieces{built + "/rooms/studio"};
  std::vector<Job> jobs;

  void Add(Store& store, const std::string& file, const std::string& mark, std::function<void()> make) {
    if (!store.Has(file, mark)) jobs.push_back({store, file, mark, std::move(make)});
  }
};

// What can be bought has its picture among the icons of all things.
static void AddIcons(Work& work, const Collection& collection, const Marks& marks, const Names& only) {
  for (const Description& piece : collection.All()) {
    if (!piece.words.Has("icon") || (!only.empty() && !only.contains(piece.id))) continue;
    const std::string file = SpriteFile(piece.words.Text("icon", ""));
    const int size = int(piece.words.Number("wide", 256));
    work.Add(work.icons, "../" + file, marks.Of(piece), [&collection, &piece, file, size] {
      WritePng(built + "/" + file, IconOf(Make(collection, piece.id), size, built + "/textures"));
    });
  }
}

static void MakeRoom(const Collection& collection, const Description& piece, const std::string& file) {
  const Room room = Make(collection, piece.id);
  const std::string picture = piece.words.Text("picture", "");
  if (picture.empty()) {
    const size_t most = size_t(piece.words.Number("triangles", 0));  // of studios, which hold much more
    return WriteRoom(built + "/rooms/" + file, most ? Lightened(room, most, true) : room);
  }
  int width = 0, height = 0;
  if (std::sscanf(picture.c_str(), "%dx%d", &width, &height) != 2) return;
  Picture photograph = Photograph(room, piece.words, width, height, built + "/textures");
  AddPeople(photograph, piece.words.Text("people", ""));
  WritePng(built + "/pictures/" + file, photograph);
}

static void AddRooms(Work& work, const Collection& collection, const Marks& marks, const Names& only) {
  for (const Description& piece : collection.All()) {
    if (!piece.words.Has("eye") || (!only.empty() && !only.contains(piece.id))) continue;
    const std::string mark = marks.Of(piece) + (piece.words.Has("triangles") ? MarkOf({lightening}) : "");
    const bool isPicture = piece.words.Has("picture");
    const std::string sprite = piece.words.Text("sprite", "");
    const std::string file =
        !sprite.empty() ? "../" + SpriteFile(sprite) : piece.id + (isPicture ? ".png" : ".room");
    work.Add(isPicture ? work.pictures : work.rooms, file, mark,
             [&collection, &piece, file] { MakeRoom(collection, piece, file); });
  }
}

// How pieces of its kind stand in a studio; null for all other things.
static const Description* StandOf(const Collection& collection, const std::string& id) {
  const auto stand =
      std::ranges::find(collection.All(), "stand_" + id.substr(0, id.rfind('_')), &Description::id);
  return stand == collection.All().end() ? nullptr : &*stand;
}

static void AddPieces(Work& work, const Collection& collection, const Marks& marks, const Names& only) {
  for (const Description& piece : collection.All()) {
    const Description* stand = StandOf(collection, piece.id);
    if (!stand || (!only.empty() && !only.contains(piece.id))) continue;
    const std::string file = piece.id + ".room", mark = marks.Of(piece) + stand->line + MarkOf({lightening});
    work.Add(work.pieces, file, mark, [&collection, &piece, stand, file] {
      const Room whole = PaintAlone(collection.Build(piece.id), stand->words, built + "/textures");
      WriteRoom(built + "/rooms/studio/" + file,
                Lightened(whole, size_t(stand->words.Number("triangles", 600))));
    });
  }
}

static void MakeAll(const Collection& collection, const Names& only) {
  std::filesystem::create_directories(built + "/rooms/studio");
  const Marks marks(collection);
  Work work;
  AddRooms(work, collection, marks, only);  // what takes longest comes first
  AddPieces(work, collection, marks, only);
  AddIcons(work, collection, marks, only);
  const auto keep = [&](size_t i) {
    const Job& job = work.jobs[i];
    job.store.Keep(job.file, job.mark);
    std::printf("%s\n", job.file.c_str());
  };
  InProcesses(
      work.jobs.size(), [&](size_t i) { work.jobs[i].make(); }, keep);
}

int main(int argc, char** argv) {
  if (argc < 2) return std::fputs(help, stderr), 2;
  try {
    if (std::string(argv[1]) != "--picture") DrawTextures();  // several pictures may be taken side by side
    const Collection collection(furniture, project + "/content/style/style.json", built);
    if (std::string(argv[1]) == "--make") {
      const Names only(argv + 2, argv + argc);
      CheckWords(collection);
      return MakeAll(collection, only), 0;
    }
    if (std::string(argv[1]) == "--picture" && argc > 3) {
      const Interior interior = collection.Build(argv[3]);
      int width = 900, height = 620;
      const std::string size = argc > 4 ? argv[4] : interior.words.Text("picture", "");
      std::sscanf(size.c_str(), "%dx%d", &width, &height);
      const Room room = Make(collection, argv[3], size);
      WritePng(argv[2], interior.words.Has("eye")
                            ? Photograph(room, interior.words, width, height, built + "/textures")
                            : IconOf(room, 512, built + "/textures"));
      return 0;
    }
    if (std::string(argv[1]) == "--studios" && argc > 2) {
      const int first = argc > 3 ? std::atoi(argv[3]) : 0, columns = argc > 4 ? std::atoi(argv[4]) : 24;
      return WritePng(argv[2], DrawStudioSheet(built, first, columns, 480, 300)), 0;
    }
    for (int i = 1; i < argc; ++i) {
      const Room room = Make(collection, argv[i]);
      vec3 low(1e9f), high(-1e9f);
      for (const RoomCorner& corner : room.corners) {
        const vec3 p(corner.position[0], corner.position[1], corner.position[2]);
        low = glm::min(low, p * 100.f), high = glm::max(high, p * 100.f);
      }
      std::printf("%s: %zu triangles in %zu parts, %.0f x %.0f x %.0f cm\n", argv[i],
                  room.triangles.size() / 3, room.parts.size(), high.x - low.x, high.y - low.y,
                  high.z - low.z);
    }
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}

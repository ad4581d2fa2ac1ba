#include <cstdio>
#include <filesystem>
#include <glm/gtc/matrix_transform.hpp>
#include <sstream>

#include "tools/joiner/collection.h"
#include "tools/joiner/painter.h"
#include "tools/joiner/photograph.h"
#include "tools/tailor/table/picture.h"
#include "tools/tailor/table/store.h"

static const char* const help = R"(The joiner makes rooms out of content/furniture.

joiner --make       makes the rooms that have changed: all lines that say from where they are seen, with eye=;
                    of those with picture=900x620 only a picture
joiner NAME...      tells what a room or a piece costs
)";

static const std::string project = PROJECT_FOLDER, built = project + "/build/content";

// From where a room is seen: its own eye, and as far aside as the game's camera goes.
static std::vector<vec3> EyesOf(const Interior& room) {
  const vec3 eye = room.words.Vector("eye", {0, 120, 600});
  std::vector<vec3> eyes;
  for (float turn : {-24.f, 0.f, 24.f})
    eyes.push_back(glm::mat3(glm::rotate(glm::mat4(1), glm::radians(-turn), vec3(0, 1, 0))) * eye);
  return eyes;
}

static Room Make(const Collection& collection, const std::string& name) {
  const Interior interior = collection.Build(name);
  return Paint(interior, EyesOf(interior), interior.words.Number("pixel", .1f), built + "/textures");
}

static void DrawTextures() {
  for (const char* kind : {"cloth", "art"}) {
    const std::string folder = project + "/content/furniture/" + kind;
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
    const Picture person = ReadPng(built + "/textures/" + portrait.substr(0, comma) + ".png");
    for (int y = std::max(0, -top); y < person.height && y + top < picture.height; ++y)
      for (int x = std::max(0, -left); x < person.width && x + left < picture.width; ++x) {
        const uint8_t* from = person.At(x, y);
        uint8_t* to = picture.At(x + left, y + top);
        for (int i = 0; i < 3; ++i)
          to[i] = uint8_t((from[i] * from[3] + to[i] * (255 - from[3]) + 127) / 255);
      }
  }
}

// A room holds other pieces, so any change of the furniture makes all anew: a second each.
static void MakeRooms(const Collection& collection) {
  Store rooms(built + "/rooms"), pictures(built + "/textures");
  const std::string mark = MarkOf({project + "/content/furniture", project + "/content/style/style.json",
                                   project + "/tools/joiner", project + "/engine/draw/room_file.h"});
  std::filesystem::create_directories(built + "/rooms");
  for (const Description& piece : collection.All()) {
    if (!piece.words.Has("eye")) continue;
    const std::string picture = piece.words.Text("picture", "");
    const std::string file = piece.id + (picture.empty() ? ".room" : ".png");
    Store& store = picture.empty() ? rooms : pictures;
    if (store.Has(file, mark)) continue;
    const Room room = Make(collection, piece.id);
    int width = 0, height = 0;
    if (picture.empty())
      WriteRoom(built + "/rooms/" + file, room);
    else if (std::sscanf(picture.c_str(), "%dx%d", &width, &height) == 2) {
      Picture photograph = Photograph(room, piece.words, width, height, built + "/textures");
      AddPeople(photograph, piece.words.Text("people", ""));
      WritePng(built + "/textures/" + file, photograph);
    }
    store.Keep(file, mark);
    std::printf("%s\n", file.c_str());
  }
}

int main(int argc, char** argv) {
  if (argc < 2) return std::fputs(help, stderr), 2;
  try {
    DrawTextures();
    const Collection collection(project + "/content/furniture", project + "/content/style/style.json", built);
    if (std::string(argv[1]) == "--make") return MakeRooms(collection), 0;
    for (int i = 1; i < argc; ++i) {
      const Room room = Make(collection, argv[i]);
      std::printf("%s: %zu triangles in %zu parts\n", argv[i], room.triangles.size() / 3, room.parts.size());
    }
  } catch (const std::exception& error) {
    std::fprintf(stderr, "joiner: %s\n", error.what());
    return 1;
  }
}

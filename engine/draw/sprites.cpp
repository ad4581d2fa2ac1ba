#include "engine/draw/sprites.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <map>
#include <vector>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/files.h"

static constexpr std::size_t PageBytes = std::size_t(Sprites::PageSize) * Sprites::PageSize * 4;

struct SpritePage {
  std::string path;
  const std::uint8_t* pixels = nullptr;
  bool isMissing = false;
};

struct SpriteState {
  std::map<std::string, Sprite, std::less<>> sprites;
  std::vector<SpritePage> pages;
};
static SpriteState& State() {
  static SpriteState state;
  return state;
}

static float Number(const JsonValue& record, std::string_view name, double otherwise = 0) {
  const JsonValue* value = record.Find(name);
  return float(value ? value->NumberOr(otherwise) : otherwise);
}

static Insets ReadInsets(const JsonValue& record, std::string_view name) {
  const JsonValue* list = record.Find(name);
  if (!list || list->items.size() != 4) return {};
  const auto at = [&](int i) { return float(list->items[i].NumberOr(0)); };
  return {at(0), at(1), at(2), at(3)};
}

void Sprites::Load(const std::string& folder) {
  Unload();
  std::string text, error;
  if (!Files::Read(folder + "/sprites.json", text, &error)) {
    LogError("No sprites: {0}", error);
    return;
  }
  SpriteState& state = State();
  const JsonValue list = JsonValue::Parse(text);
  if (const JsonValue* pages = list.Find("pages"))
    for (const JsonValue& page : pages->items)
      if (const JsonValue* file = page.Find("file"))
        state.pages.push_back({folder + "/" + std::string(file->TextOr(""))});
  const JsonValue* sprites = list.Find("sprites");
  if (!sprites) return;
  for (const auto& [name, record] : sprites->members)
    state.sprites[name] = {.name = name,
                           .page = int(Number(record, "page")),
                           .x = Number(record, "x"),
                           .y = Number(record, "y"),
                           .width = Number(record, "width"),
                           .height = Number(record, "height"),
                           .scale = Number(record, "scale", 1),
                           .border = ReadInsets(record, "border"),
                           .outset = ReadInsets(record, "outset")};
}

void Sprites::Unload() {
  for (const SpritePage& page : State().pages)
    if (page.pixels) munmap(const_cast<std::uint8_t*>(page.pixels), PageBytes);
  State() = {};
}

const Sprite* Sprites::Find(std::string_view name) {
  const auto place = State().sprites.find(name);
  return place == State().sprites.end() ? nullptr : &place->second;
}

int Sprites::PageCount() { return int(State().pages.size()); }

const std::uint8_t* Sprites::PagePixels(int number) {
  if (number < 0 || number >= PageCount()) return nullptr;
  SpritePage& page = State().pages[number];
  if (page.pixels || page.isMissing) return page.pixels;
  const int file = open(page.path.c_str(), O_RDONLY | O_CLOEXEC);
  struct stat facts = {};
  void* mapped = MAP_FAILED;
  if (file >= 0 && fstat(file, &facts) == 0 && std::size_t(facts.st_size) >= PageBytes)
    mapped = mmap(nullptr, PageBytes, PROT_READ, MAP_PRIVATE, file, 0);
  if (file >= 0) close(file);
  page.isMissing = mapped == MAP_FAILED;
  if (page.isMissing)
    LogError("The sprite page {0} is missing or damaged", page.path);
  else
    page.pixels = static_cast<const std::uint8_t*>(mapped);
  return page.pixels;
}

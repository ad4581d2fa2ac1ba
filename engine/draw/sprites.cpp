#include "engine/draw/sprites.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zstd.h>

#include <algorithm>
#include <fstream>
#include <map>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/files.h"

struct SpriteState {
  std::string folder;
  std::map<std::string, Sprite, std::less<>> sprites;
  const std::uint8_t* packed = nullptr;  // the file, of which only what is read takes memory
  std::size_t size = 0;
};
static SpriteState& State() {
  static SpriteState state;
  return state;
}

static std::function<std::string(std::string_view)>& Finder() {
  static std::function<std::string(std::string_view)> finder;
  return finder;
}
void Sprites::SetFinder(std::function<std::string(std::string_view)> finder) { Finder() = std::move(finder); }

static std::string OwnFileOf(std::string_view name) {
  return Finder() ? Finder()(name) : Format("{0}/{1}.sprite", State().folder, name);
}

static float Number(const JsonValue& record, std::string_view name, double otherwise = 0) {
  const JsonValue* value = record.Find(name);
  return float(value ? value->NumberOr(otherwise) : otherwise);
}

static std::size_t Place(const JsonValue& record, std::string_view name) {
  const JsonValue* value = record.Find(name);
  return std::size_t(value ? std::max(0.0, value->NumberOr(0)) : 0);
}

static Insets ReadInsets(const JsonValue& record, std::string_view name) {
  const JsonValue* list = record.Find(name);
  if (!list || list->items.size() != 4) return {};
  const auto at = [&](int i) { return float(list->items[i].NumberOr(0)); };
  return {at(0), at(1), at(2), at(3)};
}

static void OpenPack(const std::string& path) {
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  struct stat facts = {};
  void* mapped = MAP_FAILED;
  if (file >= 0 && fstat(file, &facts) == 0 && facts.st_size > 0)
    mapped = mmap(nullptr, std::size_t(facts.st_size), PROT_READ, MAP_PRIVATE, file, 0);
  if (file >= 0) close(file);
  if (mapped == MAP_FAILED) return LogError("The sprites are missing: {0}", path);
  State().packed = static_cast<const std::uint8_t*>(mapped);
  State().size = std::size_t(facts.st_size);
}

static Sprite ReadFacts(std::string_view name, const JsonValue& record) {
  return {.name = std::string(name),
          .start = Place(record, "start"),
          .size = Place(record, "size"),
          .width = Number(record, "width"),
          .height = Number(record, "height"),
          .scale = Number(record, "scale", 1),
          .border = ReadInsets(record, "border"),
          .outset = ReadInsets(record, "outset")};
}

void Sprites::Load(const std::string& folder) {
  Unload();
  State().folder = folder;
  std::string text, error;
  if (!Files::Read(folder + "/sprites.json", text, &error)) {
    LogError("No sprites: {0}", error);
    return;
  }
  const JsonValue list = JsonValue::Parse(text);
  const JsonValue *file = list.Find("file"), *sprites = list.Find("sprites");
  if (!file || !sprites) return;
  OpenPack(folder + "/" + std::string(file->TextOr("")));
  for (const auto& [name, record] : sprites->members) State().sprites[name] = ReadFacts(name, record);
}

void Sprites::Unload() {
  if (State().packed) munmap(const_cast<std::uint8_t*>(State().packed), State().size);
  State() = {};
}

bool Sprites::AreLoaded() { return !State().sprites.empty(); }

const Sprite* Sprites::Find(std::string_view name) {
  const auto place = State().sprites.find(name);
  if (place != State().sprites.end()) return &place->second;
  const std::string path = name.empty() ? "" : OwnFileOf(name);
  std::string line;
  if (std::ifstream file(path, std::ios::binary); path.empty() || !std::getline(file, line)) return nullptr;
  return &(State().sprites[std::string(name)] = ReadFacts(name, JsonValue::Parse(line)));
}

static std::string_view PackedPixels(const Sprite& sprite, std::string& own) {
  const SpriteState& state = State();
  if (sprite.size > 0) {
    const std::string_view all(reinterpret_cast<const char*>(state.packed), state.size);
    return sprite.start <= all.size() ? all.substr(sprite.start, sprite.size) : std::string_view();
  }
  if (!Files::Read(OwnFileOf(sprite.name), own)) return {};
  return std::string_view(own).substr(std::min(own.find('\n'), own.size() - 1) + 1);
}

std::vector<std::uint32_t> Sprites::Unpack(const Sprite& sprite) {
  std::vector<std::uint32_t> pixels(std::size_t(sprite.width) * std::size_t(sprite.height));
  const std::size_t size = pixels.size() * 4;
  static ZSTD_DCtx* const unpacker = ZSTD_createDCtx();
  std::string own;
  const std::string_view packed = PackedPixels(sprite, own);
  if (ZSTD_decompressDCtx(unpacker, pixels.data(), size, packed.data(), packed.size()) == size) return pixels;
  LogError("The sprite {0} is damaged", sprite.name);
  return {};
}

#include "sprite_file.h"

#include <zstd.h>

#include <filesystem>
#include <sstream>

#include "files.h"

static std::string Pack(const Pixels& picture) {
  constexpr int thorough = 12;
  const size_t size = picture.rgba.size() * 4;
  std::string packed(ZSTD_compressBound(size), '\0');
  const size_t length = ZSTD_compress(packed.data(), packed.size(), picture.rgba.data(), size, thorough);
  if (ZSTD_isError(length)) throw std::runtime_error(ZSTD_getErrorName(length));
  packed.resize(length);
  return packed;
}

static void WriteEdges(std::ostream& out, const char* name, const Edges& edges, double scale) {
  if (!edges.Any()) return;
  out << ",\"" << name << "\":[" << edges.left * scale << ',' << edges.bottom * scale << ','
      << edges.right * scale << ',' << edges.top * scale << ']';
}

void WriteSprites(const std::vector<Picture>& pictures, const std::vector<Pixels>& drawn,
                  const std::string& folder) {
  std::string all;
  std::ostringstream list;
  list << "{\"file\":\"sprites.pack\",\n\"sprites\":{";
  const char* separator = "\n";
  for (size_t i = 0; i < pictures.size(); i++) {
    if (drawn[i].width <= 0) continue;
    const Picture& picture = pictures[i];
    const std::string packed = Pack(drawn[i]);
    list << separator << '"' << picture.name << "\":{\"start\":" << all.size()
         << ",\"size\":" << packed.size() << ",\"width\":" << drawn[i].width
         << ",\"height\":" << drawn[i].height;
    WriteEdges(list, "border", picture.border, picture.scale);
    WriteEdges(list, "outset", picture.outset, 1);
    list << ",\"scale\":" << picture.scale << '}';
    separator = ",\n";
    all += packed;
  }
  list << "\n}}\n";
  std::filesystem::remove_all(folder);  // also what earlier versions wrote
  WriteFile(folder + "/sprites.pack", all);
  WriteFile(folder + "/sprites.json", list.str());
}

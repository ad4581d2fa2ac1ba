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

static std::string FactsOf(const Picture& picture, const Pixels& drawn, const std::string& place = "") {
  std::ostringstream out;
  out << '{' << place << "\"width\":" << drawn.width << ",\"height\":" << drawn.height;
  WriteEdges(out, "border", picture.border, picture.scale);
  WriteEdges(out, "outset", picture.outset, 1);
  out << ",\"scale\":" << picture.scale << '}';
  return out.str();
}

// Icons, and what events show that come later.
static bool IsFetchedAlone(const std::string& name) {
  return name.starts_with("icons/") || name.starts_with("fw_") || name.starts_with("fortune_wheel/");
}

void WriteSprites(const std::vector<Picture>& pictures, const std::vector<Pixels>& drawn,
                  const std::string& folder) {
  std::filesystem::remove_all(folder);  // also what earlier versions wrote
  std::string all, list;
  for (size_t i = 0; i < pictures.size(); i++) {
    if (drawn[i].width <= 0) continue;
    const std::string &name = pictures[i].name, packed = Pack(drawn[i]);
    if (IsFetchedAlone(name)) {
      WriteFile(folder + "/" + name + ".sprite", FactsOf(pictures[i], drawn[i]) + "\n" + packed);
      continue;
    }
    const std::string place =
        "\"start\":" + std::to_string(all.size()) + ",\"size\":" + std::to_string(packed.size()) + ",";
    list += (list.empty() ? "\n\"" : ",\n\"") + name + "\":" + FactsOf(pictures[i], drawn[i], place);
    all += packed;
  }
  WriteFile(folder + "/sprites.pack", all);
  WriteFile(folder + "/sprites.json", "{\"file\":\"sprites.pack\",\n\"sprites\":{" + list + "\n}}\n");
}

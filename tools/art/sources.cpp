#include "sources.h"

#include <simdjson.h>

#include <algorithm>
#include <filesystem>
#include <pugixml.hpp>
#include <sstream>

#include "files.h"
#include "frame.h"

namespace fs = std::filesystem;

namespace {
// Pixels per unit of the item icons: sharp at the largest size that screens show them at.
constexpr double IconScale = 2;

std::string LineOf(const std::string& text, size_t offset) {
  const auto end = text.begin() + std::ptrdiff_t(std::min(offset, text.size()));
  return "line " + std::to_string(std::count(text.begin(), end, '\n') + 1) + ": ";
}

Palette ReadPalette(const std::string& file) {
  simdjson::dom::parser parser;
  Palette palette;
  const std::string text = ReadFile(file);
  for (const auto [name, value] : parser.parse(text)["colours"].get_object()) {
    const std::string colour(value.get_string().value());
    if (!IsColour(colour))
      throw std::runtime_error(file + ": " + LineOf(text, text.find('"' + colour + '"')) + colour +
                               " is no colour");
    palette[std::string(name)] = colour;
  }
  return palette;
}

// The library draws nothing where a colour can't be read, and says no word.
void CheckColours(const pugi::xml_node& node, const std::string& text) {
  for (const char* name : {"fill", "stroke", "stop-color", "flood-color"}) {
    const std::string colour = node.attribute(name).value();
    if (colour.starts_with('#') && !IsColour(colour))
      throw std::runtime_error(LineOf(text, size_t(node.offset_debug())) + colour + " is no colour");
  }
  for (const pugi::xml_node child : node.children()) CheckColours(child, text);
}

Edges ReadEdges(const pugi::xml_attribute& attribute) {
  Edges edges;
  std::istringstream(attribute.value()) >> edges.left >> edges.bottom >> edges.right >> edges.top;
  return edges;
}

// Definitions that all SVGs may use, such as the soft light and shade of icons, go in behind the root's tag.
std::string WithShared(const std::string& svg, const std::string& shared) {
  const size_t root = svg.find("<svg");
  const size_t end = root == std::string::npos ? root : svg.find('>', root);
  if (end == std::string::npos || svg[end - 1] == '/') return svg;
  return svg.substr(0, end + 1) + shared + svg.substr(end + 1);
}

Picture ReadSvg(const std::string& name, const std::string& file, const std::string& shared) {
  Picture picture{.name = name, .file = file, .svg = ReadFile(file)};
  pugi::xml_document document;
  if (const auto result = document.load_string(picture.svg.c_str()); !result) {
    throw std::runtime_error(LineOf(picture.svg, size_t(result.offset)) + result.description());
  }
  const pugi::xml_node root = document.child("svg");
  CheckColours(root, picture.svg);
  picture.scale = root.attribute("data-scale").as_double(1);
  picture.border = ReadEdges(root.attribute("data-border"));
  picture.outset = ReadEdges(root.attribute("data-outset"));
  if (name.starts_with("icons/"))
    picture.scale = IconScale * IconGrid / root.attribute("width").as_double(IconGrid);
  if (!shared.empty()) picture.svg = WithShared(picture.svg, shared);
  return picture;
}

std::vector<fs::path> FilesBelow(const fs::path& folder, const std::string& ending) {
  std::vector<fs::path> files;
  if (!fs::exists(folder)) return files;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.path().extension() == ending) files.push_back(entry.path());
  }
  return files;
}
}  // namespace

std::vector<Picture> FindPictures(const std::string& content, const std::string& built, Problems& problems) {
  const fs::path art = content + "/art";
  std::map<std::string, Picture> pictures;  // by name: the same order on every machine

  for (Picture& frame :
       ReadFrames(art / "ui/frames.xml", ReadPalette(content + "/style/style.json"), problems)) {
    pictures[frame.name] = std::move(frame);
  }
  const auto add = [&](const std::string& name, const fs::path& file, const std::string& shared) {
    try {
      pictures[name] = ReadSvg(name, file, shared);
    } catch (const std::exception& error) {
      problems.push_back(file.string() + ": " + error.what());
    }
  };
  const std::string shared = ReadFile(art / "shared.xml");
  for (const fs::path& file : FilesBelow(art, ".svg")) {
    const std::string name = fs::path(file).replace_extension().lexically_relative(art);
    if (!name.starts_with("items/")) add(name, file, shared);
  }
  for (const fs::path& file : FilesBelow(built + "/icon_sources", ".svg")) {
    add("icons/" + file.stem().string(), file, "");
  }
  for (const fs::path& file : FilesBelow(built + "/icons", ".png")) {
    const std::string name = "icons/" + file.stem().string();
    pictures[name] = {.name = name, .file = file, .scale = IconScale};
  }
  for (const fs::path& file : FilesBelow(built + "/painted", ".png")) {
    const std::string name = fs::path(file).replace_extension().lexically_relative(built + "/painted");
    pictures[name] = {.name = name, .file = file, .scale = IconScale};
  }

  std::vector<Picture> list;
  for (auto& [name, picture] : pictures) list.push_back(std::move(picture));
  return list;
}

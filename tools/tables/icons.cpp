/*
 * Makes SVG icons from drawn shapes by swapping the colours they are drawn in for those an item's
 * cell names. Painting reads the cell, loads the shape, puts the shared definitions into it,
 * colours it and keeps the result by id. Nothing reaches the disk until Write, so a failing row
 * leaves the icons there as they were.
 */
#include "icons.h"

#include <array>
#include <charconv>
#include <filesystem>

#include "engine/base/text.h"

namespace fs = std::filesystem;

namespace {
constexpr std::string_view Ink = "#3A2740", Paper = "#FFFDF8";

// The colours that stand in the drawn shapes, so that any drawing program shows them as they will look.
constexpr std::string_view Main = "#D9738A", MainDark = "#A65B72", MainLight = "#ECB8C1";
constexpr std::string_view Gold = "#F5B53F", GoldDark = "#C77D1F", GoldLight = "#FBDA9B";

// Expects "#RRGGBB" and an index of 0 to 2: index 1 of "#F5B53F" reads "B5", which is 181.
int Channel(std::string_view colour, int index) {
  int value = 0;
  std::from_chars(colour.data() + 1 + index * 2, colour.data() + 3 + index * 2, value, 16);
  return value;
}

// A share of 0 gives `from`, 1 gives `to`. Adding .5 rounds: halfway from 0 to 255 is 127.5, which
// becomes 128, "80".
std::string Mix(std::string_view from, std::string_view to, double share) {
  std::string colour = "#";
  for (int i = 0; i < 3; i++) {
    const double value = Channel(from, i) + (Channel(to, i) - Channel(from, i)) * share;
    colour += Format("{0:x2}", int(value + .5));
  }
  return colour;
}

bool IsColour(const std::string& word) { return MatchesAnywhere(word, "^#[0-9A-Fa-f]{6}$"); }

std::string Colour(std::string svg, const std::string& main, const std::string& trim) {
  // Marked first, so that a filled-in colour is never taken for one to be filled in.
  const std::array<std::pair<std::string_view, std::string>, 6> colours = {{
      {Main, main},
      {MainDark, Mix(main, Ink, .32)},
      {MainLight, Mix(main, Paper, .5)},
      {Gold, trim},
      {GoldDark, trim == Gold ? std::string(GoldDark) : Mix(trim, Ink, .35)},
      {GoldLight, Mix(trim, Paper, .5)},
  }};
  // Take an item whose main colour is Gold and whose trim is blue: filled in at once, its main
  // parts would turn blue as well when Gold's turn came.
  for (size_t i = 0; i < colours.size(); i++)
    svg = Replace(svg, colours[i].first, "@" + std::to_string(i) + "@");
  for (size_t i = 0; i < colours.size(); i++)
    svg = Replace(svg, "@" + std::to_string(i) + "@", colours[i].second);
  return svg;
}
}  // namespace

// patterns_ is read from a path made of shapes_, so shapes_ must stay declared before it in the
// class.
IconPainter::IconPainter(const std::string& content, const std::string& output)
    : shapes_(content + "/art/items/"),
      output_(output),
      shading_(ReadFile(content + "/art/shared.xml")),
      patterns_(ReadFile(shapes_ + "patterns.xml")) {}

IconPainter::Cell IconPainter::Read(const SheetRow& row) {
  Cell cell;
  for (const std::string& word : Split(row["icon"], ' ')) {
    if (word.empty()) continue;
    // Colours and other words are counted apart, so they may mix freely: the first colour is the
    // main one, the second the trim; the first other word is the shape, the second the pattern. A
    // third of either kind fails.
    std::string& part = IsColour(word) ? (cell.main.empty() ? cell.main : cell.trim)
                                       : (cell.shape.empty() ? cell.shape : cell.pattern);
    if (!part.empty()) row.Fail("one word too many for an icon: " + word);
    part = word;
  }
  return cell;
}

void IconPainter::Paint(const SheetRow& row, const std::string& id) { Paint(row, id, Read(row)); }

void IconPainter::Paint(const SheetRow& row, const std::string& id, const SheetRow& colour) {
  Cell cell = Read(row);
  cell.main = Read(colour).main;
  Paint(row, id, cell);
}

void IconPainter::Paint(const SheetRow& row, const std::string& id, const Cell& cell) {
  const auto& [shape, pattern, main, trim] = cell;
  const std::string file = shapes_ + shape + ".svg";
  if (!fs::exists(file)) row.Fail("no drawn shape " + file);

  std::string svg = ReadFile(file);
  const size_t root = svg.find('>', svg.find("<svg"));
  std::string definitions = shading_;
  if (!pattern.empty()) {
    if (patterns_.find("id=\"" + pattern + "\"") == std::string::npos) row.Fail("no pattern " + pattern);
    // Must come before Colour, which replaces Main everywhere and would leave no fill to find.
    svg = Replace(svg, Format("fill=\"{0}\"", Main), Format("fill=\"url(#{0})\"", pattern));
    definitions += patterns_;
  }
  svg.insert(root + 1, definitions);
  // Runs after the definitions are in, so drawn colours in the shading and patterns are filled in
  // too. A colour not given stays as drawn.
  svg = Colour(svg, main.empty() ? std::string(Main) : main, trim.empty() ? std::string(Gold) : trim);
  painted_[id] = std::move(svg);
}

void IconPainter::Write() const {
  fs::create_directories(output_);
  for (const auto& icon : fs::directory_iterator(output_)) {
    // Whatever was not painted in this run goes, so all painting must be done before, and the
    // folder must hold nothing but these icons.
    if (!painted_.Find(icon.path().stem().string())) fs::remove(icon.path());
  }
  for (const auto& [id, svg] : painted_) WriteIfChanged(output_ + "/" + id + ".svg", svg);
}

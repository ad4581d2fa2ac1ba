#pragma once
// A sprite before it is drawn, and its pixels afterwards.

struct Edges {
  double left = 0, bottom = 0, right = 0, top = 0;
  bool Any() const { return left || bottom || right || top; }
};

// Item icons have a grid of 96 units, whatever the size of their source.
constexpr double IconGrid = 96;

struct Picture {
  std::string name;  // "ui/button_main"
  std::string file;  // where it comes from, for messages
  std::string svg;   // empty: the file is a finished PNG
  double scale = 1;  // pixels per authored unit
  Edges border;      // parts of a 9-slice that keep their size, in authored units
  Edges outset;      // how far shadows and rims reach beyond the frame, in authored units
};

// Premultiplied, top row first.
struct Pixels {
  int width = 0, height = 0;
  std::vector<uint32_t> rgba;
};

// What could not be read or drawn, each with its file. The rest is built all the same.
using Problems = std::vector<std::string>;

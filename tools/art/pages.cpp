/*
 * Packs the drawn sprites into square pages of raw pixels and writes a JSON list of where each one
 * lies. WritePages turns the sprites into boxes, Arrange finds their places, and Paste copies them
 * in, page by page. Pictures, pixels, boxes and places share one index. A picture that could not
 * be drawn has width 0 and is passed over at each step, so the indices still match.
 */
#include "pages.h"

#include <filesystem>
#include <numeric>
#include <sstream>

#include "files.h"

namespace {
// Copies a sprite into its page and repeats its edge around it.
void Paste(const Pixels& sprite, const Place& place, std::vector<uint32_t>& page) {
  for (int y = -Padding; y < sprite.height + Padding; y++) {
    // Rows above and below the sprite are clamped to its first and last one. The repeated edge
    // keeps smooth scaling from mixing in a neighbour.
    const uint32_t* source = &sprite.rgba[size_t(std::clamp(y, 0, sprite.height - 1)) * sprite.width];
    // The place is that of the sprite's first real pixel. Arrange has left the padding around it,
    // so the negative offsets stay inside the page.
    uint32_t* target = &page[size_t(place.y + y) * PageSize + place.x];
    for (int x = 1; x <= Padding; x++) {
      target[-x] = source[0];
      target[sprite.width - 1 + x] = source[sprite.width - 1];
    }
    std::copy_n(source, sprite.width, target);
  }
}

void WriteEdges(std::ostream& out, const char* name, const Edges& edges, double scale) {
  if (!edges.Any()) return;
  out << ",\"" << name << "\":[" << edges.left * scale << ',' << edges.bottom * scale << ','
      << edges.right * scale << ',' << edges.top * scale << ']';
}
}  // namespace

std::vector<Place> Arrange(const std::vector<Box>& boxes, int* pageCount) {
  std::vector<size_t> order(boxes.size());
  std::iota(order.begin(), order.end(), 0);
  // Groups rise while heights fall, which is why a and b change sides for the height: 20 and 50
  // come out as 50, 20. Equal ones keep their order, so the same input gives the same pages.
  std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) {
    return std::tie(boxes[a].group, boxes[b].height) < std::tie(boxes[b].group, boxes[a].height);
  });

  // Rows of falling height; a sprite goes into the first row with room, so later, smaller ones fill the ends.
  struct Row {
    int page, y, height, used, group;
  };
  std::vector<Row> rows;
  std::vector<Place> places(boxes.size());
  // The page before the first counts as full, so the first row opens page 0.
  int pages = 0, bottom = PageSize, group = 0;
  for (const size_t i : order) {
    const int width = boxes[i].width + 2 * Padding, height = boxes[i].height + 2 * Padding;
    if (boxes[i].width <= 0) continue;
    if (width > PageSize || height > PageSize) throw std::runtime_error("a sprite is larger than a page");
    auto row = std::find_if(rows.begin(), rows.end(), [&](const Row& r) {
      return r.group == boxes[i].group && r.height >= height && r.used + width <= PageSize;
    });
    if (row == rows.end()) {
      // A new group starts a new page even when there is room. As the boxes are sorted by group,
      // no page holds two of them.
      if (bottom + height > PageSize || boxes[i].group != group) {
        pages++;
        bottom = 0;
        group = boxes[i].group;
      }
      row = rows.insert(rows.end(), {pages - 1, bottom, height, 0, group});
      bottom += height;
    }
    // Points past the padding, whereas the row's used width includes it on both sides.
    places[i] = {row->page, row->used + Padding, row->y + Padding};
    row->used += width;
  }
  *pageCount = pages;
  return places;
}

void WritePages(const std::vector<Picture>& pictures, const std::vector<Pixels>& drawn,
                const std::string& folder) {
  // Item icons come last: the pages before them are all that the first screen needs.
  std::vector<Box> boxes;
  for (size_t i = 0; i < pictures.size(); i++) {
    boxes.push_back({drawn[i].width, drawn[i].height, pictures[i].name.starts_with("icons/") ? 1 : 0});
  }
  int pageCount = 0;
  const std::vector<Place> places = Arrange(boxes, &pageCount);

  std::ostringstream list;
  list << "{\"pages\":[";
  for (int page = 0; page < pageCount; page++) {
    // Only one page is held in memory at a time, cleared to transparent.
    std::vector<uint32_t> pixels(size_t(PageSize) * PageSize);
    for (size_t i = 0; i < pictures.size(); i++) {
      if (drawn[i].width > 0 && places[i].page == page) Paste(drawn[i], places[i], pixels);
    }
    const std::string name = "page_" + std::to_string(page) + ".rgba";
    WriteFile(folder + "/" + name,
              std::string(reinterpret_cast<const char*>(pixels.data()), pixels.size() * 4));
    list << (page ? "," : "") << "\n{\"file\":\"" << name << "\",\"width\":" << PageSize
         << ",\"height\":" << PageSize << '}';
  }
  list << "],\n\"sprites\":{";
  const char* separator = "\n";
  for (size_t i = 0; i < pictures.size(); i++) {
    if (drawn[i].width <= 0) continue;
    const Picture& picture = pictures[i];
    list << separator << '"' << picture.name << "\":{\"page\":" << places[i].page << ",\"x\":" << places[i].x
         << ",\"y\":" << places[i].y << ",\"width\":" << drawn[i].width << ",\"height\":" << drawn[i].height;
    // Borders are listed in pixels, so 12 units at scale 2 become 24; the outset stays in authored
    // units.
    WriteEdges(list, "border", picture.border, picture.scale);
    WriteEdges(list, "outset", picture.outset, 1);
    list << ",\"scale\":" << picture.scale << '}';
    separator = ",\n";
  }
  list << "\n}}\n";
  // Written after the pages, so that each page it names is already there.
  WriteFile(folder + "/sprites.json", list.str());

  // Pages of an earlier, longer set.
  for (int page = pageCount; std::filesystem::remove(folder + "/page_" + std::to_string(page) + ".rgba");
       page++) {
  }
}

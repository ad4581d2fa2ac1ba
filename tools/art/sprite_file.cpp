#include "pages.h"

#include <filesystem>
#include <numeric>
#include <sstream>

#include "files.h"

namespace {
// Copies a sprite into its page and repeats its edge around it.
void Paste(const Pixels& sprite, const Place& place, std::vector<uint32_t>& page) {
  for (int y = -Padding; y < sprite.height + Padding; y++) {
    const uint32_t* source = &sprite.rgba[size_t(std::clamp(y, 0, sprite.height - 1)) * sprite.width];
    uint32_t* target = &page[size_t(place.y + y) * PageSize + place.x];
    for (int x = 1; x <= Padding; x++) {
      target[-x] = source[0];
      target[sprite.width - 1 + x] = source[sprite.width - 1];
    }
    std::copy_n(source, sprite.width, target);
  }
}

// With its padding, on the grid.
int Room(int length) { return (length + 3 * Padding - 1) / Padding * Padding; }

// How far down a page is filled, as steps from left to right. A sprite goes where its lower edge ends
// highest.
class Filling {
 public:
  std::optional<std::pair<int, int>> Take(int width, int height) {
    size_t best = steps_.size();
    int bestTop = PageSize - height + 1;
    for (size_t i = 0; i < steps_.size(); i++) {
      const int top = Top(i, width);
      if (top < bestTop) {
        best = i;
        bestTop = top;
      }
    }
    if (best == steps_.size()) return {};
    const int x = steps_[best].x;
    Lower(best, width, bestTop + height);
    return std::pair(x, bestTop);
  }

 private:
  struct Step {
    int x, bottom;
  };

  int End(size_t i) const { return i + 1 < steps_.size() ? steps_[i + 1].x : PageSize; }

  // Where a sprite of this width would begin that stands at the left end of a step.
  int Top(size_t i, int width) const {
    const int right = steps_[i].x + width;
    if (right > PageSize) return PageSize;
    int top = 0;
    for (; i < steps_.size() && steps_[i].x < right; i++) top = std::max(top, steps_[i].bottom);
    return top;
  }

  void Lower(size_t i, int width, int bottom) {
    const int right = steps_[i].x + width;
    size_t last = i;
    while (End(last) < right) last++;
    const Step rest{right, steps_[last].bottom};
    const bool whole = End(last) == right;
    steps_.erase(steps_.begin() + i + 1, steps_.begin() + last + 1);
    steps_[i].bottom = bottom;
    if (!whole) steps_.insert(steps_.begin() + i + 1, rest);
  }

  std::vector<Step> steps_ = {{0, 0}};
};

void WriteEdges(std::ostream& out, const char* name, const Edges& edges, double scale) {
  if (!edges.Any()) return;
  out << ",\"" << name << "\":[" << edges.left * scale << ',' << edges.bottom * scale << ','
      << edges.right * scale << ',' << edges.top * scale << ']';
}
}  // namespace

std::vector<Place> Arrange(const std::vector<Box>& boxes, int* pageCount) {
  std::vector<size_t> order(boxes.size());
  std::iota(order.begin(), order.end(), 0);
  std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) {
    return std::tie(boxes[a].group, boxes[b].height) < std::tie(boxes[b].group, boxes[a].height);
  });

  std::vector<Filling> pages;
  std::vector<Place> places(boxes.size());
  size_t first = 0;
  int group = 0;
  for (const size_t i : order) {
    if (boxes[i].width <= 0) continue;
    const int width = Room(boxes[i].width), height = Room(boxes[i].height);
    if (width > PageSize || height > PageSize) throw std::runtime_error("a sprite is larger than a page");
    if (boxes[i].group != group) first = pages.size();
    group = boxes[i].group;
    for (size_t page = first;; page++) {
      if (page == pages.size()) pages.emplace_back();
      const auto corner = pages[page].Take(width, height);
      if (!corner) continue;
      places[i] = {int(page), corner->first + Padding, corner->second + Padding};
      break;
    }
  }
  *pageCount = int(pages.size());
  return places;
}

void WritePages(const std::vector<Picture>& pictures, const std::vector<Pixels>& drawn,
                const std::string& folder) {
  // Item icons have pages of their own: a screen shows few of them, and reads little of their pages.
  std::vector<Box> boxes;
  for (size_t i = 0; i < pictures.size(); i++) {
    boxes.push_back({drawn[i].width, drawn[i].height, pictures[i].name.starts_with("icons/") ? 1 : 0});
  }
  int pageCount = 0;
  const std::vector<Place> places = Arrange(boxes, &pageCount);

  std::ostringstream list;
  list << "{\"pages\":[";
  for (int page = 0; page < pageCount; page++) {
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
    WriteEdges(list, "border", picture.border, picture.scale);
    WriteEdges(list, "outset", picture.outset, 1);
    list << ",\"scale\":" << picture.scale << '}';
    separator = ",\n";
  }
  list << "\n}}\n";
  WriteFile(folder + "/sprites.json", list.str());

  // Pages of an earlier, longer set.
  for (int page = pageCount; std::filesystem::remove(folder + "/page_" + std::to_string(page) + ".rgba");
       page++) {
  }
}

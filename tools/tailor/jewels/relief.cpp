#include "tools/tailor/jewels/relief.h"

#include <cmath>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>

#include "engine/base/text.h"
#include "tools/tailor/table/colour.h"
#include "tools/tailor/table/picture.h"

namespace {

using Row = std::vector<float>;

// The squared distance of each point of a row to the nearest one, each with a distance of its own already.
void Spread(Row& row) {
  const int count = int(row.size());
  std::vector<int> nearest(row.size());
  Row from(row.size() + 1), old = row;
  int last = 0;
  from[0] = -1e9f, from[1] = 1e9f;
  const auto meet = [&](int a, int b) {
    return (old[size_t(b)] + float(b * b) - old[size_t(a)] - float(a * a)) / float(2 * (b - a));
  };
  for (int i = 1; i < count; ++i) {
    float at = meet(nearest[size_t(last)], i);
    while (last > 0 && at <= from[size_t(last)]) at = meet(nearest[size_t(--last)], i);
    nearest[size_t(++last)] = i;
    from[size_t(last)] = at, from[size_t(last) + 1] = 1e9f;
  }
  for (int i = 0, k = 0; i < count; ++i) {
    while (from[size_t(k) + 1] < float(i)) ++k;
    const int away = i - nearest[size_t(k)];
    row[size_t(i)] = float(away * away) + old[size_t(nearest[size_t(k)])];
  }
}

// How far each point of a rectangle is from those that are set.
std::vector<float> Distances(const std::vector<bool>& isSet, int width) {
  const int height = int(isSet.size()) / width;
  std::vector<float> all(isSet.size());
  for (size_t i = 0; i < all.size(); ++i) all[i] = isSet[i] ? 0 : 1e8f;
  const auto spread = [&](int lines, int count, int across, int along) {
    Row line(static_cast<size_t>(count));
    for (int i = 0; i < lines; ++i) {
      for (int k = 0; k < count; ++k) line[size_t(k)] = all[size_t(i * across + k * along)];
      Spread(line);
      for (int k = 0; k < count; ++k) all[size_t(i * across + k * along)] = line[size_t(k)];
    }
  };
  spread(width, height, 1, width);
  spread(height, width, width, 1);
  for (float& distance : all) distance = std::sqrt(distance);
  return all;
}

// What the icons of items do with the colours that stand in their shapes.
std::string Coloured(const std::string& drawn, const std::string& main, const std::string& trim) {
  if (drawn == "#D9738A") return main;
  if (drawn == "#A65B72") return MixedHex(main, "#3A2740", .32f);
  if (drawn == "#ECB8C1") return MixedHex(main, "#FFFDF8", .5f);
  if (drawn == "#F5B53F") return trim;
  if (drawn == "#C77D1F") return MixedHex(trim, "#3A2740", .35f);
  return drawn == "#FBDA9B" ? MixedHex(trim, "#FFFDF8", .5f) : drawn;
}

struct Drawn {
  pugi::xml_node shape;
  std::string alone;  // a picture of only this
};

// Of a shape or, where it doesn't say, of a group around it.
std::string Said(pugi::xml_node node, const char* name) {
  for (; node; node = node.parent())
    if (const pugi::xml_attribute said = node.attribute(name)) return said.value();
  return "";
}

void Collect(const pugi::xml_node& parent, const std::string& before, const std::string& after,
             std::vector<Drawn>& all) {
  for (const pugi::xml_node& node : parent.children()) {
    if (std::string(node.name()) == "g") {
      std::string group = "<g";
      for (const pugi::xml_attribute& said : node.attributes())
        if (std::string(said.name()) != "opacity") group += Format(" {0}=\"{1}\"", said.name(), said.value());
      Collect(node, before + group + ">", "</g>" + after, all);
      continue;
    }
    pugi::xml_document copy;
    pugi::xml_node only = copy.append_copy(node);
    for (const char* attribute : {"class", "opacity"}) only.remove_attribute(attribute);
    std::ostringstream text;
    text << "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 96 96\">" << before;
    only.print(text, "", pugi::format_raw);
    text << after << "</svg>";
    all.push_back({node, text.str()});
  }
}

std::string PaintOf(const pugi::xml_node& shape) {
  const std::string fill = Said(shape, "fill");
  return fill.empty() || fill == "none" ? Said(shape, "stroke") : fill;
}

// The light on a line, and the dark one around it, are for flat pictures.
bool IsShading(const pugi::xml_node& shape) {
  const auto wide = [](const pugi::xml_node& line) { return line.attribute("stroke-width").as_float(); };
  const auto way = [](const pugi::xml_node& line) { return std::string(line.attribute("d").value()); };
  const pugi::xml_node next = shape.next_sibling();
  if (way(shape).empty() || Said(shape, "fill") != "none") return false;
  return wide(shape) < 1.5f || (way(next) == way(shape) && wide(next) >= 1.5f && wide(next) < wide(shape));
}

float Cushion(float inside, float round) {
  const float flat = 1 - glm::clamp(inside / round, 0.f, 1.f);
  return std::sqrt(1 - flat * flat);
}

}  // namespace

Relief::Relief(const Words& words, bool isPair) {
  const std::string file = words.Text("drawn", ""), main = words.Text("main", "#D9738A"),
                    trim = words.Text("trim", "#F5B53F");
  pugi::xml_document document;
  if (!document.load_file(file.c_str())) throw std::runtime_error("no drawing " + file);
  std::vector<Drawn> drawn;
  Collect(document.child("svg"), "", "", drawn);
  const int first = int(words.Number("from", 0)), last = int(words.Number("to", 999));
  for (int number = 0; number < int(drawn.size()); ++number) {
    const auto& [node, alone] = drawn[size_t(number)];
    if (number < first || number > last || IsShading(node)) continue;
    const Picture picture = DrawSvg(alone, size, size);
    const auto isIn = [&](int x, int y) { return picture.At(x, y)[3] > 127 && !(isPair && x >= size / 2); };
    glm::ivec2 from(size), to(0);
    for (int y = 0; y < size; ++y)
      for (int x = 0; x < size; ++x)
        if (isIn(x, y)) from = glm::min(from, {x, y}), to = glm::max(to, {x + 1, y + 1});
    if (from.x >= to.x) continue;
    Shape shape{.low = vec2(from) / float(fine), .high = vec2(to) / float(fine)};
    low_ = glm::min(low_, shape.low), high_ = glm::max(high_, shape.high);

    constexpr int edge = 2 * fine;  // further out nobody asks how far it is
    from = glm::max(from - edge, 0), to = glm::min(to + edge, size);
    const int width = to.x - from.x;
    std::vector<bool> filled, empty;
    for (int y = from.y; y < to.y; ++y)
      for (int x = from.x; x < to.x; ++x) filled.push_back(isIn(x, y)), empty.push_back(!filled.back());
    const std::vector<float> away = Distances(filled, width), within = Distances(empty, width);
    shape.inside.assign(size_t(size * size), -2);
    for (size_t i = 0; i < filled.size(); ++i) {
      const int x = from.x + int(i) % width, y = from.y + int(i) / width;
      const float inside = (filled[i] ? within[i] - .5f : .5f - away[i]) / fine;
      shape.inside[size_t(y * size + x)] = inside;
      shape.most = std::max(shape.most, inside);
    }
    const std::string paint = PaintOf(node), opacity = Said(node, "opacity");
    shape.colour = Coloured(paint, main, trim);
    shape.cover = opacity.empty() ? 1 : std::stof(opacity);
    shape.isMain = paint == "#D9738A";
    if (shape.most > 0) shapes_.push_back(std::move(shape));
  }
  if (shapes_.empty()) throw std::runtime_error("nothing is drawn in " + file);
}

vec2 Relief::Top(bool onTheRight) const {
  for (int y = 0; y < size; ++y)
    for (int k = 0; k < size / 2; ++k) {
      const int x = onTheRight ? size - 1 - k : k;
      for (const Shape& shape : shapes_)
        if (shape.inside[size_t(y * size + x)] > 0) return vec2(float(x), float(y)) / float(fine);
    }
  return low_;
}

float Relief::At(const Map& map, vec2 place) {
  const vec2 at = glm::clamp(place * float(fine), vec2(0), vec2(size - 1.001f));
  const int x = int(at.x), y = int(at.y);
  const auto value = [&](int right, int down) { return map[size_t((y + down) * size + x + right)]; };
  const vec2 share = at - vec2(x, y);
  return glm::mix(glm::mix(value(0, 0), value(1, 0), share.x), glm::mix(value(0, 1), value(1, 1), share.x),
                  share.y);
}

std::vector<ReliefPart> Relief::Carve(float thick, size_t triangles, const std::vector<vec2>& clear) const {
  constexpr float cell = .8f, edge = 1;
  std::vector<ReliefPart> parts;
  Map height(size_t(size * size));
  float area = 0;
  std::vector<float> areas;
  for (const Shape& shape : shapes_) {
    areas.push_back(float(std::ranges::count_if(shape.inside, [](float in) { return in > 0; })));
    area += std::sqrt(areas.back());
  }
  for (size_t number = 0; number < shapes_.size(); ++number) {
    const Shape& shape = shapes_[number];
    float under = 0;
    size_t middle = 0;
    for (size_t i = 0; i < height.size(); ++i) {
      if (shape.inside[i] > 0 && height[i] > 0) ++under;
      if (shape.inside[i] > shape.inside[middle]) middle = i;
    }
    const bool isRaised = under > .7f * areas[number];
    const float most = isRaised ? std::min(1.5f, shape.most * .8f)
                                : std::min(thick, shape.most) * (1 + .06f * float(number));
    for (size_t i = 0; i < height.size(); ++i) {
      if (shape.inside[i] <= 0) continue;
      if (isRaised)
        height[i] += .25f + most * Cushion(shape.inside[i], std::min(shape.most, 2.5f));
      else
        height[i] =
            std::max(height[i] + .3f, most * Cushion(shape.inside[i], std::min(shape.most, thick * 1.1f)));
    }
    const auto high = [&](vec2 place) { return At(height, place); };
    const vec2 corner = shape.low - edge, room = shape.high - shape.low + 2 * edge;
    const glm::ivec2 points = glm::max(glm::ivec2(room / cell) + 1, glm::ivec2(12));
    Surface front = Sheet(points.y, points.x, false, [&](int row, int column) {
      const vec2 place = corner + room * vec2(column, row) / vec2(points - 1);
      SurfaceVertex vertex;
      vertex.position = {place.x, -place.y, high(place)};
      vertex.cloth = place;
      return vertex;
    });
    for (SurfaceVertex& vertex : front.vertices) {
      const vec2 at = vertex.cloth;
      vertex.normal = glm::normalize(vec3(high(at - vec2(.7f, 0)) - high(at + vec2(.7f, 0)),
                                          high(at + vec2(0, .7f)) - high(at - vec2(0, .7f)), 1.4f));
    }
    front = Cut(front, [&](const SurfaceVertex& vertex) {
      float shown = At(shape.inside, vertex.cloth);
      for (size_t later = number + 1; later < shapes_.size(); ++later)
        shown = std::min(shown, .8f - At(shapes_[later].inside, vertex.cloth));
      return shown;
    });
    if (front.indices.empty()) continue;
    Thin(front, std::max(size_t(24), size_t(float(triangles / 2) * std::sqrt(areas[number]) / area)), 2);
    Surface back = front;
    for (SurfaceVertex& vertex : back.vertices) vertex.position.z *= -1, vertex.normal.z *= -1;
    for (size_t i = 0; i + 2 < back.indices.size(); i += 3)
      std::swap(back.indices[i + 1], back.indices[i + 2]);
    front.Add(back);

    ReliefPart part{.mesh = std::move(front), .colour = shape.colour, .isMain = shape.isMain};
    const auto isClear = [&](size_t one) {  // on top over one of the places
      return std::ranges::any_of(clear, [&](vec2 place) {
        const auto lies = [&](const Shape& other) { return At(other.inside, place) > 0; };
        return lies(shapes_[one]) && std::none_of(shapes_.begin() + long(one) + 1, shapes_.end(), lies);
      });
    };
    part.isClear = isClear(number);
    if (shape.cover < 1)  // it lets through what lies below it
      for (size_t below = number; below-- > 0;)
        if (shapes_[below].inside[middle] > 0) {
          part.colour = MixedHex(shapes_[below].colour, shape.colour, shape.cover);
          part.isClear |= isClear(below);
          break;
        }
    const auto same = std::ranges::find_if(parts, [&](const ReliefPart& other) {
      return other.colour == part.colour && other.isMain == part.isMain && other.isClear == part.isClear;
    });
    if (same == parts.end())
      parts.push_back(std::move(part));
    else
      same->mesh.Add(part.mesh);
  }
  return parts;
}

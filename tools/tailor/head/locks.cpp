#include "tools/tailor/head/locks.h"

#include <cmath>

namespace {

// What all locks of a hair style, or of the layer under them, have in common.
struct LockStyle {
  const Words& words;
  bool isUnder;
  bool isTied = words.Has("tie"), isSwept = isTied && !words.Has("crop");
  bool isPlump = !isUnder && words.Has("plump");  // ends full and round, below her chin
  // Combed back from her forehead, each strand begins round, or the hairline would be that of a cap.
  bool isCombed = isSwept && !isUnder;
  float rootEnds = isSwept ? .016f : 0;
  float wave = words.Number("wave", 5), curl = words.Number("curl", 0), pitch = words.Number("pitch", 95),
        leaf = words.Number("leaf", .66f), blunt = words.Number("blunt", 0),
        overlap = words.Number("overlap", 1.45f), from = words.Number("from", 0), to = words.Number("to", 1),
        bend = words.Number("bend", 16), depth = words.Number("depth", 7),
        ragged = words.Number("ragged", .1f), chaos = words.Number("chaos", .5f),
        turn = words.Number("turn", 0);
  int rows = isUnder ? 18 : int(words.Number("rows", 28)), columns = isUnder || (isTied && !isCombed) ? 5 : 7;
};

// A sheet along the strands between two places of the hairline. A "way" along it is 0 at the roots and 1 where strands end.
class Lock {
 public:
  Lock(const Flow& flow, const LockStyle& style, int number, float from, float to)
      : flow_(flow), style_(style), number_(number), centre_((from + to) / 2), half_((to - from) / 2) {
    length_ = flow.Length(centre_);
    ends_ = (style.isUnder ? .95f : 1 - style.ragged * (.5f + .5f * Noise(number + 20))) * style.to;
    lift_ = style.isUnder ? -7 : (style.isTied ? .5f : 1.6f) * Noise(number + 9);
    // Side by side: sheets that cross each other do so in saw teeth.
    if (style.isCombed) lift_ = 0, ends_ = style.to;
    tip_ = std::min(glm::mix(26.f, 5.f, style.blunt), .05f * length_) * (style.isPlump ? 0.f : 1.f);
    breadth_ = glm::distance(flow(centre_ - half_, .45f), flow(centre_ + half_, .45f)) / 2;
    outwards_ = centre_ < .5f ? 1.f : -1.f;
  }

  Surface Make() const {
    Surface lock = Sheet(style_.rows, style_.columns, false,
                         [this](int row, int column) { return VertexAt(row, column); });
    // Faces look away from the head.
    vec3 sum(0);
    for (SurfaceVertex& vertex : lock.vertices) sum += vec3(glm::dot(vertex.normal, flow_.Up(centre_, .4f)));
    if (sum.x < 0) {
      for (size_t t = 0; t + 2 < lock.indices.size(); t += 3)
        std::swap(lock.indices[t + 1], lock.indices[t + 2]);
      SmoothNormals(lock);
    }
    return lock;
  }

 private:
  // 0 until the lock grows narrower, 1 at its end.
  float Last(float way) const { return std::max(0.f, (way / ends_ - style_.leaf) / (1 - style_.leaf)); }

  float Swing(float way) const {  // plump locks end where they swing outwards
    const float turns = way * length_ / style_.pitch * 2 * pi + Noise(number_) * style_.chaos;
    return style_.isPlump
               ? 1.2f - (ends_ - way) * length_ / style_.pitch * 2 * pi + .6f * Noise(number_) * style_.chaos
               : turns;
  }

  float Sway(float way) const {  // how far it leaves its place beside the others
    return (style_.wave + style_.curl) * Ramp(.25f, .8f, way) * std::sin(Swing(way)) *
               (style_.isPlump ? outwards_ : 1) +
           style_.bend * Last(way) * Last(way) * (.7f + .5f * Noise(number_ + 70)) * outwards_;
  }

  // Below her chin a plump lock hangs by itself: along its middle strand, without the small bends of that.
  vec3 Spine(float way) const {
    vec3 sum(0);
    for (int k = -4; k <= 4; ++k) sum += flow_(centre_, way + std::min(.03f, (1 - way) / 4) * float(k)) / 9.f;
    const vec3 out = glm::normalize(vec3(sum.x, 0, sum.z + 30));
    return sum + vec3(out.z, 0, -out.x) * Sway(way) * -1.f +
           out * (lift_ - style_.turn * Last(way) * Last(way));
  }

  // Rows are closer at the tip, which is round: strands in the middle are the longest.
  float WayOf(int row, float across) const {
    const float step = float(row) / float(style_.rows - 1);
    float way = (style_.from + (1 - style_.from) * step * (1.18f - .18f * step)) * ends_;
    if (style_.isPlump) {
      constexpr int cap = 7;  // rows of its round end
      const int whole = style_.rows - cap;
      way = ends_ * (row < whole
                         ? style_.leaf * float(row) / float(whole)
                         : glm::mix(style_.leaf, 1.f, std::sin(float(row - whole) / (cap - 1) * pi / 2)));
    }
    way -= tip_ / length_ * across * across * Ramp(.6f, 1, step);
    return way + style_.rootEnds * across * across * (1 - way);
  }

  float ShapeAt(float way) const {  // its breadth, as a part of its place in the hairline
    const float leafy = std::pow(1 - std::pow(Last(way), 1.7f), .8f),
                cut = std::sqrt(std::max(0.f, 1 - std::pow(Last(way), 9.f) * .5f)),
                rounded = std::sqrt(1 - Last(way) * Last(way));
    return glm::mix(1.12f, style_.overlap, Ramp(.62f, 1.f, way / ends_)) *
           std::max(.03f, style_.isPlump ? rounded : glm::mix(leafy, cut, style_.blunt));
  }

  vec3 PlaceOf(float way, float across, bool isTucked) const {
    const float shape = ShapeAt(way), round = across * across;
    const float wide = half_ * (isTucked          ? 1.2f
                                : style_.isCombed ? 1.f
                                : style_.isUnder  ? shape * 1.15f
                                                  : shape);
    const float aside = Sway(way) / 620;
    const float share =
        flow_.Kept(flow_.Within(centre_ + aside - wide, centre_ + aside + wide, across * .5f + .5f), centre_);
    const vec3 up = flow_.Up(share, way);
    vec3 p = flow_(share, way) + up * (lift_ * Ramp(0, .2f, way + (style_.isUnder ? .2f : 0)) -
                                       style_.depth * glm::mix(.22f, 1.f, Ramp(.1f, .7f, way)) * round);
    if (isTucked) p -= up * 4.f;
    p += up * (style_.curl * .8f * Ramp(.25f, .8f, way) * std::cos(Swing(way)) -
               style_.turn * std::pow(way / ends_, 4.f));
    if (!style_.isPlump) return p;
    const vec3 middle = Spine(way), out = glm::normalize(vec3(middle.x, 0, middle.z + 30)),
               along = glm::normalize(Spine(way + .01f) - Spine(way - .01f) + vec3(0, -.1f, 0));
    const vec3 own = middle + glm::cross(along, out) * across * breadth_ * shape - out * style_.depth * round;
    return glm::mix(p, own, Ramp(.4f, .62f, way));
  }

  SurfaceVertex VertexAt(int row, int column) const {
    float across = float(column) / float(style_.columns - 1) * 2 - 1;
    const bool isTucked =  // below the next one
        style_.isCombed && (column == 0 || column == style_.columns - 1);
    if (style_.isCombed) across = glm::clamp(across * 1.5f, -1.f, 1.f);
    const float way = WayOf(row, across);
    SurfaceVertex vertex;
    vertex.position = PlaceOf(way, across, isTucked);
    vertex.cloth = {across * half_ * 850 + float(number_) * 61, way * length_};
    if (style_.isUnder) {
      vertex.streak = -.6f;
      vertex.open = .1f;  // no light from the window gets there
      return vertex;
    }
    // Dark creases and roots, and the ring of light that combed hair has.
    const float round = across * across, end = Ramp(.62f, 1.f, way / ends_);
    const float ring = std::exp(-std::pow((vertex.position.y - 1222 - 5 * Noise(number_ + 3)) / 13, 2.f)) *
                       Ramp(.08f, .2f, way);
    vertex.streak = -.55f * round * round - .3f * Ramp(.07f, 0, way) + .75f * ring * (1 - round) - .25f * end;
    vertex.edge = std::max(Ramp(ends_ - glm::mix(15.f, 8.f, style_.blunt) / length_, ends_, way),
                           style_.rootEnds > 0 ? Ramp(12 / length_, 0, way) : 0.f);
    return vertex;
  }

  const Flow& flow_;
  const LockStyle& style_;
  int number_;
  float centre_, half_;  // of its place in the hairline
  float length_, ends_, lift_, tip_, breadth_, outwards_;
};

}  // namespace

void AddLocks(Surface& hair, const Flow& flow, const Words& words, bool under) {
  const LockStyle style{words, under};
  const int count = int(words.Number("locks", 17)) - (under ? 6 : 0);
  std::vector<float> edges{0};
  for (int i = 0; i < count; ++i)
    edges.push_back(edges.back() + 1 + (words.Has("gather") ? 0.f : .32f * Noise(i + (under ? 50 : 0))));
  for (int i = 0; i < count; ++i)
    hair.Add(
        Lock(flow, style, i, edges[size_t(i)] / edges.back(), edges[size_t(i) + 1] / edges.back()).Make());
}

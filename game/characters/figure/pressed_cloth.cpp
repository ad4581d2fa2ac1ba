/*
 * Carries lifts and pushes from the vertices where cloth is touched over to the rest of the mesh.
 * Spread and Soften walk along triangles, so they stay within one connected piece; PiecesOf finds
 * such pieces by shared vertices alone. KeepTrimmings crosses from piece to piece by position
 * instead, and gives a small piece the push of the large one it touches. Index lists must hold
 * whole triangles.
 */
#include "game/characters/figure/pressed_cloth.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>
#include <optional>

#include "game/characters/figure/covered_skin.h"

// Each pass reads the copy made before it, so it reaches just one ring of triangles further. With
// `sign` 1 a lone lift of 10 stays 10 for three rings, then falls to 6 and 3.6. Values only move
// in the direction of `sign`.
void Spread(std::vector<float>& values, const std::vector<uint16_t>& indices, float sign) {
  for (int pass = 0; pass < 5; ++pass) {
    std::vector<float> before = values;
    for (size_t t = 0; t + 2 < indices.size(); t += 3) {
      float most = 0;
      for (size_t k = 0; k < 3; ++k) most = std::max(most, sign * before[indices[t + k]]);
      most *= pass < 3 ? 1 : .6f;
      for (size_t k = 0; k < 3; ++k) {
        float& value = values[indices[t + k]];
        if (sign * value < most) value = sign * most;
      }
    }
  }
}

void Soften(std::vector<float>& push, const std::vector<uint16_t>& indices, const std::vector<bool>& isFree) {
  for (int pass = 0; pass < 8; ++pass) {
    std::vector<float> sum(push.size()), count(push.size());
    for (size_t i = 0; i < indices.size(); ++i) {
      // Each corner adds the next corner of its triangle, so with even winding a vertex inside the
      // cloth counts each neighbour once.
      sum[indices[i]] += push[indices[i % 3 == 2 ? i - 2 : i + 1]];
      ++count[indices[i]];
    }
    // Pressed vertices keep their push and anchor the average. The sums are complete by now, so
    // the order of vertices has no effect.
    for (size_t i = 0; i < push.size(); ++i)
      if (isFree[i] && count[i] > 0) push[i] = sum[i] / count[i];
  }
}

std::vector<size_t> PiecesOf(const Model& cloth) {
  std::vector<size_t> piece(cloth.vertices.size());
  std::iota(piece.begin(), piece.end(), size_t(0));
  const auto first = [&](size_t i) {
    while (piece[i] != i) i = piece[i] = piece[piece[i]];
    return i;
  };
  for (size_t i = 0; i < cloth.indices.size(); ++i) {
    const size_t a = first(cloth.indices[i]), b = first(cloth.indices[i % 3 == 2 ? i - 2 : i + 1]);
    // The lower root wins, so the root of a piece is its first vertex, which the other functions
    // use as its key.
    piece[std::max(a, b)] = std::min(a, b);
  }
  for (size_t i = 0; i < piece.size(); ++i) piece[i] = first(i);
  return piece;
}

// By the first vertex of each piece.
static std::vector<float> SizesOf(const Model& cloth, const std::vector<size_t>& piece) {
  std::vector<float> sizes(piece.size());
  for (size_t t = 0; t + 2 < cloth.indices.size(); t += 3) {
    const auto corner = [&](size_t k) { return ToVector(cloth.vertices[cloth.indices[t + k]].position); };
    const Vector3 across = Cross(corner(1) - corner(0), corner(2) - corner(0));
    sizes[piece[cloth.indices[t]]] += std::sqrt(Dot(across, across)) / 2;
  }
  return sizes;
}

namespace {

struct Near {
  size_t vertex;
  float distance;
};

// Vertices of a mesh, to be found by where they are, up to `reach` away.
class Places {
 public:
  Places(const Model& cloth, const std::vector<size_t>& vertices, float reach) : reach(reach) {
    for (const size_t i : vertices) {
      const Vector3 position = ToVector(cloth.vertices[i].position);
      places.push_back({CellOf(position), position, i});
    }
    std::ranges::sort(places, {}, &Place::cell);
  }

  // Tells each vertex closer than `within` once, in no order of distance. Nine sorted runs of
  // three cells in z cover the 27 cells around `center`, which is enough only while `within` is no
  // larger than `reach`.
  template <class Tell>
  void Around(Vector3 center, float within, const Tell& tell) const {
    for (int column = 0; column < 9; ++column) {
      const int middle = CellOf(center) + (column / 3 - 1) * across * across + (column % 3 - 1) * across;
      for (auto at = std::ranges::lower_bound(places, middle - 1, {}, &Place::cell);
           at != places.end() && at->cell <= middle + 1; ++at) {
        const Vector3 away = at->position - center;
        const float square = Dot(away, away);
        if (square < within * within) tell(Near{at->vertex, std::sqrt(square)});
      }
    }
  }

  template <class Fits>
  std::optional<size_t> Nearest(Vector3 center, float within, const Fits& fits) const {
    std::optional<size_t> nearest;
    Around(center, within, [&](Near near) {
      // Around keeps the radius it was called with, so the shrinking one is tested here; of equal
      // distances the first stays.
      if (near.distance >= within || !fits(near.vertex)) return;
      within = near.distance;
      nearest = near.vertex;
    });
    return nearest;
  }

 private:
  static constexpr int across = 512;  // cells, more than she ever fills
  struct Place {
    int cell;
    Vector3 position;
    size_t vertex;
  };

  int CellOf(Vector3 position) const {
    // Half the grid is added to keep cells below zero positive: with `reach` 36, -40 gives -2 +
    // 256 = 254.
    const auto step = [&](float along) { return int(std::floor(along / reach)) + across / 2; };
    return (step(position.x) * across + step(position.y)) * across + step(position.z);
  }

  float reach;
  std::vector<Place> places;  // by cell
};

}  // namespace

void KeepTrimmings(std::vector<float>& push, const Model& cloth, const std::vector<bool>& isFree) {
  constexpr float seam = 12, stitch = 36, longestFrill = 120, larger = 3;
  const std::vector<size_t> piece = PiecesOf(cloth);
  const std::vector<float> sizes = SizesOf(cloth, piece);
  std::vector<bool> isPressed(push.size());  // by the first vertex of a piece
  for (size_t i = 0; i < push.size(); ++i)
    if (!isFree[i]) isPressed[piece[i]] = true;
  const auto positionOf = [&](size_t i) { return ToVector(cloth.vertices[i].position); };
  std::vector<size_t> pressed;
  float largest = 0;
  for (size_t i = 0; i < push.size(); ++i) {
    if (!isPressed[piece[i]]) continue;
    pressed.push_back(i);
    largest = std::max(largest, sizes[piece[i]]);
  }
  const Places carrying(cloth, pressed, stitch);

  std::map<size_t, std::map<size_t, int>> seams;  // how often a piece touches each larger one
  for (size_t i = 0; i < push.size(); ++i) {
    const auto isLarger = [&](size_t other) { return sizes[piece[other]] > larger * sizes[piece[i]]; };
    // No pressed piece can be more than three times as large as this one, so the search is spared.
    if (!isFree[i] || sizes[piece[i]] * larger >= largest) continue;
    if (const std::optional<size_t> other = carrying.Nearest(positionOf(i), seam, isLarger))
      ++seams[piece[i]][piece[*other]];
  }
  // Read instead of `push`, so that a vertex already sewn does not change those after it.
  const std::vector<float> before = push;
  std::vector<size_t> sewn, hanging;
  for (size_t i = 0; i < push.size(); ++i) {
    const auto touched = seams.find(piece[i]);
    if (!isFree[i] || touched == seams.end()) continue;
    const size_t ground =
        std::ranges::max_element(touched->second, {}, &std::pair<const size_t, int>::second)->first;
    float sum = 0, weights = 0;
    carrying.Around(positionOf(i), stitch, [&](Near near) {
      if (piece[near.vertex] != ground) return;
      // The nearest vertices rule: the weight is 1 at distance 0, 1/16 at 1 and 1/256 at 3. The
      // added 1 avoids dividing by zero.
      const float square = (near.distance + 1) * (near.distance + 1), weight = 1 / (square * square);
      sum += before[near.vertex] * weight;
      weights += weight;
    });
    if (weights > 0) push[i] = sum / weights;
    (weights > 0 ? sewn : hanging).push_back(i);
  }
  const Places edge(cloth, sewn, longestFrill);
  // Too far from the larger piece, these copy the nearest sewn vertex of their own piece, or keep
  // their push if none is in reach.
  for (const size_t i : hanging) {
    const auto isOfIt = [&](size_t other) { return piece[other] == piece[i]; };
    if (const std::optional<size_t> other = edge.Nearest(positionOf(i), longestFrill, isOfIt))
      push[i] = push[*other];
  }
}

// A piece less than 30 wide takes its highest lift everywhere: a bead from 10 to 22 with lifts 2
// and 5 gets 5. Wider pieces keep a lift for each vertex.
void LiftBeads(std::vector<float>& lift, const Model& necklace) {
  constexpr float widest = 30;
  struct Piece {
    float left = 1300, right = -1300, lift = 0;
  };
  const std::vector<size_t> pieceOf = PiecesOf(necklace);
  std::vector<Piece> pieces(pieceOf.size());  // by the first vertex of each
  for (size_t i = 0; i < pieceOf.size(); ++i) {
    Piece& piece = pieces[pieceOf[i]];
    piece.left = std::min(piece.left, necklace.vertices[i].position[0]);
    piece.right = std::max(piece.right, necklace.vertices[i].position[0]);
    piece.lift = std::max(piece.lift, lift[i]);
  }
  for (size_t i = 0; i < pieceOf.size(); ++i) {
    const Piece& piece = pieces[pieceOf[i]];
    if (piece.right - piece.left < widest) lift[i] = piece.lift;
  }
}

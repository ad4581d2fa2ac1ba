/*
 * Sorts the triangles of a part from back to front for several directions of view, packs the
 * sorted lists into bytes and reads them back. CalculateDirectionIndices makes the lists that an
 * IndicesData holds for each part; SaveIndicesData and LoadIndicesData must agree number for
 * number. CalculateDirection gives a sector, and GetIndices finds the list that belongs to it.
 */
#include "game/characters/figure/indices_util.h"

#include <algorithm>
#include <bit>
#include <cstring>

#include "engine/base/log.h"

static_assert(std::endian::native == std::endian::little, "index lists lie in files as in memory");

void IndicesData::SetIndices(int part, std::vector<IndexList> lists) {
  Directions = std::max(Directions, int(lists.size()));
  MeshIndices[part] = std::move(lists);
}

// Null stands alike for an unknown part, a direction outside its lists and a list without corners.
// The pointer leads into MeshIndices and dies when SetIndices replaces that part.
const IndexList* IndicesData::GetIndices(int part, int direction) const {
  const auto* lists = MeshIndices.Find(part);
  if (!lists || direction < 0 || direction >= int(lists->size())) return nullptr;
  const IndexList& list = (*lists)[std::size_t(direction)];
  return list.empty() ? nullptr : &list;
}

// ---- packed

namespace {

// Reads on through bytes that it doesn't own, so they must outlive it. at_ never passes their end,
// which keeps the subtractions below from wrapping round.
class Numbers {
 public:
  explicit Numbers(const std::vector<std::uint8_t>& bytes) : bytes_(bytes) {}

  bool Read(std::int32_t& number) { return Copy(&number, 1); }
  bool Read(IndexList& list, std::int32_t count) {
    // Checked by division and before resizing, so that a damaged count can't ask for huge memory:
    // 10 bytes left hold two numbers, and a count of 3 fails.
    if (std::size_t(count) > (bytes_.size() - at_) / sizeof(std::int32_t)) return false;
    list.resize(std::size_t(count));
    return Copy(list.data(), list.size());
  }

 private:
  bool Copy(std::int32_t* to, std::size_t count) {
    const std::size_t size = count * sizeof *to;
    if (size > bytes_.size() - at_) return false;
    std::memcpy(to, bytes_.data() + at_, size);
    at_ += size;
    return true;
  }
  const std::vector<std::uint8_t>& bytes_;
  std::size_t at_ = 0;
};

}  // namespace

IndicesData IndicesUtil::LoadIndicesData(const std::vector<std::uint8_t>& bytes) {
  const auto broken = [] {
    LogWarning("load indices data, exception: {0}", "the data is too short");
    return IndicesData();
  };
  Numbers numbers(bytes);
  std::int32_t parts = 0;
  if (!numbers.Read(parts)) return broken();
  if (parts < 1) {
    LogWarning("sub mesh count invalid: {0}", parts);
    return {};
  }
  IndicesData data;
  for (std::int32_t i = 0; i < parts; ++i) {
    std::int32_t part = 0, directions = 0;
    if (!numbers.Read(part) || !numbers.Read(directions)) return broken();
    if (directions < 1) {
      LogWarning("sub mesh: {0}, no valid directions: {1}", part, directions);
      continue;
    }
    std::vector<IndexList> lists;
    for (std::int32_t k = 0; k < directions; ++k) {
      std::int32_t count = 0;
      if (!numbers.Read(count)) return broken();
      // Added before its count is judged: an empty list still holds its place, and the later ones
      // keep their direction as index.
      IndexList& list = lists.emplace_back();
      if (count < 1)
        LogWarning("sub mesh: {0}, direction: {1}/{2}: no valid indices: {3}", part, k, directions, count);
      else if (!numbers.Read(list, count))
        return broken();
    }
    data.SetIndices(part, std::move(lists));
  }
  return data;
}

std::vector<std::uint8_t> IndicesUtil::SaveIndicesData(const IndicesData& data) {
  // The braces make one number, the count of parts, not that many zeros. One part with two
  // directions of one triangle each gives 1 + 2 + 2 * 4 = 11 numbers, 44 bytes.
  IndexList numbers{std::int32_t(data.MeshIndices.size())};
  for (const auto& [part, lists] : data.MeshIndices) {
    numbers.insert(numbers.end(), {part, std::int32_t(lists.size())});
    for (const IndexList& list : lists) {
      numbers.push_back(std::int32_t(list.size()));
      numbers.insert(numbers.end(), list.begin(), list.end());
    }
  }
  std::vector<std::uint8_t> bytes(numbers.size() * sizeof(std::int32_t));
  std::memcpy(bytes.data(), numbers.data(), bytes.size());
  return bytes;
}

// ---- directions

int IndicesUtil::CalculateDirection(Vector3 camera, Vector3 centre, Vector3 facing, Vector3 normal,
                                    int directions, float* angle) {
  Vector3 way = camera - centre;
  const float square = Dot(normal, normal);
  // Takes away what lies along normal, so that the camera's height doesn't count; dividing by the
  // square lets normal have any length.
  if (square > 0) way -= normal * (Dot(way, normal) / square);
  const float length = Length(way);
  float degrees = 0;
  if (length > 1e-5f && Length(facing) > 0) {
    way = way / length;
    // Rounding may carry the quotient a little past 1, where acos gives no number.
    const float cosine = std::clamp(Dot(facing, way) / Length(facing), -1.f, 1.f);
    degrees = std::acos(cosine) / DegreesToRadians;
    if (Dot(normal, Cross(facing, way)) < 0) degrees = -degrees;
  }
  if (angle) *angle = degrees;
  // A sector reaches half its width to both sides of its middle. With 8 directions that width is
  // 45 degrees: 20 gives 0, 30 gives 1, and -90 gives -2, which becomes 6.
  const int sector = int(std::nearbyint(degrees / (360.f / float(directions))));
  return sector < 0 ? sector + directions : sector;
}

Vector3 IndicesUtil::GetAxisDirection(IndicesAxis axis, const Quaternion& turned) {
  switch (axis) {
    case IndicesAxis::Left:
      return turned * Vector3(-1, 0, 0);
    case IndicesAxis::Right:
      return turned * Vector3(1, 0, 0);
    case IndicesAxis::Up:
      return turned * Vector3(0, 1, 0);
    case IndicesAxis::Down:
      return turned * Vector3(0, -1, 0);
    case IndicesAxis::Forward:
      return turned * Vector3(0, 0, 1);
    default:
      return turned * Vector3(0, 0, -1);
  }
}

// ---- made by the tailor

std::vector<IndexList> IndicesUtil::CalculateDirectionIndices(const IndexList& indices,
                                                              const std::vector<Vector3>& vertices,
                                                              int directions, Vector3 centre) {
  std::vector<IndexList> lists(std::size_t(std::max(0, directions)));
  const bool isEven = directions % 2 == 0;  // then each view from behind is another one backwards
  // With 8 directions, views 0 to 3 are sorted and 4 to 7 take the same orders reversed. normal
  // points away from the viewer, so the greatest score lies furthest off.
  for (int i = 0; i < (isEven ? directions / 2 : directions); ++i) {
    const Vector3 normal =
        Quaternion::AngleAxis(360.f / float(directions) * float(i), {0, 1, 0}) * Vector3(0, 0, -1);
    std::vector<IndicesOrder> order =
        CreateOrderDatas(indices, vertices, [&](Vector3 sum) { return Dot(normal, sum - centre); });
    lists[std::size_t(i)] = GenerateIndices(order);
    if (!isEven) continue;
    std::ranges::reverse(order);
    lists[std::size_t(i + directions / 2)] = GenerateIndices(order);
  }
  return lists;
}

std::vector<IndicesOrder> IndicesUtil::CreateOrderDatas(const IndexList& indices,
                                                        const std::vector<Vector3>& vertices,
                                                        const std::function<float(Vector3)>& score) {
  std::vector<IndicesOrder> order;
  for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
    const auto at = [&](std::size_t corner) { return vertices.at(std::size_t(indices[i + corner])); };
    order.push_back({indices[i], indices[i + 1], indices[i + 2], score(at(0) + at(1) + at(2))});
  }
  // Greatest score first; triangles with equal scores keep the order they had in indices.
  std::ranges::stable_sort(order, std::greater(), &IndicesOrder::score);
  return order;
}

IndexList IndicesUtil::GenerateIndices(const std::vector<IndicesOrder>& order) {
  IndexList list;
  // Corners keep their order within a triangle, even when the triangles were reversed, so its
  // front stays its front.
  for (const IndicesOrder& triangle : order) list.insert(list.end(), {triangle.a, triangle.b, triangle.c});
  return list;
}

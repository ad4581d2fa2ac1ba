// Cloth that one sees through must be drawn from behind to the front, as she is seen. Nothing is sorted while the game
// runs: the tailor lists the triangles once for each of a few directions around her, packed into the model.
// IndicesSwitcher shows the list for where the camera stands.
#pragma once
#include <cstdint>
#include <functional>
#include <vector>

#include "engine/base/dict.h"
#include "engine/base/enumeration.h"
#include "engine/base/math.h"

ENUM(IndicesAxis, int, Left, Right, Up, Down, Forward, Back)

using IndexList = std::vector<std::int32_t>;  // three corners for each triangle

struct IndicesData {
  int Directions = 0;  // the most that any part has
  Dict<int, std::vector<IndexList>>
      MeshIndices;  // by part; a list may be empty: the part keeps its triangles

  void SetIndices(int part, std::vector<IndexList> lists);
  const IndexList* GetIndices(int part, int direction) const;  // null when there is none
};

struct IndicesOrder {  // of one triangle
  std::int32_t a, b, c;
  float score;
};

struct IndicesUtil {
  static constexpr int MIN_BAKING_DIRECTION = 3, MAX_BAKING_DIRECTION = 360;

  // Whole numbers of 32 bits: the count of parts, then for each its place and its count of directions, then for each of
  // those the count of corners and the corners. Damaged bytes give no directions, and the log says why.
  static IndicesData LoadIndicesData(const std::vector<std::uint8_t>& bytes);
  static std::vector<std::uint8_t> SaveIndicesData(const IndicesData& data);

  // The sector in which the camera stands, counted from `facing` around `normal`.
  static int CalculateDirection(Vector3 camera, Vector3 centre, Vector3 facing, Vector3 normal,
                                int directions, float* angle = nullptr);
  static Vector3 GetAxisDirection(IndicesAxis axis, const Quaternion& turned);

  // One list for each direction: what is furthest from there comes first.
  static std::vector<IndexList> CalculateDirectionIndices(const IndexList& indices,
                                                          const std::vector<Vector3>& vertices,
                                                          int directions, Vector3 centre);
  static std::vector<IndicesOrder> CreateOrderDatas(const IndexList& indices,
                                                    const std::vector<Vector3>& vertices,
                                                    const std::function<float(Vector3)>& score);
  static IndexList GenerateIndices(const std::vector<IndicesOrder>& order);
};

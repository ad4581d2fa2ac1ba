// Meshes on the tailor's table: made from solids, cut, thinned out, hemmed.
#pragma once
#include <cstdint>

#include "tools/tailor/table/field.h"

struct SurfaceVertex {
  vec3 position{0};
  vec3 normal{0, 0, 1};
  vec3 fuller{0};    // movement towards the fuller body
  vec2 cloth{0};     // place on the cloth, in drawing units: where prints and knits run
  float open = 1;    // 1 lies free, 0 is enclosed: a soft shade that never changes
  float streak = 0;  // painted folds: -1 deep shade, 1 light
  float edge = 0;    // of hair: 1 where its strands begin or end, each a little sooner or later than the next
  uint8_t bone[4] = {0, 0, 0, 0};
  uint8_t weight[4] = {255, 0, 0, 0};
};
using Region = std::function<float(const SurfaceVertex&)>;  // positive where the cloth is kept

struct Surface {
  std::vector<SurfaceVertex> vertices;
  std::vector<uint32_t> indices;

  void Add(const Surface& other);
  void Mirror();  // the other half of a pair: turns x around
  void DropUnusedVertices();
  void ForEach(const std::function<void(SurfaceVertex&)>& change);  // in parallel
};

Surface Polygonise(const Field& solid, vec3 low, vec3 high, float cell);
Surface Cut(const Surface& mesh, const Region& keep);
// Thins out to about `triangles`. `ripple` is added to the surface while thinning only, so that bends and
// joints keep their rings.
void Thin(Surface& mesh, size_t triangles, float error,
          const std::function<vec3(const SurfaceVertex&)>& ripple = {}, bool keepsBorder = false);
// Moves the cloth outwards and folds every open edge back by `depth`: raised bands, hems.
void Raise(Surface& mesh, float height, float depth);
void SmoothNormals(Surface& mesh);
// A sheet of rows x columns; `closed` joins the last column to the first. Faces lie to the left of a row's
// direction when the next row is below.
Surface Sheet(int rows, int columns, bool closed,
              const std::function<SurfaceVertex(int row, int column)>& at);

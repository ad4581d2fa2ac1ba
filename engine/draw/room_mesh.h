// A painted room on the GPU. Its surfaces can be given other paint than they were made with.
#pragma once
#include <memory>

#include "engine/draw/mesh.h"
#include "engine/draw/room_file.h"

struct SurfacePaint {
  Color color{0, 0, 0, 0};               // without alpha the surface keeps its own
  Color above{0, 0, 0, 0};               // at its top; without alpha the same
  std::shared_ptr<const Texture> cloth;  // a print: red is the share of `print`, blue the relief
  Color print;
  float tile = 40;  // size of the print's pattern, in centimetres
};

class RoomMesh {
 public:
  struct Part {
    RoomPart::Kind kind;
    std::string surface;  // empty for all that keeps its paint
    std::shared_ptr<const Texture> texture;
    int first, count;
    Vector4 cloth;  // the lower left corner and the size of a surface's cloth
  };

  RoomMesh() = default;
  // `textureOf` finds the recipe of a cloth or a picture by its name.
  RoomMesh(const Room& room,
           const std::function<std::shared_ptr<const Texture>(const std::string&)>& textureOf);
  const std::vector<Part>& Parts() const { return parts_; }
  const Bounds& Box() const { return box_; }
  const Bounds& SolidBox() const { return solid_; }  // without what it changes on wall and floor

 private:
  friend class MeshBatch;
  VertexBuffer buffer_;
  std::vector<Part> parts_;
  Bounds box_, solid_;
};

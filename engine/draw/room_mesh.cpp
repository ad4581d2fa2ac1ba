#include "engine/draw/room_mesh.h"

RoomMesh::RoomMesh(const Room& room,
                   const std::function<std::shared_ptr<const Texture>(const std::string&)>& textureOf) {
  std::vector<std::shared_ptr<const Texture>> pictures;
  for (const std::string& file : room.pictures) {
    Picture picture;
    DecodePng(file, picture);  // a damaged one stays white: the rest of the room stands
    pictures.push_back(std::make_shared<Texture>(picture));
  }
  for (const RoomPart& part : room.parts) {
    const bool isPainted = part.kind >= RoomPart::Front;
    std::shared_ptr<const Texture> texture;
    if (isPainted) texture = pictures[std::size_t(part.picture)];
    if (!part.texture.empty()) texture = textureOf(part.texture);
    parts_.push_back({part.kind,
                      part.surface,
                      std::move(texture),
                      int(part.first),
                      int(part.count),
                      {part.cloth[0], part.cloth[1], part.cloth[2], part.cloth[3]}});
  }
  for (const RoomCorner& corner : room.corners)
    box_.Add({corner.position[0], corner.position[1], corner.position[2]});
  for (const RoomPart& part : room.parts)
    for (std::size_t i = part.first; part.kind != RoomPart::Shade && i < part.first + part.count; ++i) {
      const RoomCorner& corner = room.corners[room.triangles[i]];
      solid_.Add({corner.position[0], corner.position[1], corner.position[2]});
    }
  buffer_ = VertexBuffer({{VertexField::Float, 3},
                          {VertexField::Float, 2},
                          {VertexField::Fraction8, 4},
                          {VertexField::Fraction8, 4}});
  buffer_.Write(room.corners.data(), room.corners.size() * sizeof(RoomCorner), room.triangles);
}

#include "engine/draw/room_file.h"

#include "engine/draw/packed_file.h"

constexpr uint32_t mark = 0x4D4F4F52;  // "ROOM"
constexpr uint32_t version = 2;

template <typename File>
static void Contents(File& file, Room& room) {
  file.Block(room.corners);
  file.Block(room.triangles);
  file.Each(room.parts, [&](RoomPart& part) {
    file.Plain(part.kind);
    file.Block(part.texture);
    file.Block(part.surface);
    file.Plain(part.picture);
    file.Plain(part.cloth);
    file.Plain(part.first);
    file.Plain(part.count);
  });
  file.Each(room.pictures, [&](std::string& picture) { file.Block(picture); });
}

// What a renderer relies on without looking again.
static void Check(const Room& room) {
  auto must = [](bool right, const char* what) {
    if (!right) throw std::runtime_error(what);
  };
  for (uint32_t index : room.triangles) must(index < room.corners.size(), "a triangle has no such corner");
  for (const RoomPart& part : room.parts) {
    must(part.kind <= RoomPart::Shade, "a part is of an unknown kind");
    must(uint64_t(part.first) + part.count <= room.triangles.size() && part.count % 3 == 0,
         "a part has no such triangles");
    const bool hasPicture = part.kind >= RoomPart::Front;
    must(!hasPicture || (part.picture >= 0 && size_t(part.picture) < room.pictures.size()),
         "a part has no such picture");
  }
}

Room ReadRoom(const std::string& path) {
  try {
    PackedReader file(path, mark, version);
    Room room;
    Contents(file, room);
    file.MustEnd();
    Check(room);
    return room;
  } catch (const std::runtime_error& error) {
    throw std::runtime_error("Room " + path + ": " + error.what());
  }
}

void WriteRoom(const std::string& path, const Room& room) {
  PackedWriter file;
  Contents(file, const_cast<Room&>(room));  // a writer only reads it
  try {
    file.Save(path, mark, version);
  } catch (const std::runtime_error& error) {
    throw std::runtime_error("Room " + path + ": " + error.what());
  }
}

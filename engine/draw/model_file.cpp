#include "engine/draw/model_file.h"

#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace {

// The file: mark, version, checksum of the rest, then every list as its length and its contents.
constexpr uint32_t mark = 0x4C444F4D;  // "MODL"
constexpr uint32_t version = 1;
constexpr size_t headerSize = 16;

uint64_t Checksum(const char* bytes, size_t size) {
  uint64_t sum = 0xCBF29CE484222325;
  for (size_t i = 0; i < size; ++i) sum = (sum ^ uint8_t(bytes[i])) * 0x100000001B3;
  return sum;
}

class Writer {
 public:
  static constexpr bool reads = false;
  std::string bytes = std::string(headerSize, '\0');

  template <typename T>
  void Plain(T& value) {
    static_assert(std::is_trivially_copyable_v<T>);
    bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
  }
  template <typename List>
  void Block(List& list) {
    auto length = uint32_t(list.size());
    Plain(length);
    bytes.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof list[0]);
  }
};

class Reader {
 public:
  static constexpr bool reads = true;
  explicit Reader(const std::string& bytes) : bytes_(bytes) {}

  template <typename T>
  void Plain(T& value) {
    static_assert(std::is_trivially_copyable_v<T>);
    Take(&value, sizeof value);
  }
  template <typename List>
  void Block(List& list) {
    list.resize(Length(sizeof list[0]));
    Take(list.data(), list.size() * sizeof list[0]);
  }
  // A length that the rest of the file can hold, at `least` bytes an entry.
  uint32_t Length(size_t least) {
    uint32_t length = 0;
    Plain(length);
    if (length > (bytes_.size() - at_) / least) throw std::runtime_error("it ends too early");
    return length;
  }
  bool AtEnd() const { return at_ == bytes_.size(); }

 private:
  void Take(void* to, size_t size) {
    if (size > bytes_.size() - at_) throw std::runtime_error("it ends too early");
    if (size > 0) std::memcpy(to, bytes_.data() + at_, size);
    at_ += size;
  }

  const std::string& bytes_;
  size_t at_ = headerSize;
};

template <typename File, typename T, typename Each>
void List(File& file, std::vector<T>& list, Each each) {
  if constexpr (File::reads) {
    list.resize(file.Length(1));
  } else {
    auto length = uint32_t(list.size());
    file.Plain(length);
  }
  for (T& entry : list) each(entry);
}

// One description of the contents serves reading and writing.
template <typename File>
void Contents(File& file, Model& model) {
  file.Block(model.source);
  file.Block(model.vertices);
  file.Block(model.indices);
  List(file, model.parts, [&](ModelPart& part) {
    file.Block(part.name);
    file.Block(part.texture);
    file.Plain(part.firstIndex);
    file.Plain(part.indexCount);
    file.Plain(part.surface);
    file.Plain(part.colour);
    file.Plain(part.print);
    file.Plain(part.second);
    file.Plain(part.shine);
    file.Plain(part.fuzz);
  });
  file.Block(model.fuller);
  List(file, model.bones, [&](ModelBone& bone) {
    file.Block(bone.name);
    file.Plain(bone.parent);
    file.Plain(bone.position);
  });
  file.Block(model.anchors);
  file.Block(model.covers);
  file.Plain(model.layer);
  file.Plain(model.heel);
  file.Plain(model.sole);
}

// What a renderer relies on without looking again.
void Check(const Model& model) {
  auto must = [](bool right, const char* what) {
    if (!right) throw std::runtime_error(what);
  };
  for (uint16_t index : model.indices) must(index < model.vertices.size(), "a triangle has no such vertex");
  for (const ModelPart& part : model.parts) {
    must(uint64_t(part.firstIndex) + part.indexCount <= model.indices.size(), "a part has no such triangles");
    must(part.indexCount % 3 == 0, "a part ends within a triangle");
    must(part.surface <= ModelSurface::Hair, "a part has an unknown surface");
  }
  for (size_t i = 0; i < model.bones.size(); ++i) {
    must(model.bones[i].parent >= -1 && model.bones[i].parent < int(i), "a bone comes before its parent");
  }
  for (const ModelVertex& vertex : model.vertices) {
    must(vertex.weight[0] + vertex.weight[1] + vertex.weight[2] + vertex.weight[3] == 255,
         "weights don't add up");
  }
  must(model.fuller.empty() || model.fuller.size() == model.vertices.size(),
       "the fuller shape has another size");
  must(model.anchors.empty() || model.anchors.size() == model.vertices.size(),
       "the anchors have another size");
}

}  // namespace

Model ReadModel(const std::string& path) {
  std::ifstream in(path, std::ios::binary);
  std::string bytes{std::istreambuf_iterator<char>(in), {}};
  try {
    if (!in.is_open()) throw std::runtime_error("it can't be opened");
    uint32_t start[2] = {};
    uint64_t sum = 0;
    if (bytes.size() < headerSize) throw std::runtime_error("it ends too early");
    std::memcpy(start, bytes.data(), sizeof start);
    std::memcpy(&sum, bytes.data() + sizeof start, sizeof sum);
    if (start[0] != mark) throw std::runtime_error("it is no model");
    if (start[1] != version) throw std::runtime_error("it has version " + std::to_string(start[1]));
    if (sum != Checksum(bytes.data() + headerSize, bytes.size() - headerSize))
      throw std::runtime_error("it is damaged");
    Reader reader(bytes);
    Model model;
    Contents(reader, model);
    if (!reader.AtEnd()) throw std::runtime_error("it is too long");
    Check(model);
    return model;
  } catch (const std::runtime_error& error) {
    throw std::runtime_error("Model " + path + ": " + error.what());
  }
}

void WriteModel(const std::string& path, const Model& model) {
  Writer writer;
  Contents(writer, const_cast<Model&>(model));  // the writer only reads it
  uint64_t sum = Checksum(writer.bytes.data() + headerSize, writer.bytes.size() - headerSize);
  uint32_t start[2] = {mark, version};
  std::memcpy(writer.bytes.data(), start, sizeof start);
  std::memcpy(writer.bytes.data() + sizeof start, &sum, sizeof sum);
  std::string unfinished = path + ".new";
  std::ofstream out(unfinished, std::ios::binary);
  out.write(writer.bytes.data(), std::streamsize(writer.bytes.size()));
  out.close();
  if (!out) throw std::runtime_error("Model " + path + ": it can't be written");
  std::filesystem::rename(unfinished, path);
}

#include "engine/draw/packed_file.h"

#include <filesystem>
#include <fstream>

namespace {

struct Header {
  std::uint32_t mark, version;
  std::uint64_t sum;
};

// Eight bytes at a time: large files are read at the start of a scene.
std::uint64_t SumOf(const char* bytes, std::size_t size) {
  std::uint64_t sum = 0xCBF29CE484222325 ^ size;
  for (std::size_t i = 0; i < size; i += 8) {
    std::uint64_t part = 0;
    std::memcpy(&part, bytes + i, size - i < 8 ? size - i : 8);
    sum = (sum ^ part) * 0x9E3779B97F4A7C15;
    sum ^= sum >> 32;
  }
  return sum;
}

}  // namespace

void PackedWriter::Save(const std::string& path, std::uint32_t mark, std::uint32_t version) const {
  const Header header{mark, version, SumOf(bytes_.data(), bytes_.size())};
  const std::string unfinished = path + ".new";
  std::ofstream out(unfinished, std::ios::binary);
  out.write(reinterpret_cast<const char*>(&header), sizeof header);
  out.write(bytes_.data(), std::streamsize(bytes_.size()));
  out.close();
  if (!out) throw std::runtime_error("it can't be written");
  std::filesystem::rename(unfinished, path);
}

PackedReader::PackedReader(const std::string& path, std::uint32_t mark, std::uint32_t version)
    : at_(sizeof(Header)) {
  std::ifstream in(path, std::ios::binary | std::ios::ate);
  if (!in.is_open()) throw std::runtime_error("it can't be opened");
  const std::streamoff size = in.tellg();
  if (size < std::streamoff(sizeof(Header))) throw std::runtime_error("it ends too early");
  bytes_.resize(std::size_t(size));
  in.seekg(0);
  in.read(bytes_.data(), size);
  Header header;
  std::memcpy(&header, bytes_.data(), sizeof header);
  if (!in || header.mark != mark) throw std::runtime_error("it is of another kind");
  if (header.version != version) throw std::runtime_error("it has version " + std::to_string(header.version));
  if (header.sum != SumOf(bytes_.data() + at_, bytes_.size() - at_))
    throw std::runtime_error("it is damaged");
}

void PackedReader::MustEnd() const {
  if (at_ != bytes_.size()) throw std::runtime_error("it is too long");
}

std::uint32_t PackedReader::Length(std::size_t least) {
  std::uint32_t length = 0;
  Plain(length);
  if (length > (bytes_.size() - at_) / least) throw std::runtime_error("it ends too early");
  return length;
}

void PackedReader::Take(void* to, std::size_t size) {
  if (size > bytes_.size() - at_) throw std::runtime_error("it ends too early");
  if (size > 0) std::memcpy(to, bytes_.data() + at_, size);
  at_ += size;
}

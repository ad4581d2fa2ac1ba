// Files of the project's own: a mark, a version, a checksum, then fields and lists as they lie in memory. One
// description of the contents serves reading and writing:
//
//   template <class File> void Contents(File& file, Thing& thing) {
//     file.Block(thing.name);                                  // a text, or a list of plain values
//     file.Each(thing.parts, [&](Part& part) { ... });         // a list of anything
//     file.Plain(thing.size);
//   }
#pragma once
#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <vector>

class PackedWriter {
 public:
  template <class T>
  void Plain(const T& value) {
    static_assert(std::is_trivially_copyable_v<T>);
    bytes_.append(reinterpret_cast<const char*>(&value), sizeof value);
  }
  template <class List>
  void Block(const List& list) {
    Plain(std::uint32_t(list.size()));
    bytes_.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof list[0]);
  }
  template <class T, class Write>
  void Each(std::vector<T>& list, Write write) {
    Plain(std::uint32_t(list.size()));
    for (T& entry : list) write(entry);
  }
  // Whole or not at all; throws why it can't.
  void Save(const std::string& path, std::uint32_t mark, std::uint32_t version) const;

 private:
  std::string bytes_;
};

class PackedReader {
 public:
  // Throws when the file is missing, damaged, of another kind or version.
  PackedReader(const std::string& path, std::uint32_t mark, std::uint32_t version);

  template <class T>
  void Plain(T& value) {
    static_assert(std::is_trivially_copyable_v<T>);
    Take(&value, sizeof value);
  }
  template <class List>
  void Block(List& list) {
    list.resize(Length(sizeof list[0]));
    Take(list.data(), list.size() * sizeof list[0]);
  }
  template <class T, class Read>
  void Each(std::vector<T>& list, Read read) {
    list.resize(Length(1));
    for (T& entry : list) read(entry);
  }
  void MustEnd() const;

 private:
  std::uint32_t Length(
      std::size_t least);  // one that the rest of the file can hold, at `least` bytes an entry
  void Take(void* to, std::size_t size);

  std::string bytes_;
  std::size_t at_;
};

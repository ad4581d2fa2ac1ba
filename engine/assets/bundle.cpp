/*
 * Packs files into one string and unpacks them again into a folder. Packing writes the opening
 * mark and then file after file; unpacking takes the same parts in the same order, each step
 * shortening the view by what it took.
 */
#include "engine/assets/bundle.h"

#include <cstdint>
#include <cstring>

#include "engine/device/files.h"

// Each file follows on the length of its name, its own length, both with 8 bytes, and its name.
static constexpr std::string_view firstBytes = "bundle 1";

static void AppendNumber(std::string& out, std::uint64_t number) {
  // Lowest byte first: 300 becomes 44, 1 and six zeros.
  for (int i = 0; i < 8; ++i) out += static_cast<char>(number >> i * 8);
}

static bool TakeNumber(std::string_view& from, std::uint64_t& number) {
  if (from.size() < 8) return false;
  number = 0;
  // Without the cast to unsigned, a byte above 127 could turn negative and set all higher bits.
  for (std::size_t i = 0; i < 8; ++i) number |= std::uint64_t(static_cast<unsigned char>(from[i])) << i * 8;
  from.remove_prefix(8);
  return true;
}

static bool TakeText(std::string_view& from, std::uint64_t length, std::string_view& text) {
  // Compares with what is left instead of adding to a position, so even a huge length can't
  // overflow.
  if (length > from.size()) return false;
  text = from.substr(0, length);
  from.remove_prefix(length);
  return true;
}

bool IsNameInside(std::string_view name) {
  // The length 3 is given because the zero character would otherwise end the list.
  if (name.empty() || name.find_first_of(std::string_view("\\:\0", 3)) != name.npos) return false;
  while (true) {
    const std::size_t end = name.find('/');
    const std::string_view part = name.substr(0, end);
    // Empty parts also rule out "/a", "a//b" and "a/".
    if (part.empty() || part == "." || part == "..") return false;
    if (end == name.npos) return true;
    name.remove_prefix(end + 1);
  }
}

std::string PackBundle(const std::vector<BundledFile>& files) {
  std::string bundle(firstBytes);
  for (const BundledFile& file : files) {
    AppendNumber(bundle, file.name.size());
    AppendNumber(bundle, file.content.size());
    bundle += file.name;
    bundle += file.content;
  }
  return bundle;
}

bool UnpackBundle(std::string_view bundle, const std::string& folder, std::string& error) {
  struct File {
    std::string_view name, content;
  };
  std::vector<File> files;
  bool isWhole = bundle.starts_with(firstBytes);
  if (isWhole) bundle.remove_prefix(firstBytes.size());
  while (isWhole && !bundle.empty()) {
    File file;
    std::uint64_t nameLength = 0, length = 0;
    isWhole = TakeNumber(bundle, nameLength) && TakeNumber(bundle, length) &&
              TakeText(bundle, nameLength, file.name) && TakeText(bundle, length, file.content) &&
              IsNameInside(file.name);
    files.push_back(file);
  }
  if (!isWhole) {
    error = "the bundle is damaged";
    return false;
  }
  // Writing starts only after the whole bundle has been checked, so a damaged one leaves no files
  // behind. A failed write does leave those before it.
  for (const File& file : files)
    if (!Files::Write(folder + "/" + std::string(file.name), file.content, &error)) return false;
  return true;
}

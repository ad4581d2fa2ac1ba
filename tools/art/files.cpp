/*
 * Reads and writes whole files as strings, and makes the hash and the program stamp from which
 * callers tell what has changed.
 */
#include "files.h"

#include <filesystem>
#include <fstream>
#include <sstream>

std::string ReadFile(const std::string& file) {
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw std::runtime_error(file + " can't be read");
  std::ostringstream text;
  text << stream.rdbuf();
  return text.str();
}

void WriteFile(const std::string& file, const std::string& bytes) {
  std::filesystem::create_directories(std::filesystem::path(file).parent_path());
  const std::string temporary = file + ".new";
  std::ofstream stream(temporary, std::ios::binary);
  stream.write(bytes.data(), std::streamsize(bytes.size()));
  // Closing writes out what is still buffered, so a full disk shows in the check below, before the
  // old file is replaced.
  stream.close();
  if (!stream) throw std::runtime_error(file + " can't be written");
  std::filesystem::rename(temporary, file);
}

std::string HashText(const std::string& text) {
  uint64_t hash = 0xCBF29CE484222325;
  // This is 64-bit FNV-1a. The bytes must be unsigned, or those above 127 would be sign-extended
  // and flip the upper bits too.
  for (const unsigned char byte : text) hash = (hash ^ byte) * 0x100000001B3;
  char digits[17];
  std::snprintf(digits, sizeof digits, "%016llx", static_cast<unsigned long long>(hash));
  return digits;
}

std::string ToolStamp() {
  return std::to_string(std::filesystem::last_write_time("/proc/self/exe").time_since_epoch().count());
}

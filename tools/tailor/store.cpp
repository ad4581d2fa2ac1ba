#include "tools/tailor/store.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iomanip>
#include <set>
#include <sstream>

#include "tools/tailor/table/picture.h"

namespace fs = std::filesystem;

static uint64_t Mixed(uint64_t mark, const std::string& text) {
  for (char c : text) mark = (mark ^ uint8_t(c)) * 0x100000001B3;
  return mark;
}

static std::string InDigits(uint64_t mark) {
  std::ostringstream digits;
  digits << std::hex << std::setw(16) << std::setfill('0') << mark;
  return digits.str();
}

std::string MarkOf(const std::vector<std::string>& paths) {
  uint64_t mark = 0xCBF29CE484222325;
  for (const std::string& path : paths) {
    std::vector<fs::path> files{path};
    if (fs::is_directory(path)) {
      files.clear();
      for (const auto& entry : fs::directory_iterator(path))
        if (entry.is_regular_file()) files.push_back(entry.path());
      std::sort(files.begin(), files.end());
    }
    for (const fs::path& file : files) mark = Mixed(mark, file.filename().string() + ReadText(file));
  }
  return InDigits(mark);
}

// Every description that was ever tried leaves its files here.
static void ForgetUnused(const std::string& folder) {
  const auto oldest = fs::file_time_type::clock::now() - std::chrono::days(30);
  std::error_code error;  // another clone may do the same
  for (const auto& entry : fs::directory_iterator(folder, error))
    if (const auto used = entry.last_write_time(error); !error && used < oldest) fs::remove(entry, error);
}

Store::Store(const std::string& built) : built_(built) {
  const char* cache = std::getenv("XDG_CACHE_HOME");
  const char* home = std::getenv("HOME");
  folder_ = cache ? cache : home ? std::string(home) + "/.cache" : built + "/cache";
  folder_ += "/hanger";
  fs::create_directories(folder_);
  ForgetUnused(folder_);
  std::ifstream in(built_ + "/made.txt");
  for (std::string file, key; in >> file >> key;) keys_[file] = key;
}

Store::~Store() {
  std::ofstream out(built_ + "/made.txt");
  for (const auto& [file, key] : keys_) out << file << ' ' << key << '\n';
}

std::string Store::PlaceOf(const std::string& file, const std::string& key) const {
  return folder_ + "/" + key + fs::path(file).extension().string();
}

// A copy appears whole or not at all, also while other clones do the same.
static bool Copy(const std::string& from, const std::string& to) {
  std::error_code error;
  const std::string unfinished = to + "." + std::to_string(getpid());
  fs::create_directories(fs::path(to).parent_path(), error);
  fs::copy_file(from, unfinished, fs::copy_options::overwrite_existing, error);
  if (!error) fs::rename(unfinished, to, error);
  if (error) fs::remove(unfinished, error);
  return !error;
}

bool Store::Has(const std::string& file, const std::string& text) {
  const std::string key = InDigits(Mixed(0xCBF29CE484222325, file + text)), path = built_ + "/" + file;
  std::error_code missing;  // what is in use is kept
  fs::last_write_time(PlaceOf(file, key), fs::file_time_type::clock::now(), missing);
  if (keys_[file] == key && fs::exists(path)) return true;
  if (missing || !Copy(PlaceOf(file, key), path)) return false;
  keys_[file] = key;
  return true;
}

void Store::Keep(const std::string& file, const std::string& text) {
  const std::string key = InDigits(Mixed(0xCBF29CE484222325, file + text));
  Copy(built_ + "/" + file, PlaceOf(file, key));  // a full disk only costs time later
  keys_[file] = key;
}

void Store::Forget(const std::string& folder, const std::vector<std::string>& wanted) {
  const std::set<std::string> all(wanted.begin(), wanted.end());
  for (auto entry = keys_.begin(); entry != keys_.end();) {
    if (!entry->first.starts_with(folder + "/") || all.contains(entry->first)) {
      ++entry;
      continue;
    }
    fs::remove(built_ + "/" + entry->first);
    entry = keys_.erase(entry);
  }
}

/*
 * Reads, replaces, lists and locks files through POSIX calls and std::filesystem. Write fills a
 * sibling file, then relies on WriteAndSync, Rename and SyncFolderOf in that order, stopping at
 * the first failure. These steps, and Delete, ask FailsNow, so one shared countdown can make a
 * chosen step fail. The reason for a POSIX failure stays in errno until Report turns it into text.
 */
#include "engine/device/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstring>
#include <filesystem>

namespace fs = std::filesystem;

namespace {

std::atomic<int> untilFailure = 0;
std::atomic<bool> crashes = false, crashed = false;

// Counts down once per call: from 3, two calls pass and the third fails. The count is then 0, so
// later calls pass again unless a crash was asked for.
bool FailsNow() {
  if (crashed) return true;
  if (untilFailure == 0 || --untilFailure > 0) return false;
  crashed = crashes.load();
  errno = ENOSPC;
  return true;
}

// Returns false in every case, so that callers can fail and report in one expression.
bool Report(std::string* error, std::string_view what, const std::string& path) {
  if (error) *error = std::string(what) + " " + path + ": " + std::strerror(errno);
  return false;
}

bool SyncFolderOf(const std::string& path) {
  const std::string folder = fs::path(path).parent_path().string();
  // A bare file name has no parent path; its folder is the current one.
  const int handle = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY);
  if (handle < 0) return false;
  const bool synced = !FailsNow() && fsync(handle) == 0;
  close(handle);
  return synced;
}

bool WriteAndSync(int handle, std::string_view content) {
  if (FailsNow()) {  // what a pulled plug leaves
    if (write(handle, content.data(), content.size() / 2)) errno = ENOSPC;
    return false;
  }
  // write may take fewer bytes than asked, so the loop goes on with the rest; a signal merely
  // repeats the call.
  while (!content.empty()) {
    const ssize_t written = write(handle, content.data(), content.size());
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) return false;
    content.remove_prefix(static_cast<std::size_t>(written));
  }
  return !FailsNow() && fsync(handle) == 0;
}

}  // namespace

namespace Files {

// One Write passes up to five checks: open, content, file sync, rename, folder sync. So 4 fails
// the rename, which leaves the old file in place and the finished one beside it as ".new".
void FailOperation(int number, bool crash) {
  untilFailure = number;
  crashes = crash;
  crashed = false;
}

bool Read(const std::string& path, std::string& out, std::string* error) {
  const int handle = open(path.c_str(), O_RDONLY);
  struct stat facts{};
  if (handle < 0 || fstat(handle, &facts) != 0 || S_ISDIR(facts.st_mode)) {
    if (handle >= 0) close(handle);
    return Report(error, "can't read", path);
  }
  std::string content(static_cast<std::size_t>(facts.st_size) + 1, '\0');  // the last read finds the end
  std::size_t length = 0;
  for (;;) {
    // The size from fstat is only a first guess: files under /proc may report 0 and still have
    // content.
    if (length == content.size()) content.resize(length + 4096);
    const ssize_t count = read(handle, content.data() + length, content.size() - length);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) {
      close(handle);
      return Report(error, "can't read", path);
    }
    if (count == 0) break;
    length += static_cast<std::size_t>(count);
  }
  close(handle);
  content.resize(length);
  // Assigned only here, so a failed read leaves the caller's text as it was.
  out = std::move(content);
  return true;
}

bool Write(const std::string& path, std::string_view content, std::string* error) {
  const std::string fresh = path + ".new";
  MakeFolder(fs::path(path).parent_path().string());
  const int handle = FailsNow() ? -1 : open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
  if (handle < 0) return Report(error, "can't write", path);
  const bool written = WriteAndSync(handle, content);
  // close may change errno, and Report needs the reason of the failed write.
  const int reason = errno;
  close(handle);
  errno = reason;
  if (!written) return Report(error, "can't write", path);
  if (!Rename(fresh, path, error)) return false;
  return SyncFolderOf(path) || Report(error, "can't sync the folder of", path);
}

bool Exists(const std::string& path) {
  std::error_code ignored;
  return fs::exists(path, ignored);
}

bool Rename(const std::string& from, const std::string& to, std::string* error) {
  return (!FailsNow() && rename(from.c_str(), to.c_str()) == 0) || Report(error, "can't rename", from);
}

bool Delete(const std::string& path) {
  if (FailsNow()) return false;
  std::error_code error;
  fs::remove(path, error);
  return !error;
}

bool DeleteFolder(const std::string& path) {
  std::error_code error;
  fs::remove_all(path, error);
  return !error;
}

bool MakeFolder(const std::string& path) {
  std::error_code error;
  fs::create_directories(path, error);
  return !error;
}

std::vector<std::string> List(const std::string& folder) {
  std::vector<std::string> names;
  std::error_code error;
  // A folder that can't be opened gives an empty list.
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
    if (entry->is_regular_file(error)) names.push_back(entry->path().filename().string());
  std::sort(names.begin(), names.end());
  return names;
}

static int lockedFolder = -1;

bool LockFolder(const std::string& folder) {
  // flock belongs to the opened handle, so locking the same folder twice would otherwise collide
  // with our own earlier lock.
  UnlockFolder();
  MakeFolder(folder);
  // The handle stays open because closing it ends the lock. O_CLOEXEC keeps it from programs
  // started by the game, which could hold the lock after the game has ended.
  lockedFolder = open(folder.c_str(), O_RDONLY | O_CLOEXEC);
  // Where a disk knows no locks, the game still has to start.
  return flock(lockedFolder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

void UnlockFolder() {
  if (lockedFolder >= 0) close(lockedFolder);
  lockedFolder = -1;
}

}  // namespace Files

Folders& GameFolders() {
  static Folders folders;
  return folders;
}

// Files and folders. Writing is atomic: a new file is written and synced, renamed into place, and the folder
// synced, so that after a crash the old or the new content is there, never a mixture.
//
// Functions that can fail answer false and leave the reason in `error` where the caller wants it.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Files {

bool Read(const std::string& path, std::string& out, std::string* error = nullptr);
bool Write(const std::string& path, std::string_view content, std::string* error = nullptr);
bool Exists(const std::string& path);  // a file or a folder
bool Rename(const std::string& from, const std::string& to, std::string* error = nullptr);
bool Delete(const std::string& path);                      // a file; true when it is gone
bool DeleteFolder(const std::string& path);                // with all that is in it
bool MakeFolder(const std::string& path);                  // with the folders above it
std::vector<std::string> List(const std::string& folder);  // names of the files in it, sorted

// Keeps other games out of a folder that only one may write to. False when another has it already; the end of the
// process gives it back, however it ends.
bool LockFolder(const std::string& folder);
void UnlockFolder();

// For tests: makes the n-th file operation from now on fail, as a full disk or a pulled plug would; 0 ends it.
// With `crash`, that operation stops half-way and every later one fails too.
void FailOperation(int number, bool crash = false);

}  // namespace Files

// The folders that the game knows. They are set once at start-up.
struct Folders {
  std::string readOnly;    // what ships with the game
  std::string persistent;  // the player's files
  std::string temporary;
};
Folders& GameFolders();

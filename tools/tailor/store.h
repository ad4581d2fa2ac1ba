// The store keeps finished files beside the compiler's cache, named by all that decides what is in them: another
// clone, or a description that comes back, takes them from there instead of making them again. What nobody has used for
// 30 days goes.
#pragma once
#include <map>
#include <string>
#include <vector>

// One number for the contents of files and folders: differs when any of them does.
std::string MarkOf(const std::vector<std::string>& paths);

class Store {
 public:
  explicit Store(const std::string& built);  // where finished files belong
  ~Store();                                  // notes what lies there

  // Whether `file`, a path below `built`, is there as `key` says, perhaps only now.
  bool Has(const std::string& file, const std::string& key);
  void Keep(const std::string& file, const std::string& key);  // it has just been made
  // Removes what was made once and is wanted no more.
  void Forget(const std::string& folder, const std::vector<std::string>& wanted);

 private:
  std::string PlaceOf(const std::string& file, const std::string& key) const;

  std::string built_, folder_;
  std::map<std::string, std::string> keys_;  // of what lies in `built`
};

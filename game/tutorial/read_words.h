// ReadWords: what she has read of a guide that isn't over. It goes on behind that, also when the game has died meanwhile.
#pragma once
#include <string>
#include <vector>

class ReadWords {
 public:
  bool Has(const std::string& key);
  void Add(const std::string& key);
  void Forget();  // the guide is over

 private:
  std::vector<std::string> ofThisGuide_;
};

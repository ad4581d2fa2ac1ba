// A bundle: several files in one, the way assets are downloaded.
#pragma once
#include <string>
#include <string_view>
#include <vector>

struct BundledFile {
  std::string name;  // "sounds/contest/bgm/contest.ogg"
  std::string content;
};

std::string PackBundle(const std::vector<BundledFile>& files);

// Writes its files into the folder. A damaged bundle, or one that reaches outside the folder, writes nothing.
bool UnpackBundle(std::string_view bundle, const std::string& folder, std::string& error);

// Names that come from outside may only lead further down.
bool IsNameInside(std::string_view name);

// AssetCatalogue: which assets there are and where each lies. tools/pack_assets makes two: one of what ships
// with the game, and one of the bundles that are downloaded, which is renewed from where those lie.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/record.h"

struct AssetBundle {
  std::string name;
  std::int64_t size = 0;
  std::string checksum;
  RECORD(name, size, checksum)

  std::string FileName() const { return name + "-" + checksum; }  // a changed bundle is another one
};

struct AssetEntry {
  std::vector<std::string> keys;  // each finds the asset; the first is its own, labels are shared
  std::string kind;               // "AudioClip"
  std::string file;               // "sounds/audio/bgm/home.ogg", in the bundle or in the game's folder
  int bundle = -1;                // its place in the list of bundles; -1: it ships
  RECORD(keys, kind, file, bundle)
};

struct AssetCatalogue {
  std::vector<AssetBundle> bundles;
  std::vector<AssetEntry> assets;
  RECORD(bundles, assets)

  static AssetCatalogue Parse(std::string_view json);  // throws when anything in it is wrong
};

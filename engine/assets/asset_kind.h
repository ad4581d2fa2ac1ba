// AssetKind: how things of one type are made from the file of an asset. Each type that can be loaded has one:
//
//   ASSET_KIND(AudioClip, LoadClip)     // at file scope in a .cpp file
//   std::shared_ptr<const AudioClip> LoadClip(const AssetFile& file) { ... }
//
// A loader throws when the file is damaged, and answers null when there is no such thing in it.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/record.h"

struct AssetFile {
  std::string path;
  std::string name;  // without its first folder and its ending: "ui/ConfirmPopup"
  bool isShipped = true;
};

struct AssetKind {
  std::string_view name;  // as catalogues call it: "AudioClip"
  std::shared_ptr<const void> (*load)(const AssetFile& file);
};

template <class T>
const AssetKind& AssetKindOf();

// The loader of data assets: registered records, as JSON.
void ReadRecordFile(const AssetFile& file, void* record, const TypeInfo& type);
template <class T>
std::shared_ptr<const T> LoadRecord(const AssetFile& file) {
  const auto record = std::make_shared<T>();
  ReadRecordFile(file, record.get(), T::Info());
  return record;
}

#define ASSET_KIND(T, loader)                                                                 \
  template <>                                                                                 \
  const AssetKind& AssetKindOf<T>() {                                                         \
    using Content = std::shared_ptr<const void>;                                              \
    static const AssetKind kind{#T, [](const AssetFile& f) -> Content { return loader(f); }}; \
    return kind;                                                                              \
  }

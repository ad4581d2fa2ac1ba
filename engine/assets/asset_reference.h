// AssetReference: names an asset in settings and data, and keeps what was loaded through it.
#pragma once
#include <string>
#include <utility>

#include "engine/assets/asset_store.h"

template <class T>
class AssetReference {
 public:
  AssetReference() = default;
  explicit AssetReference(std::string key) : key_(std::move(key)) {}

  const std::string& RuntimeKey() const { return key_; }
  bool RuntimeKeyIsValid() const { return !key_.empty(); }
  const AssetOperation& Operation() const { return operation_; }  // valid once loaded, until released
  std::shared_ptr<const T> Asset() const { return operation_.Content<T>(); }
  AssetOperation LoadAsset() { return operation_ = AssetStore::Load<T>(key_); }
  std::string ToString() const { return "[" + key_ + "]"; }

 private:
  std::string key_;
  AssetOperation operation_;
};

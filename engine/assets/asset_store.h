// AssetStore: everything that the game loads by a key, whether it ships with the game or is downloaded.
//
//   const AssetOperation load = AssetStore::Load<AudioClip>("audio/bgm/home");
//   co_await load.Task();
//   if (const auto clip = load.Content<AudioClip>()) Play(*clip);
//   AssetStore::Release(load);                            // exactly once
//
// Loads of one asset are shared and counted. A failed operation is never handed out again: the next request
// tries anew. What ships, or was downloaded before, is there at once. Game code loads through AssetManager,
// which also decides what is downloaded first.
#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/assets/asset_operation.h"

struct InvalidAssetKey : std::runtime_error {
  explicit InvalidAssetKey(const std::string& key) : std::runtime_error("no asset has the key " + key) {}
};

enum class AssetMerge : char { UseFirst, Union, Intersection };  // of what several keys find

namespace AssetStore {

// The address that bundles are downloaded from. None: what they hold lies with what ships, as in a build.
void SetRemotePlace(const std::string& place);
bool NeedsNetwork();  // to reach that place

// Reads the catalogues; may be called again. Raises an error when the game's own can't be read.
void Initialize();
// All of it ends by itself without a network, with an error.
Task<std::vector<std::string>> CheckForCatalogueUpdates();  // the names of those that have changed
Task<> UpdateCatalogues(std::vector<std::string> names);

// Bytes still to fetch before the assets of a key can be loaded. Answered from memory.
std::int64_t DownloadSize(const std::string& key);
std::string FileOf(std::string_view key);  // empty when it isn't on the device
std::string MissingBundles(
    const std::string& key);  // what that is made of: the same for assets that arrive together
AssetOperation Download(const std::vector<std::string>& keys);  // their bundles stay on the device

// The own keys of all assets of a kind that the given keys find.
std::vector<std::string> Locate(const std::vector<std::string>& keys, AssetMerge merge,
                                const AssetKind& kind);
AssetOperation Load(const std::string& key, const AssetKind& kind);
template <class T>
AssetOperation Load(const std::string& key) {
  return Load(key, AssetKindOf<T>());
}
void Release(const AssetOperation& operation);

void Forget();  // for a second start in one process

}  // namespace AssetStore

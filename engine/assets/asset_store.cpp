/*
 * Finds assets by key in two catalogues, fetches the bundles they lie in and shares one counted
 * state among all loads of an asset. Initialize reads the catalogues and builds the table of keys;
 * lookups, downloads and loads go through that table, so it has to run first. A load fetches its
 * bundle if need be, then lets its AssetKind make the content from the file. The free functions at
 * the end work on a single AssetStoreState, which Forget destroys.
 */
#include "engine/assets/asset_store.h"

#include <algorithm>
#include <optional>

#include "engine/assets/asset_catalogue.h"
#include "engine/assets/bundle_store.h"
#include "engine/base/checksum.h"
#include "engine/base/dict.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/disk_writer.h"
#include "engine/device/files.h"
#include "engine/device/web.h"
#include "engine/draw/sprites.h"

static constexpr float updateSeconds = 10;

// Points into the catalogues of the store, so it is good only until they are next replaced. Code
// that waits copies the entry and the bundle first.
struct FoundAsset {
  const AssetEntry* entry;
  const AssetBundle* bundle;  // none: it ships
};

class AssetStoreState : public Object {
 public:
  std::string remotePlace;
  // The first belongs to the catalogue in use, the second is what the server last named; an update
  // is due when they differ.
  std::string remoteChecksum, announcedChecksum;  // of the catalogue of downloads

  // Prefers a renewed catalogue of downloads, then the one that shipped, then none at all. Only an
  // unreadable or wrong shipped_assets.json is an error for the caller.
  void Read() {
    std::string shippedText, remoteText, remoteSum, error;
    const std::string folder = GameFolders().readOnly + "/asset_system/";
    if (!Files::Read(folder + "shipped_assets.json", shippedText, &error)) throw std::runtime_error(error);
    shipped_ = AssetCatalogue::Parse(shippedText);
    Files::Read(folder + "remote_assets.json", remoteText);
    Files::Read(folder + "remote_assets.checksum", remoteSum);
    // Renewed catalogues belong to the one that this version of the game shipped with.
    const std::string start = "catalogue-", newer = start + remoteSum + ".json";
    // The renewed catalogue is named after the checksum of the one that shipped, not after its
    // own. A new version of the game thus looks for another name, and old files of the same length
    // are deleted here. With a checksum of 32 characters that length is 10 + 32 + 5 = 47.
    for (const std::string& file : Files::List(DownloadsFolder()))
      if (file.starts_with(start) && file.size() == newer.size() && file != newer)
        Files::Delete(DownloadsFolder() + "/" + file);
    newerCatalogue_ = DownloadsFolder() + "/" + newer;
    std::string newerText;
    // The checksum is computed from the text, as the file's name doesn't tell it; the next check
    // for updates compares it with the announced one.
    if (!remotePlace.empty() && Files::Read(newerCatalogue_, newerText) &&
        Guarded(newerCatalogue_, [&] { UseRemote(newerText, Checksum(newerText)); }))
      return;
    // The last resort parses nothing and can still find all that ships.
    if (!Guarded("remote_assets.json", [&] { UseRemote(remoteText, remoteSum); })) UseRemote("", "");
  }
  // Replaces the catalogue of downloads and rebuilds the table of keys. A text that doesn't parse
  // throws before anything has changed. The table must be rebuilt each time, because it points
  // into the catalogue that was just replaced.
  void UseRemote(const std::string& text, const std::string& checksum) {
    remote_ = text.empty() ? AssetCatalogue() : AssetCatalogue::Parse(text);
    remoteChecksum = checksum;
    bundles_->Open(DownloadsFolder(), remote_);
    byKey_.clear();
    // Shipped assets are entered first, so they win wherever the first find is taken.
    for (const AssetCatalogue* catalogue : {&shipped_, &remote_})
      for (const AssetEntry& asset : catalogue->assets) {
        // Without a remote place, assets of bundles count as shipped and are looked for in the
        // game's read-only folder.
        const bool isHere = asset.bundle < 0 || remotePlace.empty();
        const AssetBundle* bundle = isHere ? nullptr : &catalogue->bundles[std::size_t(asset.bundle)];
        for (const std::string& key : asset.keys) byKey_[key].push_back({&asset, bundle});
      }
  }
  // The path and the text are copied into the job, so it needs nothing from the store when it
  // runs.
  void Keep(const std::string& text) const {
    DiskWriter::Run(
        [path = newerCatalogue_, text](std::string& error) { return Files::Write(path, text, &error); });
  }

  // Throws for an unknown key, and so do MissingBundles, DownloadSize and Download, which rely on
  // it. FileOf and FindOfKind answer with nothing instead.
  const std::vector<FoundAsset>& Find(const std::string& key) const {
    if (const std::vector<FoundAsset>* found = byKey_.Find(key)) return *found;
    throw InvalidAssetKey(key);
  }
  // Takes the first asset of the key, whatever its kind. A shipped "sounds/audio/bgm/home.ogg"
  // gives the read-only folder, a slash and that path.
  std::string FileOf(std::string_view key) const {
    const std::vector<FoundAsset>* found = byKey_.Find(key);
    if (!found) return {};
    const auto& [entry, bundle] = found->front();
    if (bundle && !bundles_->Has(*bundle)) return {};
    return (bundle ? bundles_->FolderOf(*bundle) : GameFolders().readOnly) + "/" + entry->file;
  }
  std::vector<FoundAsset> FindOfKind(const std::string& key, const AssetKind& kind) const {
    std::vector<FoundAsset> result;
    if (const std::vector<FoundAsset>* all = byKey_.Find(key))
      for (const FoundAsset& found : *all)
        if (found.entry->kind == kind.name) result.push_back(found);
    return result;
  }

  // Lists each bundle once, even when several assets lie in it: two assets in one bundle of 5000
  // bytes make a download of 5000, not 10000. The bundles are copies, so the list survives a
  // change of catalogue.
  std::vector<AssetBundle> MissingBundles(const std::vector<std::string>& keys) const {
    std::vector<AssetBundle> missing;
    for (const std::string& key : keys)
      for (const FoundAsset& found : Find(key)) {
        if (!found.bundle || bundles_->Has(*found.bundle)) continue;
        const bool isKnown = std::ranges::any_of(
            missing, [&](const AssetBundle& other) { return other.name == found.bundle->name; });
        if (!isKnown) missing.push_back(*found.bundle);
      }
    return missing;
  }

  // Downloads aren't entered in loads_, so two calls with the same keys give two operations. An
  // unknown key throws here, before there is an operation.
  AssetOperation Download(const std::vector<std::string>& keys) {
    const Ref<AssetOperation::State> state = MakeRef<AssetOperation::State>();
    state->name = "download of " + Join(keys, "|");
    Fetch(state, MissingBundles(keys)).Forget();
    return AssetOperation(state);
  }

  AssetOperation Load(const std::string& key, const AssetKind& kind) {
    const std::vector<FoundAsset> found = FindOfKind(key, kind);
    if (found.empty()) throw InvalidAssetKey(key);
    const FoundAsset asset = found.front();
    // Named by the asset's own key, not by the one asked for, so loads through a label and through
    // the own key share one state.
    const std::string name = std::string(kind.name) + " " + asset.entry->keys.front();
    if (const Ref<AssetOperation::State>* running = loads_.Find(name)) {
      ++(*running)->users;
      return AssetOperation(*running);
    }
    const Ref<AssetOperation::State> state = MakeRef<AssetOperation::State>();
    state->name = name;
    state->kind = &kind;
    // Entered before the load starts: should it fail before its first wait, Drop must find it
    // here.
    loads_[name] = state;
    LoadContent(state, *asset.entry, asset.bundle ? std::optional(*asset.bundle) : std::nullopt).Forget();
    return AssetOperation(state);
  }

  void Release(const AssetOperation& operation) {
    const Ref<AssetOperation::State>& state = operation.state_;
    // Releases beyond the last one are ignored. While others still use the state, only the count
    // goes down.
    if (!state || state->users == 0 || --state->users > 0) return;
    // Gives up the store's share only; callers that hold the content keep it alive.
    state->content.reset();
    Drop(state);
  }

 private:
  static std::string DownloadsFolder() { return GameFolders().persistent + "/assets"; }

  // Removes the state only if it is still the one under its name. When a running load is released
  // and the asset is loaded again, a second state takes the name; the first one ends without
  // content and comes here once more, and must not remove the second.
  void Drop(const Ref<AssetOperation::State>& state) {
    const Ref<AssetOperation::State>* known = loads_.Find(state->name);
    if (known && *known == state) loads_.erase(state->name);
  }

  static Task<> FetchBundles(Ref<AssetOperation::State> state, std::vector<Ref<BundleTransfer>> transfers,
                             std::string& error) {
    // All sizes are added before the first wait, so the percentage refers to the whole from the
    // start.
    for (const Ref<BundleTransfer>& transfer : transfers) {
      state->totalBytes += transfer->bundle.size;
      state->receivedBytes.push_back(transfer->received);
    }
    // Waits for every transfer, even after one has failed, and strings their errors together. They
    // were all begun beforehand, so waiting in turn doesn't put them in a queue.
    for (const Ref<BundleTransfer>& transfer : transfers) {
      co_await transfer->end.Task();
      error += transfer->error;
    }
  }
  std::vector<Ref<BundleTransfer>> Begin(const std::vector<AssetBundle>& missing) {
    std::vector<Ref<BundleTransfer>> transfers;
    for (const AssetBundle& bundle : missing) transfers.push_back(bundles_->Fetch(bundle, remotePlace));
    return transfers;
  }

  // With nothing missing there is nothing to wait for, and the operation succeeds with 0 bytes.
  Task<> Fetch(Ref<AssetOperation::State> state, std::vector<AssetBundle> missing) {
    std::string error;
    co_await FetchBundles(state, Begin(missing), error);
    state->Finish(error);
  }

  // Empty when the content is there, or nobody wants it any more.
  static std::string Read(AssetOperation::State& state, const AssetEntry& entry, const std::string& folder,
                          bool isShipped) {
    AssetFile file{.path = folder + "/" + entry.file, .name = entry.file, .isShipped = isShipped};
    // "sounds/audio/bgm/home.ogg" becomes "audio/bgm/home.ogg" and then "audio/bgm/home". Without
    // a slash npos + 1 is 0, and without a dot the count is npos, so such names stay whole.
    file.name = file.name.substr(file.name.find('/') + 1);
    file.name = file.name.substr(0, file.name.rfind('.'));
    try {
      // Everyone may have released the load while its bundle was on the way; then nothing is made.
      if (state.users > 0) state.content = state.kind->load(file);
    } catch (const std::exception& failure) {
      return failure.what();
    }
    return {};
  }

  // Takes the entry and the bundle by value, because the catalogue they come from may be replaced
  // while it waits.
  Task<> LoadContent(Ref<AssetOperation::State> state, AssetEntry entry, std::optional<AssetBundle> bundle) {
    const Ref<BundleStore> bundles = bundles_;
    std::string error;
    // Remembered before anything is fetched: only a bundle that was already on the device gets a
    // second try. One that has just arrived and can't be read fails at once.
    const bool wasHere = bundle && bundles->Has(*bundle);
    if (bundle && !wasHere) co_await FetchBundles(state, Begin({*bundle}), error);
    if (error.empty())
      error = Read(*state, entry, bundle ? bundles->FolderOf(*bundle) : GameFolders().readOnly, !bundle);
    if (!error.empty() && wasHere) {  // something in the bundle was lost or changed: it comes once more
      LogWarning("{0}, so its bundle is fetched anew", error);
      error.clear();
      co_await FetchBundles(state, Begin({*bundle}), error);
      if (error.empty()) error = Read(*state, entry, bundles->FolderOf(*bundle), false);
    }
    // Dropped before Finish wakes those who wait, so that one who tries again at once gets a new
    // load. A loader that answers null ends here too, with success but no content.
    if (!error.empty() || !state->content) Drop(state);
    state->Finish(error);
  }

  AssetCatalogue shipped_, remote_;
  std::string newerCatalogue_;
  Dict<std::string, std::vector<FoundAsset>> byKey_;
  Ref<BundleStore> bundles_ = MakeRef<BundleStore>();
  Dict<std::string, Ref<AssetOperation::State>> loads_;
};

static AssetStoreState& Store() {
  static Ref<AssetStoreState> store;
  // Tested at each call and not just at the first, so that a new state can be made after Forget.
  if (!store) store = MakeRef<AssetStoreState>();
  return *store;
}

// Error pages must not pass for data.
static bool IsChecksum(std::string_view text) {
  return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

namespace AssetStore {

void SetRemotePlace(const std::string& place) { Store().remotePlace = place; }
// A place on the device itself can be reached without a network.
bool NeedsNetwork() {
  const std::string& place = Store().remotePlace;
  return !place.empty() && !place.starts_with("http://127.0.0.1");
}

void Initialize() {
  Store().Read();
  // Set only once the catalogues are read; if that throws, sprites don't ask the store.
  Sprites::SetFinder(&FileOf);
}

// Has to run before UpdateCatalogues, which checks what it downloads against the checksum kept
// here. The Ref holds the state during the wait.
Task<std::vector<std::string>> CheckForCatalogueUpdates() {
  const Ref<AssetStoreState> store = &Store();
  if (store->remotePlace.empty()) co_return {};
  const WebAnswer answer = co_await Web::Get(
      {.address = store->remotePlace + "/remote_assets.checksum", .seconds = updateSeconds, .longest = 1000});
  if (!answer.succeeded) throw std::runtime_error(answer.error);
  store->announcedChecksum = Trim(answer.text);
  if (!IsChecksum(store->announcedChecksum)) throw std::runtime_error("the answer is no checksum");
  if (store->announcedChecksum == store->remoteChecksum) co_return {};
  co_return {"remote_assets"};
}

Task<> UpdateCatalogues(std::vector<std::string> names) {
  const Ref<AssetStoreState> store = &Store();
  for (const std::string& name : names) {
    const WebAnswer answer = co_await Web::Get(
        {.address = store->remotePlace + "/" + name + ".json", .seconds = 2 * updateSeconds});
    if (!answer.succeeded) throw std::runtime_error(answer.error);
    // Also refuses a catalogue that was renewed after its checksum was announced; the next check
    // gets the new one.
    if (Checksum(answer.text) != store->announcedChecksum)
      throw std::runtime_error("the catalogue's checksum is wrong");
    if (AssetCatalogue::Parse(answer.text).assets.empty())  // would delete all that was downloaded
      throw std::runtime_error("the catalogue is empty");
    // In use first, on disk second: a text that throws here is never kept for the next start.
    store->UseRemote(answer.text, store->announcedChecksum);
    store->Keep(answer.text);
  }
}

// Counts whole bundles, since one asset can't be fetched without the rest of its bundle.
std::int64_t DownloadSize(const std::string& key) {
  std::int64_t size = 0;
  for (const AssetBundle& bundle : Store().MissingBundles({key})) size += bundle.size;
  return size;
}

std::string FileOf(std::string_view key) { return Store().FileOf(key); }

std::string MissingBundles(const std::string& key) {
  std::string names;
  for (const AssetBundle& bundle : Store().MissingBundles({key})) names += bundle.FileName() + " ";
  return names;
}

AssetOperation Download(const std::vector<std::string>& keys) { return Store().Download(keys); }

// If the first key finds x and y, and the second y and z, UseFirst gives x and y, Union x, y and
// z, and Intersection only y.
std::vector<std::string> Locate(const std::vector<std::string>& keys, AssetMerge merge,
                                const AssetKind& kind) {
  std::vector<std::string> located;
  for (std::size_t i = 0; i < keys.size(); ++i) {
    std::vector<std::string> found;
    for (const FoundAsset& asset : Store().FindOfKind(keys[i], kind))
      found.push_back(asset.entry->keys.front());
    // The first key fills the list and later ones only take away from it.
    if (merge == AssetMerge::Intersection && i > 0) {
      std::erase_if(located,
                    [&](const std::string& key) { return std::ranges::find(found, key) == found.end(); });
      continue;
    }
    for (const std::string& key : found)
      if (std::ranges::find(located, key) == located.end()) located.push_back(key);
    // A key that finds nothing passes the turn to the next one.
    if (merge == AssetMerge::UseFirst && !located.empty()) break;
  }
  return located;
}

AssetOperation Load(const std::string& key, const AssetKind& kind) { return Store().Load(key, kind); }
void Release(const AssetOperation& operation) { Store().Release(operation); }

void Forget() {
  // Comes before the state is destroyed, or a sprite looked up later would call FileOf and so make
  // a new, empty store.
  Sprites::SetFinder({});
  Store().Destroy();
}

}  // namespace AssetStore

/*
 * Keeps downloaded bundles on disk, each unpacked in a folder under its file name. Open must come
 * first: it sets the folder, notes in present_ what can be used and clears leftovers. Fetch enters
 * a transfer in running_ and starts Run, which downloads to a file beside the target, lets Install
 * check and unpack it through the disk writer, and stores the outcome in the transfer before
 * signalling its end. Install works on copies and touches no member of the store.
 */
#include "engine/assets/bundle_store.h"

#include <algorithm>
#include <filesystem>

#include "engine/assets/bundle.h"
#include "engine/assets/web_error.h"
#include "engine/base/checksum.h"
#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "engine/device/disk_writer.h"
#include "engine/device/files.h"
#include "engine/device/web.h"

// The player may have put anything else there.
static bool IsOurs(std::string_view name) {
  for (const std::string_view unfinished : {".new", ".download"})
    if (name.ends_with(unfinished)) name.remove_suffix(unfinished.size());
  return EndsWithChecksum(name);
}

void BundleStore::Open(const std::string& folder, const AssetCatalogue& catalogue) {
  folder_ = folder;
  present_.clear();
  std::set<std::string> known;
  for (const AssetBundle& bundle : catalogue.bundles) known.insert(bundle.FileName());
  std::error_code error;
  // Given an error code, the iterator doesn't throw: a folder that isn't there yet sets the error,
  // and the loop ends with nothing present.
  for (std::filesystem::directory_iterator entry(folder_, error), end; !error && entry != end;
       entry.increment(error)) {
    const std::string name = entry->path().filename().string();
    if (known.contains(name))
      present_.insert(name);
    else if (IsOurs(name) && !IsOnItsWay(name))  // an old version, or an interrupted download
      Files::DeleteFolder(entry->path().string());
  }
}

// The beginning of the name is enough, because a transfer's file and its unpacking folder are
// named after the bundle with an ending added. Another Open thus leaves them alone.
bool BundleStore::IsOnItsWay(std::string_view name) const {
  for (const auto& [bundle, transfer] : running_)
    if (name.starts_with(bundle)) return true;
  return false;
}

// Downloads must never take the last of the disk: the player's document could not be saved any more.
static bool HasRoom(const std::string& folder, const AssetBundle& bundle) {
  // 50 MB stay free: a bundle of 30 MB needs 2 * 30 + 50 = 110 MB. Where the space can't be found
  // out, the download may go on.
  constexpr double keptFree = 50 << 20;
  std::error_code error;
  const std::filesystem::space_info disk = std::filesystem::space(folder, error);
  const double needed = 2.0 * static_cast<double>(bundle.size);  // packed and unpacked
  return error || static_cast<double>(disk.available) >= needed + keptFree;
}

// No bundle of ours comes near it: a larger one would only fill the memory while it is unpacked.
constexpr std::int64_t largestBundle = 256 << 20;

static std::string ReasonAgainst(const std::string& folder, const AssetBundle& bundle) {
  if (!HasRoom(folder, bundle)) return "DataProcessingError : the disk is full";
  return bundle.size > largestBundle ? "DataProcessingError : the bundle is too large" : "";
}

// Empty when the bundle is now in its folder.
static std::string Install(const AssetBundle& bundle, const std::string& file, const std::string& folder) {
  std::string content, error;
  const bool isRead = Files::Read(file, content, &error);
  Files::Delete(file);
  if (!isRead) return error;
  if (std::int64_t(content.size()) != bundle.size)
    return Format("{0} bytes came instead of {1}", content.size(), bundle.size);
  if (Checksum(content) != bundle.checksum) return "its checksum is wrong";
  const std::string fresh = folder + ".new";
  // Files left from an interrupted unpacking would mix with the new ones, and an old folder with
  // files in it would stand in the way of the rename.
  Files::DeleteFolder(fresh);
  Files::DeleteFolder(folder);
  if (UnpackBundle(content, fresh, error) && Files::Rename(fresh, folder, &error)) return {};
  Files::DeleteFolder(fresh);
  return error;
}

// A wrong server must not cost her data volume: what has come in vain some times rests, as long as its bytes are worth.
// After a login page it is soon tried again.
bool BundleStore::IsResting(const AssetBundle& bundle) const {
  const Waste* waste = wasted_.Find(bundle.FileName());
  return waste && FrameClock::Current().realTime < waste->restsUntil;
}

void BundleStore::CountWaste(const BundleTransfer& transfer) {
  constexpr int triesAtOnce = 4;
  constexpr double bytesPerSecond = 4000, shortestRest = 5, longestRest = 600;  // seconds
  Waste& waste = wasted_[transfer.bundle.FileName()];
  // From the fourth time on each failure sets a rest: 1,200,000 bytes / 4000 give 300 seconds,
  // 2,000 bytes are raised to 5, 10,000,000 are cut to 600. The rest doesn't reset the count, only
  // a success does.
  if (++waste.times < triesAtOnce) return;
  const double worth = static_cast<double>(*transfer.received) / bytesPerSecond;
  waste.restsUntil = FrameClock::Current().realTime + std::clamp(worth, shortestRest, longestRest);
}

Ref<BundleTransfer> BundleStore::Fetch(const AssetBundle& bundle, const std::string& remotePlace) {
  if (const Ref<BundleTransfer>* running = running_.Find(bundle.FileName())) return *running;
  const Ref<BundleTransfer> transfer = MakeRef<BundleTransfer>();
  transfer->bundle = bundle;
  // Entered before Run is called: a refused download takes Run to its end without a wait, and
  // there it erases the entry. Entered later, the finished transfer would stay and be handed to
  // whoever asks next.
  running_[bundle.FileName()] = transfer;
  Run(transfer, remotePlace + "/" + bundle.FileName() + ".bundle").Forget();
  return transfer;
}

Task<> BundleStore::Run(Ref<BundleTransfer> transfer, std::string address) {
  const AssetBundle bundle = transfer->bundle;
  const std::string folder = FolderOf(bundle), file = folder + ".download";
  // The folder must exist before its free space is asked for, or the question fails and HasRoom
  // lets the download pass.
  Files::MakeFolder(folder_);
  WebAnswer answer{.error = IsResting(bundle) ? "DataProcessingError : it has come in vain too often"
                                              : ReasonAgainst(folder_, bundle)};
  if (answer.error.empty())
    answer = co_await Web::Get({.address = std::move(address),
                                .file = file,
                                .longest = bundle.size,
                                .received = transfer->received});
  if (answer.succeeded) {
    // Install's answer replaces this text, so a job that never gets that far still counts as a
    // failure.
    const auto failure = std::make_shared<std::string>("there is no room for it");  // unless it ends
    TaskSource<> installed;
    DiskWriter::Run(
        [=](std::string&) {
          *failure = Install(bundle, file, folder);
          return true;
        },
        [installed](const std::string&) mutable { installed.Succeed(); });
    co_await installed.Task();
    transfer->error = *failure;
    if (!failure->empty()) CountWaste(*transfer);
  } else {
    Files::Delete(file);
    transfer->error = WEB_ERROR_MARKER + answer.error;
  }
  if (transfer->error.empty()) {
    present_.insert(bundle.FileName());
    wasted_.erase(bundle.FileName());
  } else {
    transfer->error = Format("bundle {0} could not be fetched\n{1}\n", bundle.name, transfer->error);
  }
  // Erased before the end is signalled, so that whoever wakes there and calls Fetch again starts a
  // new transfer. The parameter keeps this one alive.
  running_.erase(bundle.FileName());
  transfer->end.Succeed();
}

// BundleStore: the bundles that were downloaded to this device. Each lies unpacked in a folder of its own,
// which appears in one step once size and checksum are right, so that what is there can always be used.
#pragma once
#include <atomic>
#include <memory>
#include <set>
#include <string>

#include "engine/assets/asset_catalogue.h"
#include "engine/base/dict.h"
#include "engine/base/task.h"

struct BundleTransfer : Object {
  AssetBundle bundle;
  std::shared_ptr<std::atomic<std::int64_t>> received = std::make_shared<std::atomic<std::int64_t>>(0);
  std::string error;  // none: it has arrived
  TaskSource<> end;
};

class BundleStore : public Object {
 public:
  // Finds what is there, and deletes what the catalogue no longer knows.
  void Open(const std::string& folder, const AssetCatalogue& catalogue);

  bool Has(const AssetBundle& bundle) const { return present_.contains(bundle.FileName()); }
  std::string FolderOf(const AssetBundle& bundle) const { return folder_ + "/" + bundle.FileName(); }

  // Whoever asks for a bundle that is on its way shares the transfer.
  Ref<BundleTransfer> Fetch(const AssetBundle& bundle, const std::string& remotePlace);

 private:
  struct Waste {
    int times = 0;
    double restsUntil = 0;  // real time of the frame clock
  };
  bool IsOnItsWay(std::string_view name) const;
  bool IsResting(const AssetBundle& bundle) const;
  void CountWaste(const BundleTransfer& transfer);
  Task<> Run(Ref<BundleTransfer> transfer, std::string address);

  std::string folder_;
  std::set<std::string> present_;
  Dict<std::string, Ref<BundleTransfer>> running_;
  Dict<std::string, Waste> wasted_;  // since the start of the game
};

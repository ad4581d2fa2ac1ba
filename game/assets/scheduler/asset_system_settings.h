// AssetSystemSettings: how many assets are downloaded at once, and what a load of a missing one does. They
// ship with the game, and the player's own copy is kept in the preferences.
#pragma once
#include <algorithm>

#include "engine/base/enumeration.h"
#include "engine/base/event.h"
#include "game/core/tables/settings.h"

ENUM(AssetSystemLoadMode, int, FailIfNotDownloaded = 0, DownloadBeforeLoad = 1, Directly = 2)
ENUM(AssetSystemProgressMode, int, None = 0, PrepareOnly = 1, LoadOnly = 2, PrepareAndLoad = 3)

class AssetSystemSettings : public GameSettingsModule<AssetSystemSettings> {
 public:
  Event<> OnChanged;

  int MaxTotalConcurrent() const { return maxTotalConcurrent > 1 ? maxTotalConcurrent : 1; }
  // Slots kept for requests; never all of them, or nothing would come in the background.
  int MinRequestConcurrent() const { return std::clamp(minRequestConcurrent, 0, MaxTotalConcurrent() - 1); }
  bool BgDownload() const { return bgDownload; }
  AssetSystemLoadMode LoadMode() const { return loadMode; }
  AssetSystemProgressMode ProgressMode() const { return progressMode; }  // what callers' progress follows
  bool PrepareExtra() const { return prepareExtra; }  // assets outside the catalogue may be downloaded
  bool LoadExtra() const { return loadExtra; }        // they count as downloaded when loaded directly

  void SetMaxTotalConcurrent(int count) { Set(maxTotalConcurrent, count); }
  void SetMinRequestConcurrent(int count) { Set(minRequestConcurrent, count); }
  void SetBgDownload(bool isOn) { Set(bgDownload, isOn); }
  void SetLoadMode(AssetSystemLoadMode mode) { Set(loadMode, mode); }
  void SetProgressMode(AssetSystemProgressMode mode) { Set(progressMode, mode); }
  void SetPrepareExtra(bool isAllowed) { Set(prepareExtra, isAllowed); }
  void SetLoadExtra(bool isAllowed) { Set(loadExtra, isAllowed); }

 private:
  template <class T>
  void Set(T& field, T value) {
    if (field == value) return;
    field = value;
    OnChanged();
  }

  int maxTotalConcurrent = 3, minRequestConcurrent = 1;
  bool bgDownload = false;
  AssetSystemLoadMode loadMode = AssetSystemLoadMode::DownloadBeforeLoad;
  AssetSystemProgressMode progressMode = AssetSystemProgressMode::PrepareAndLoad;
  bool prepareExtra = false, loadExtra = false;

 public:
  RECORD_OF(SettingsModule, maxTotalConcurrent, minRequestConcurrent, bgDownload, loadMode, progressMode,
            prepareExtra, loadExtra)
};

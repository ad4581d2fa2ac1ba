// AssetDownloadControl: fetches what a button or an event's screen needs before it can open, and goes on trying until it is
// here. Whoever offers it waits for that:
//
//   AssetDownloadControl& downloads = AssetDownloadControl::Instance();
//   if (downloads.IsAssetReady(pack)) return Open();
//   downloads.OnAssetReadyAction.Add<&PackButton::OnReady>(this);     // told of every group
//   downloads.Download({pack, [dresses] { return GroupsOf(dresses); }});
#pragma once
#include <functional>

#include "game/assets/game/game_asset_logic.h"

struct AssetDownloadData {
  std::string GroupId;                                         // whom it is for
  std::function<std::vector<Ref<AssetGroup>>()> GetAssetList;  // asked at each try
};

class AssetDownloadControl : public GeneralDefaultSingleton<AssetDownloadControl>, public ILogTarget {
 public:
  Event<const std::string&> OnAssetReadyAction;  // the group's id

  void Download(AssetDownloadData item);  // nothing while it is under way or here
  bool IsAssetReady(const std::string& groupId) const;
  bool InDownloading(const std::string& groupId) const;
  Ref<AssetProgress> Progress(
      const std::string& groupId) const;  // of all tries as one; null: nobody asked for it

 private:
  Task<> AsyncDownload(AssetDownloadData item);
  Task<bool> Try(const AssetDownloadData& item);
  Dict<std::string, Ref<AssetProgress>> downloads_;
};

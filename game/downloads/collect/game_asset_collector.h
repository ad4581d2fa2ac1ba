// GameAssetCollector: which assets a thing of the game needs: a piece to wear, a client, a mission, a level's reward.
// It reads tables only, so the packing tool asks it too: what the first day needs ships, and everything else that it
// knows is a bundle of its own (docs/assets.md).
//
//   AssetIds ids;
//   GameAssetCollector(AssetTables::Get(), catalogue).AddClient(ids, "Client_03");
//
// A piece is asked for by its model, or by its icon where it has none: one brings the other. Bodies and cloth patterns
// are not among them: they all ship.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/assets/game/asset_configurations.h"
#include "game/downloads/collect/asset_tables.h"

class AssetIds {  // each once, in the order in which they came
 public:
  void Add(std::string id);
  const std::vector<std::string>& All() const { return ids_; }
  std::vector<std::string> Take() { return std::move(ids_); }

 private:
  std::vector<std::string> ids_;
};

class GameAssetCollector {
 public:
  GameAssetCollector(const AssetTables& tables, const AssetConfigurations& catalogue)
      : tables_(tables), catalogue_(catalogue) {}

  void AddPiece(AssetIds& ids, std::string_view itemId) const;     // nothing for what nobody wears
  void AddReward(AssetIds& ids, std::string_view rewardId) const;  // all that it can give
  void AddCollection(AssetIds& ids, std::string_view collectionId) const;
  void AddPerson(AssetIds& ids, const std::string& person) const;  // and what she comes in
  void AddClient(AssetIds& ids, std::string_view clientId) const;
  void AddMissionRewards(AssetIds& ids, std::string_view missionId) const;
  void AddMission(AssetIds& ids, std::string_view missionId) const;         // with client, place and rewards
  void AddMissionScenery(AssetIds& ids, std::string_view missionId) const;  // all of it but the client
  void AddOffer(AssetIds& ids, std::string_view shopItemId) const;
  void AddBagDefaults(AssetIds& ids, bool forPlayer) const;  // for her also the next
  void AddFaceChoices(AssetIds& ids) const;                  // whom she may be

  std::string PlaceOf(std::string_view missionId) const;      // the picture behind it
  std::vector<std::string> MissionsOfLevel(int level) const;  // that a player meets there who never loses
  int LastLevel() const;
  void AddLevel(AssetIds& ids, int level) const;  // its reward and its missions

  // Everything that is wanted alone: a piece, a person with her pictures, a large picture.
  struct Thing {
    std::string name;
    std::vector<std::string> assetIds;
  };
  std::vector<Thing> Things() const;

 private:
  AssetIds BundleOf(const PieceAssets& piece) const;
  void AddFaces(AssetIds& ids, const std::string& person) const;
  static void AddPicture(AssetIds& ids, std::string_view name);  // "pictures/dusk"

  const AssetTables& tables_;
  const AssetConfigurations& catalogue_;
};

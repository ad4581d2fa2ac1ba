/*
 * Follows the game's tables from a thing, such as a reward, a client, a mission or a level, to the
 * ids of the assets it needs. The larger Add methods call the smaller ones, down to AddPiece,
 * AddPicture and AddFaces. They write into the caller's AssetIds, which drops repeats, so
 * overlapping paths do no harm. AddFaces asks the catalogue whether an asset exists; the others
 * build ids from the tables without checking.
 */
#include "game/downloads/collect/game_asset_collector.h"

#include <algorithm>

#include "engine/base/text.h"

// Keeps the order of first arrival. The search is linear, so the cost of each addition grows with
// the list.
void AssetIds::Add(std::string id) {
  if (std::ranges::find(ids_, id) == ids_.end()) ids_.push_back(std::move(id));
}

// An id that is no piece adds nothing. Callers rely on this when they pass ids of which they do
// not know the kind.
void GameAssetCollector::AddPiece(AssetIds& ids, std::string_view itemId) const {
  const PieceAssets* piece = tables_.propConfigDress.Find(itemId);
  if (piece) ids.Add((HasModel(piece->clothesType) ? "models/" : "icons/") + piece->id);
}

// All that arrives with it. A hair style has an icon in each colour of hair.
AssetIds GameAssetCollector::BundleOf(const PieceAssets& piece) const {
  AssetIds ids;
  AddPiece(ids, piece.id);
  // For a piece without a model AddPiece has added this very id already, and it is dropped as a
  // repeat.
  ids.Add("icons/" + piece.id);
  if (piece.clothesType != DressCategory::HairStyle) return ids;
  for (const auto& [id, colour] : tables_.propConfigDress) {
    if (colour.clothesType != DressCategory::HairColor) continue;
    // Style hair_2 and colour red give icons/hair_2_red and hairiconmaterials/hair_2_red, so each
    // colour in the table adds two ids.
    const std::string name = Format("{0}_{1}", piece.id, id);
    ids.Add("icons/" + name);
    ids.Add("hairiconmaterials/" + name);
  }
  return ids;
}

// A reward's id does not tell its kind, so it is tried as a piece, a client, a collection and a
// pack, and the lookups that miss add nothing. What a pack holds is taken as pieces only, so a
// pack inside a pack is not opened. Last come the pieces that name the reward as their source; the
// test for an empty source keeps an empty rewardId from matching every piece without one.
void GameAssetCollector::AddReward(AssetIds& ids, std::string_view rewardId) const {
  AddPiece(ids, rewardId);
  AddClient(ids, rewardId);
  AddCollection(ids, rewardId);
  if (const PackContents* pack = tables_.rewardGroupConfig.Find(rewardId))
    for (const RewardConfig& reward : pack->rewards) AddPiece(ids, reward.rewardId);
  // A mystery box draws from the collections that every player has.
  for (const auto& [id, piece] : tables_.propConfigDress)
    if (rewardId == "Mystery_Item"
            ? piece.source.empty() && tables_.bagDefaultConfig.contains(piece.collectionId)
            : !piece.source.empty() && piece.source == rewardId)
      AddPiece(ids, id);
}

void GameAssetCollector::AddCollection(AssetIds& ids, std::string_view collectionId) const {
  // Pieces outside any collection have an empty collectionId and would all match an empty one.
  // Missions that lend no collection come here with just that.
  if (collectionId.empty()) return;
  for (const auto& [id, piece] : tables_.propConfigDress)
    if (piece.collectionId == collectionId) AddPiece(ids, id);
  if (const CollectionOfferAssets* offer = tables_.collectionUnlockPopConfig.Find(collectionId)) {
    AddPicture(ids, offer->bgPath);
    AddPicture(ids, offer->avatarPath);
  }
}

void GameAssetCollector::AddPicture(AssetIds& ids, std::string_view name) {
  // Only names with the folder in front are asset ids of pictures. Anything else is left out, as
  // is the empty string that PlaceOf gives for no place.
  if (name.starts_with("pictures/")) ids.Add(std::string(name));
}

// Her head, her moods, and the pictures of her on cards and in popups. Those of events are fetched with them.
void GameAssetCollector::AddFaces(AssetIds& ids, const std::string& person) const {
  for (const char* form : {"models/head_{0}", "pictures/{0}_half", "pictures/{0}_greets"})
    if (const std::string id = Format(form, person); catalogue_.GetAssetById(id)) ids.Add(id);
  // The underscore at the end keeps names apart that begin alike: faces/mia_ matches
  // faces/mia_smile but not faces/miadora_smile.
  const std::string face = "faces/" + person + "_";
  for (const Asset& asset : catalogue_.assets)
    if (asset.id.starts_with(face)) ids.Add(asset.id);
}

void GameAssetCollector::AddPerson(AssetIds& ids, const std::string& person) const {
  const PersonAssets* found = tables_.avatarConfig.Find(person);
  // This comes before AddFaces, so somebody missing from the table gets no faces either, even if
  // the catalogue has some.
  if (!found) return;
  AddFaces(ids, person);
  AddPiece(ids, found->style);
  for (const std::string& piece : found->clothes) AddPiece(ids, piece);
}

void GameAssetCollector::AddClient(AssetIds& ids, std::string_view clientId) const {
  if (const ClientAssets* client = tables_.clientConfig.Find(clientId)) AddPerson(ids, client->clientRes);
}

// Rewards are looked up as pieces only, unlike in AddReward: a client, a collection or a pack
// among them adds nothing.
void GameAssetCollector::AddMissionRewards(AssetIds& ids, std::string_view missionId) const {
  const MissionRewardAssets* rewards = tables_.clientMissionRewardConfig.Find(missionId);
  if (!rewards) return;
  for (const auto* list :
       {&rewards->star1, &rewards->star2, &rewards->star3, &rewards->failed, &rewards->repeating})
    for (const RewardConfig& reward : *list) AddPiece(ids, reward.rewardId);
}

// The table holds the bare name, so park becomes pictures/park. An unknown mission and one without
// a background both give an empty string.
std::string GameAssetCollector::PlaceOf(std::string_view missionId) const {
  const MissionAssets* mission = tables_.clientMissionConfig.Find(missionId);
  return mission && !mission->backgroundImage.empty() ? "pictures/" + mission->backgroundImage : "";
}

// The client and the scenery are the two halves of a mission; AssetGroups::Mission asks for each
// by itself to put them in separate groups.
void GameAssetCollector::AddMission(AssetIds& ids, std::string_view missionId) const {
  if (const MissionAssets* mission = tables_.clientMissionConfig.Find(missionId))
    AddClient(ids, mission->clientId);
  AddMissionScenery(ids, missionId);
}

void GameAssetCollector::AddMissionScenery(AssetIds& ids, std::string_view missionId) const {
  AddPicture(ids, PlaceOf(missionId));
  if (const MissionAssets* mission = tables_.clientMissionConfig.Find(missionId))
    AddCollection(ids, mission->providedCollectionID);
  AddMissionRewards(ids, missionId);
}

void GameAssetCollector::AddOffer(AssetIds& ids, std::string_view shopItemId) const {
  const OfferAssets* offer = tables_.shopItemConfigs.Find(shopItemId);
  if (!offer) return;
  AddPicture(ids, offer->icon);
  AddPicture(ids, offer->bgRes);
}

void GameAssetCollector::AddBagDefaults(AssetIds& ids, bool forPlayer) const {
  // A row that is no piece adds nothing here. AddReward looks up collection ids in this same
  // table.
  for (const auto& [id, row] : tables_.bagDefaultConfig) AddPiece(ids, id);
  if (forPlayer) AddFaceChoices(ids);
}

void GameAssetCollector::AddFaceChoices(AssetIds& ids) const {
  for (const auto& [id, choice] : tables_.avatarSelectionConfig) AddPerson(ids, choice.person);
}

// Gives 0 when the table is empty.
int GameAssetCollector::LastLevel() const {
  int last = 0;
  for (const auto& [id, row] : tables_.stylistXpConfig) last = std::max(last, row.level);
  return last;
}

// Plays the chain through in order, counting the StylistPoint rewards of star1 as experience. A
// mission belongs to the level reached before it is done. With levels 1, 2 and 3 at 0, 100 and 250
// and 60 points a mission, the missions start at 0, 60, 120, 180, 240 and 300, so level 2 has the
// third to the fifth.
std::vector<std::string> GameAssetCollector::MissionsOfLevel(int level) const {
  std::vector<const MissionAssets*> chain;
  for (const auto& [id, mission] : tables_.clientMissionConfig) chain.push_back(&mission);
  // The running sum of xp needs the order of the chain, which the table need not have. Missions of
  // equal index stay as the table has them.
  std::ranges::stable_sort(chain, {}, &MissionAssets::missionIndex);
  std::vector<std::string> missions;
  int xp = 0;
  for (const MissionAssets* mission : chain) {
    // The highest level whose cumulativeXp is covered by xp, and never less than 1. The rows may
    // come in any order.
    int reached = 1;
    for (const auto& [id, row] : tables_.stylistXpConfig)
      if (xp >= row.cumulativeXp) reached = std::max(reached, row.level);
    if (reached == level) missions.push_back(mission->id);
    if (const MissionRewardAssets* rewards = tables_.clientMissionRewardConfig.Find(mission->id))
      for (const RewardConfig& reward : rewards->star1)
        if (reward.rewardId == "StylistPoint") xp += reward.count;
  }
  return missions;
}

void GameAssetCollector::AddLevel(AssetIds& ids, int level) const {
  for (const auto& [id, row] : tables_.stylistXpConfig)
    if (row.level == level) AddReward(ids, row.rewardConfig.rewardId);
  for (const std::string& mission : MissionsOfLevel(level)) AddMission(ids, mission);
}

std::vector<GameAssetCollector::Thing> GameAssetCollector::Things() const {
  std::vector<Thing> things;
  // Things without assets are left out here, so none in the result has an empty list.
  const auto add = [&](std::string name, AssetIds ids) {
    if (!ids.All().empty()) things.push_back({std::move(name), ids.Take()});
  };
  for (const auto& [id, piece] : tables_.propConfigDress) add(id, BundleOf(piece));
  for (const auto& [id, person] : tables_.avatarConfig) {
    AssetIds ids;
    // Only the faces: the clothes in the table are things of their own, listed above.
    AddFaces(ids, id);
    add(id, ids);
  }
  // Gathered in one AssetIds first, so that a picture shared by several missions or offers becomes
  // one thing.
  AssetIds pictures;
  for (const auto& [id, mission] : tables_.clientMissionConfig) AddPicture(pictures, PlaceOf(id));
  for (const auto& [id, offer] : tables_.shopItemConfigs) AddOffer(pictures, id);
  for (const std::string& picture : pictures.All()) {
    AssetIds ids;
    ids.Add(picture);
    // Named by what follows the last slash: pictures/park becomes park. There is always a slash,
    // as AddPicture lets nothing else in.
    add(picture.substr(picture.rfind('/') + 1), ids);
  }
  return things;
}

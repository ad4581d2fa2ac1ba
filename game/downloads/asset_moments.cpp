/*
 * Asks for assets at the moments the game reaches: its start, a new level, a collection, a mission
 * shown or unlocked, a feature. Each moment picks groups from AssetGroups and a trigger, and hands
 * both to Prepare, which passes them to GameAssetLogic. OnGameStart waits for the built-in and
 * primary groups before it begins the rest and listens for level-ups and new collections. The
 * checks whether something is here answer at once, and those for features also start a fetch.
 */
#include "game/common/asset_moments.h"

#include <algorithm>
#include <set>

#include "game/assets/game/game_asset_logic.h"
#include "game/assets/game/game_asset_util.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/downloads/ahead/group_download_manager.h"
#include "game/downloads/asset_groups.h"
#include "game/items/inventory/game_prop_manager.h"

using namespace StrategicLogicUtil;

static GameAssetLogic& Assets() { return GameAssetLogic::Instance(); }
// Either everything is here or there is no catalogue to go by; callers treat both as nothing
// missing.
static bool HasNothingToFetch() { return Assets().IsComplete() || !Assets().AssetConfigurations(); }

// The arguments are taken by value, so they live as long as the coroutine, even when the caller
// forgets the task and returns.
static Task<bool> Prepare(AssetGroups::List groups, StrategyTrigger trigger,
                          Ref<StrategicProgress> progress = nullptr) {
  const AsyncResult<> result =
      co_await Assets().PrepareAsync(std::move(groups), std::move(trigger), std::move(progress));
  co_return result.Status == AsyncResultStatus::Succeeded;
}

// ---- what she grows into

static void FetchForNextLevel(bool onGameStart) {
  const int level = GameEntry::GetModule<StylistXpControl>().Level();
  AssetGroups::List groups{AssetGroups::LevelUp(level + 1, onGameStart)};
  // The level-up group looks one level ahead, features do not: at level 9 it is the group of level
  // 10, with the rewards of 5 to 15, while a feature that begins at 10 has to wait. A feature
  // without fromLevel is not fetched here.
  for (const FeatureAssets& feature : Registry<FeatureAssets>::All())
    if (feature.fromLevel && level >= feature.fromLevel()) groups.push_back(AssetGroups::Feature(feature));
  Prepare(std::move(groups), GetBaseOnGameLogicTrigger(GameAssetUtil::TIMING_LEVEL_UP, std::to_string(level)))
      .Forget();
}

static void FetchCollection(const std::string& id, bool onGameStart) {
  Prepare({AssetGroups::Collection(id, onGameStart)},
          GetBaseOnGameLogicTrigger(GameAssetUtil::TIMING_COLLECTION_GROUP_UNLOCKED, id))
      .Forget();
}

static void FetchHerCollections() {
  for (const WardrobeCollectionConfig* config :
       GameEntry::GetModule<GamePropManager>().GetAllCollectionConfigList()) {
    // Collections that she has no record of, or that do not show in the dress-up, are passed over.
    const WardrobeCollection* collection =
        GameEntry::GetModule<GameWardrobeModule>().Collections().Find(config->id);
    if (collection && collection->ShowsInDressup()) FetchCollection(config->id, true);
  }
}

static void OnLevelUp(const Arguments&) { FetchForNextLevel(false); }

static void FollowHer() {
  GlobalEvent::AddEvent<&OnLevelUp>("ActivityLevelUp");
  GameEntry::GetModule<GamePropManager>().OnPropChangedWithConfig.Add(
      [](const IPropItemConfig& config, int count) {
        // A count of zero or less fetches nothing.
        if (config.GetCategory() == PropCategory::WardrobeCollection && count > 0)
          FetchCollection(config.ConfigId(), false);
      });
}

// ---- the start

static Task<> FillInBackground() {
  const Task<> launch = GroupDownloadManager::Instance().LaunchDownload();
  co_await launch.Ended();  // whatever became of it
  // Set only once the launched download has ended. OnGameStart sets it at once when there is
  // nothing to fetch.
  Assets().SystemSettings().SetBgDownload(true);
}

Task<> AssetMoments::OnGameStart() {
  if (HasNothingToFetch()) co_return Assets().SystemSettings().SetBgDownload(true);
  // Both tasks are made before either is awaited. Their results are not looked at, so a false from
  // one does not hold back the rest of the start.
  const Task<bool> builtIn = Prepare(AssetGroups::BuiltIn(), GetBuiltInTrigger());
  const Task<bool> primary = Prepare(AssetGroups::Primary(), GetPrimaryTrigger());
  co_await builtIn;
  co_await primary;
  Prepare(AssetGroups::PreDownload(), GetBaseOnGameLogicTrigger(GameAssetUtil::TIMING_PRE_DOWNLOAD, ""))
      .Forget();
  // From here to FollowHer nothing is awaited, so this coroutine does not yield between fetching
  // for the present level and listening for the next.
  FetchForNextLevel(true);
  FetchHerCollections();
  FollowHer();
  FillInBackground().Forget();
}

// ---- missions

Task<> AssetMoments::OnMissionInfoShowed(std::string missionId, Ref<StrategicProgress> progress) {
  co_await Assets().UntilStarted();
  // No fetch will run that could complete progress, so it is done here; progress must not be null.
  if (HasNothingToFetch()) co_return progress->Complete(true);
  co_await Prepare(AssetGroups::Card(missionId),
                   GetOnDemandByPlayerTrigger(GameAssetUtil::INTERACTION_SHOW_MISSION_INFO + missionId, true),
                   progress);
}

Task<bool> AssetMoments::OnMissionUnlocked(std::string missionId, bool onGameStart) {
  co_await Assets().UntilStarted();
  if (HasNothingToFetch()) co_return true;
  AssetGroups::List groups = AssetGroups::Mission(missionId, onGameStart);
  // The next mission is fetched along with this one, and the result covers both. Its onGameStart
  // is false even at the start. At the end of the chain only this mission's groups go in.
  if (const std::string next = AssetGroups::MissionAfter(missionId); !next.empty())
    for (const Ref<AssetGroup>& group : AssetGroups::Mission(next, false)) groups.push_back(group);
  co_return co_await Prepare(
      std::move(groups), GetBaseOnGameLogicTrigger(GameAssetUtil::TIMING_MISSION_GROUP_UNLOCKED, missionId));
}

// ---- features

static const FeatureAssets* FindFeature(std::string_view groupId) {
  return Registry<FeatureAssets>::Find(groupId, &FeatureAssets::groupId);
}

static Task<> FetchFeature(FeatureAssets feature, Ref<AssetGroup> group) {
  static std::set<std::string> underWay;
  // IsHere may be asked again and again while a fetch runs; the set lets through one at a time for
  // each groupId.
  if (!underWay.insert(feature.groupId).second) co_return;
  const Task<bool> fetched = Prepare({group}, GetOnDemandByPlayerTrigger(feature.interactionId, true));
  // The id leaves the set however the fetch turned out, so a later check can try again.
  co_await fetched.Ended();
  underWay.erase(feature.groupId);
}

// While the asset logic is not running everything counts as here, so the checks neither hold
// anything up nor fetch.
static bool LacksNothing() { return !Assets().IsRunning() || HasNothingToFetch(); }

bool AssetMoments::IsFeatureHere(const std::string& groupId) {
  const FeatureAssets* feature = LacksNothing() ? nullptr : FindFeature(groupId);
  // A groupId that belongs to no feature counts as here.
  return !feature || IsHere(*feature);
}

// Asking is what starts the fetch: the answer is false now, and true from a later call once the
// assets are prepared.
bool AssetMoments::IsHere(const FeatureAssets& feature) {
  if (LacksNothing()) return true;
  const Ref<AssetGroup> group = AssetGroups::Feature(feature);
  if (Assets().IsAssetsPrepared(group->AssetIds)) return true;
  FetchFeature(feature, group).Forget();
  return false;
}

Task<> AssetMoments::OnFeatureShowed(std::string groupId, Ref<StrategicProgress> progress) {
  co_await Assets().UntilStarted();
  const FeatureAssets* feature = HasNothingToFetch() ? nullptr : FindFeature(groupId);
  const Ref<AssetGroup> group = feature ? AssetGroups::Feature(*feature) : nullptr;
  // There is a group only where there is a feature, so feature is not null past this line.
  if (!group || Assets().IsAssetsPrepared(group->AssetIds)) co_return progress->Complete(true);
  co_await Prepare({group}, GetOnDemandByPlayerTrigger(feature->interactionId, true), progress);
}

// Null, which Dresses gives for unknown pieces, counts as here. Unlike the check for features,
// this one starts no fetch.
static bool IsHere(const Ref<AssetGroup>& group) {
  return LacksNothing() || !group || Assets().IsAssetsPrepared(group->AssetIds);
}
bool AssetMoments::IsPieceHere(const std::string& dressId) {
  // The :: is needed: inside AssetMoments the plain name finds the member IsHere, which hides the
  // function above.
  return ::IsHere(AssetGroups::Dresses({dressId}, dressId));
}
bool AssetMoments::IsPersonHere(const std::string& person) { return ::IsHere(AssetGroups::Person(person)); }

Ref<AssetGroup> AssetMoments::GroupOf(const std::vector<std::string>& dressIds, const std::string& groupId) {
  return AssetGroups::Dresses(dressIds, groupId);
}

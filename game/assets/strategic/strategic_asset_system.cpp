/*
 * Keeps the registered groups and turns triggers into requests for assets.
 * PrepareTriggeredAssetGroupsAsync gathers the groups registered under its triggers, adds them to
 * the progress, and passes each one that has assets to PrepareAssetGroupByStrategyAsync, which
 * calls AssetSystem with a computed priority. PrepareAssetGroupAsync does this for one given
 * group. Register first: a preparation doesn't pick up groups that are registered after it has
 * gathered its own.
 */
#include <algorithm>

#include "game/assets/strategic/strategic_asset_logic.h"

// Callers name Result themselves, as it can't be deduced from the arguments.
template <class Result>
static Result Fail(AssetSystemResultCode code, std::string error) {
  return Result().DoFail(static_cast<int>(code), std::move(error));
}

Task<AsyncResult<>> StrategicAssetSystem::StartUpAsync() {
  if (!IsInitialized()) {
    const AsyncResult<> initialized = co_await InitializeAsync();
    if (initialized.Status != AsyncResultStatus::Succeeded) co_return initialized;
  }
  if (StartUp()) co_return AsyncResult<>().DoSucceed();
  LogUtil::LogError(this, "StartUpAsync", "asset system startup failed");
  co_return Fail<AsyncResult<>>(AssetSystemResultCode::StartUpFailed, "asset system startup failed");
}

void StrategicAssetSystem::RegisterAssetGroup(const Ref<AssetGroup>& assetGroup,
                                              const StrategyTrigger& strategyTrigger) {
  if (!assetGroup) return;
  const Registration* known = registrations_.Find(assetGroup->GroupId);
  // Compares the group object, not its contents: a new object with the same id replaces the old
  // one even if it lists the same assets.
  if (known && known->group == assetGroup && known->trigger == strategyTrigger) return;
  registrations_.erase(assetGroup->GroupId);  // it now comes last
  registrations_[assetGroup->GroupId] = {assetGroup, strategyTrigger};
}

bool StrategicAssetSystem::IsAssetGroupPrepared(const Ref<AssetGroup>& assetGroup) const {
  return assetGroup && IsAssetsPrepared(assetGroup->AssetIds);
}

bool StrategicAssetSystem::IsAssetGroupPrepared(const std::string& assetGroupId) const {
  if (const Registration* known = registrations_.Find(assetGroupId))
    return IsAssetGroupPrepared(known->group);
  LogUtil::LogWarning(this, "IsAssetGroupPrepared",
                      "group id: " + assetGroupId + ": no asset group registered");
  return false;
}

const Strategy* StrategicAssetSystem::GetStrategy(const StrategyTrigger& trigger) const {
  return strategyConfigurations ? strategyConfigurations->GetStrategy(trigger.strategyId) : nullptr;
}

int StrategicAssetSystem::GetPriority(const AssetGroup& assetGroup, const Strategy* strategy) const {
  return assetGroup.Priority + (strategy ? strategy->priority * 65536 : 0);
}

Task<AsyncResult<>> StrategicAssetSystem::PrepareAssetGroupByStrategyAsync(Ref<AssetGroup> assetGroup,
                                                                           StrategyTrigger strategyTrigger,
                                                                           Progress progress,
                                                                           DownloadTriggerMode triggerMode) {
  constexpr std::string_view methodKey = "PrepareAssetGroupByStrategyAsync";
  LogUtil::LogInfo(this, methodKey, assetGroup->GroupId + ", start");
  // The strategy is looked up now and not at registration, so configurations set in between count.
  const AsyncResult<> result = co_await PrepareAssetsAsync(
      assetGroup->AssetIds, GetPriority(*assetGroup, GetStrategy(strategyTrigger)), progress, triggerMode);
  LogUtil::LogInfo(this, methodKey, Format("{0}, end: {1}", assetGroup->GroupId, result.ToString()));
  co_return result;
}

Task<AsyncResult<>> StrategicAssetSystem::PrepareAssetGroupAsync(Ref<AssetGroup> assetGroup,
                                                                 Ref<StrategicProgress> strategicProgress,
                                                                 DownloadTriggerMode triggerMode) {
  if (!assetGroup) co_return Fail<AsyncResult<>>(AssetSystemResultCode::InvalidContent, "null asset group");
  const Registration* known = registrations_.Find(assetGroup->GroupId);
  // Copied, because `known` may dangle once the registrations change during the await below.
  const StrategyTrigger trigger = known ? known->trigger : StrategyTrigger();
  Ref<AssetProgress> progress;
  if (strategicProgress) {
    const Strategy* strategy = GetStrategy(trigger);
    strategicProgress->Visibility = strategy ? strategy->visibility : DownloadVisibility::None;
    // Must come before the next line, which would find no progress for a group that wasn't added.
    strategicProgress->AddAssetGroup(assetGroup);
    progress = strategicProgress->GetAssetGroupProgress(assetGroup);
  }
  co_return co_await PrepareAssetGroupByStrategyAsync(assetGroup, trigger, progress, triggerMode);
}

Task<StrategicAssetSystem::GroupsResult> StrategicAssetSystem::PrepareTriggeredAssetGroupsAsync(
    std::vector<StrategyTrigger> triggers, Ref<StrategicProgress> strategicProgress,
    DownloadTriggerMode triggerMode) {
  if (triggers.empty())
    co_return Fail<GroupsResult>(AssetSystemResultCode::InvalidContent, "no strategy triggers");
  std::vector<Registration> due;
  DownloadVisibility visibility = DownloadVisibility::None;
  // Groups are gathered trigger by trigger, and within one trigger in the order of registrations_.
  for (const StrategyTrigger& trigger : triggers)
    for (const auto& [id, registration] : registrations_) {
      // A trigger listed twice would match its groups again; this keeps one entry for each group
      // object.
      const bool isKnown = std::ranges::find(due, registration.group, &Registration::group) != due.end();
      if (registration.trigger != trigger || isKnown) continue;
      due.push_back(registration);
      // One progress serves all the groups, so it takes the greatest visibility among their
      // strategies.
      if (const Strategy* strategy = GetStrategy(trigger))
        visibility = std::max(visibility, strategy->visibility);
    }
  // Groups without assets are left out: no task is made for them below, so their part would never
  // complete and the whole couldn't end.
  if (strategicProgress) {
    strategicProgress->Visibility = visibility;
    for (const Registration& registration : due)  // all before the first can end
      if (!registration.group->AssetIds.empty()) strategicProgress->AddAssetGroup(registration.group);
  }

  Groups groups;
  std::vector<Task<AsyncResult<>>> tasks;
  for (const Registration& registration : due) {
    // A group without assets still counts as prepared and is returned.
    groups.push_back(registration.group);
    if (registration.group->AssetIds.empty()) continue;
    const Ref<AssetProgress> progress =
        strategicProgress ? strategicProgress->GetAssetGroupProgress(registration.group) : nullptr;
    tasks.push_back(
        PrepareAssetGroupByStrategyAsync(registration.group, registration.trigger, progress, triggerMode));
  }
  std::string errors;
  // All tasks are made before the first await, and each is awaited even after a failure, so the
  // error text covers every group that failed.
  for (const Task<AsyncResult<>>& task : tasks) {
    const AsyncResult<> result = co_await task;
    if (result.Status != AsyncResultStatus::Succeeded)
      errors += Format("[{0}] {1}\n", result.Code, result.Error);
  }
  // One failed group fails the whole answer, and the list of groups isn't handed back then.
  if (!errors.empty()) co_return Fail<GroupsResult>(AssetSystemResultCode::PrepareFailed, errors);
  // Nothing of it was there to tell its end.
  if (strategicProgress && !strategicProgress->HasAssetGroups()) strategicProgress->Complete(true);
  // Also reached when nothing is registered under the triggers: a success with an empty list.
  co_return GroupsResult().DoSucceed(groups);
}

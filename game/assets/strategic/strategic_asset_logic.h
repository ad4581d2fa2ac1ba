// StrategicAssetLogic: prepares groups of assets when the game reaches the moment that needs them. A group is
// registered under a trigger; preparing the trigger downloads all its groups, each as urgently as the
// trigger's strategy and the group's own priority say.
//
//   logic.RegisterBaseOnGameLogicAssetGroup(group, "level_up", "4");
//   co_await logic.PrepareBaseOnGameLogicAsync("level_up", "4", progress);
//
// A group has one trigger: registering it under another moves it, so register just before you prepare.
#pragma once
#include <vector>

#include "game/assets/scheduler/asset_system.h"
#include "game/assets/strategic/strategic_progress.h"

// Puts groups on top of AssetSystem. Each is registered by id with the trigger that needs it, and
// preparing that trigger requests the assets with a priority made from the strategy's and the
// group's own. registrations_ is the state that registering and preparing share.
class StrategicAssetSystem : public AssetSystem {
 public:
  using Groups = std::vector<Ref<AssetGroup>>;
  using GroupsResult = AsyncResult<Groups>;  // what was prepared

  // Never freed here. It is read at each preparation, so it must stay valid as long as one may
  // begin.
  const StrategicAssetSystemSettings* strategyConfigurations = nullptr;  // none: all strategies are equal

  // A failed initialisation is handed back unchanged, and nothing is started up then.
  Task<AsyncResult<>> StartUpAsync();  // and initialises, if need be

  // A null group is ignored. Repeating the same group object with the same trigger changes
  // nothing; otherwise the entry under that id is replaced.
  void RegisterAssetGroup(const Ref<AssetGroup>& assetGroup, const StrategyTrigger& strategyTrigger);
  // False for null. Only the assets are looked at, so the group needn't be registered.
  bool IsAssetGroupPrepared(const Ref<AssetGroup>& assetGroup) const;
  // False, with a warning, when the id isn't registered.
  bool IsAssetGroupPrepared(const std::string& assetGroupId) const;

  // Works without a registration too: the group then gets a default trigger. A null group is a
  // failure, while a null strategicProgress just means that nothing is reported.
  Task<AsyncResult<>> PrepareAssetGroupAsync(Ref<AssetGroup> assetGroup,
                                             Ref<StrategicProgress> strategicProgress,
                                             DownloadTriggerMode triggerMode);
  // One failing group doesn't stop the others.
  Task<GroupsResult> PrepareTriggeredAssetGroupsAsync(std::vector<StrategyTrigger> triggers,
                                                      Ref<StrategicProgress> strategicProgress,
                                                      DownloadTriggerMode triggerMode);

 private:
  // Copied when a preparation begins, so registering again doesn't change one that is under way.
  struct Registration {
    Ref<AssetGroup> group;
    StrategyTrigger trigger;
  };
  // Null when there are no configurations, so callers must check it.
  const Strategy* GetStrategy(const StrategyTrigger& trigger) const;
  // The strategy's priority times 65536 plus the group's: strategy 2 and group 5 give 131077.
  // While group priorities stay within 0 to 65535, a higher strategy ranks above every group of a
  // lower one.
  int GetPriority(const AssetGroup& assetGroup, const Strategy* strategy) const;
  // The last step of both public ways to prepare. assetGroup must not be null.
  Task<AsyncResult<>> PrepareAssetGroupByStrategyAsync(Ref<AssetGroup> assetGroup,
                                                       StrategyTrigger strategyTrigger, Progress progress,
                                                       DownloadTriggerMode triggerMode);

  // One entry per id: a second group object with the same GroupId takes the place of the first.
  Dict<std::string, Registration> registrations_;  // by group id
};

// Builds the triggers, so that the game needs to pass only ids and values. A group is found by
// comparing triggers, hence each Register method and its Prepare method use the same
// StrategicLogicUtil function and must be given equal arguments.
class StrategicAssetLogic : public StrategicAssetSystem {
 public:
  void RegisterBuiltInAssetGroup(const Ref<AssetGroup>& group) {
    RegisterAssetGroup(group, StrategicLogicUtil::GetBuiltInTrigger());
  }
  void RegisterPrimaryAssetGroup(const Ref<AssetGroup>& group) {
    RegisterAssetGroup(group, StrategicLogicUtil::GetPrimaryTrigger());
  }
  // `explicitly` goes into the trigger as well, so prepare with the same value as here.
  void RegisterOnDemandByPlayerAssetGroup(const Ref<AssetGroup>& group, const std::string& interactionId,
                                          bool explicitly) {
    RegisterAssetGroup(group, StrategicLogicUtil::GetOnDemandByPlayerTrigger(interactionId, explicitly));
  }
  void RegisterLiveEventDrivenAssetGroup(const Ref<AssetGroup>& group, const std::string& eventId) {
    RegisterAssetGroup(group, StrategicLogicUtil::GetLiveEventDrivenTrigger(eventId));
  }
  void RegisterBaseOnGameLogicAssetGroup(const Ref<AssetGroup>& group, const std::string& timingId,
                                         const std::string& timingValue) {
    RegisterAssetGroup(group, StrategicLogicUtil::GetBaseOnGameLogicTrigger(timingId, timingValue));
  }
  void RegisterInBackgroundAssetGroup(const Ref<AssetGroup>& group, const std::string& timingId,
                                      const std::string& timingValue) {
    RegisterAssetGroup(group, StrategicLogicUtil::GetInBackgroundTrigger(timingId, timingValue));
  }

  // Both triggers go into one call, so built-in and primary groups share one progress and one
  // result.
  Task<GroupsResult> PrepareOnGameStartAsync(Ref<StrategicProgress> progress) {
    return Prepare({StrategicLogicUtil::GetBuiltInTrigger(), StrategicLogicUtil::GetPrimaryTrigger()},
                   progress);
  }
  Task<GroupsResult> PrepareOnDemandByPlayerAsync(const std::string& interactionId, bool explicitly,
                                                  Ref<StrategicProgress> progress) {
    return Prepare({StrategicLogicUtil::GetOnDemandByPlayerTrigger(interactionId, explicitly)}, progress);
  }
  Task<GroupsResult> PrepareByLiveEventDrivenAsync(const std::string& eventId,
                                                   Ref<StrategicProgress> progress) {
    return Prepare({StrategicLogicUtil::GetLiveEventDrivenTrigger(eventId)}, progress);
  }
  Task<GroupsResult> PrepareBaseOnGameLogicAsync(const std::string& timingId, const std::string& timingValue,
                                                 Ref<StrategicProgress> progress) {
    return Prepare({StrategicLogicUtil::GetBaseOnGameLogicTrigger(timingId, timingValue)}, progress);
  }
  // The only one that passes InBackground; the others take the default ByRequest. The trigger mode
  // is what marks these downloads as background ones.
  Task<GroupsResult> PrepareInBackgroundAsync(const std::string& timingId, const std::string& timingValue,
                                              Ref<StrategicProgress> progress) {
    return Prepare({StrategicLogicUtil::GetInBackgroundTrigger(timingId, timingValue)}, progress,
                   DownloadTriggerMode::InBackground);
  }

 private:
  Task<GroupsResult> Prepare(std::vector<StrategyTrigger> triggers, Ref<StrategicProgress> progress,
                             DownloadTriggerMode triggerMode = DownloadTriggerMode::ByRequest) {
    return PrepareTriggeredAssetGroupsAsync(std::move(triggers), std::move(progress), triggerMode);
  }
};

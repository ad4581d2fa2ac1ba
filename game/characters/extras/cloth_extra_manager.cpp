/*
 * Loads the settings for extras once, starts the service that hangs models on people, and answers
 * how much room a piece needs over others. Services and tunings are both filled in Start, so
 * before it no service is found and RoomOf gives 0.
 */
#include "game/characters/extras/cloth_extra_manager.h"

#include <algorithm>
#include <regex>

#include "engine/assets/asset_kind.h"
#include "engine/base/log.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/characters/extras/attachments.h"

ASSET_KIND(ExtraConfigs, LoadRecord<ExtraConfigs>)

template <class T>
static std::vector<T> OnceEach(const std::vector<T>& entries) {
  std::vector<T> once;
  for (const T& entry : entries) {
    if (std::ranges::find(once, entry.ClothId, &T::ClothId) == once.end())
      once.push_back(entry);
    else
      LogWarning("The extras of {0} are described twice", entry.ClothId);
  }
  return once;
}

Task<> ClothExtraManager::InitializeAsync() {
  if (isInitialized_) co_return;
  const auto loaded =
      co_await GameAssetLogic::Instance().LoadAssetAsync<ExtraConfigs>("dressconfig/cloth_extra_configs");
  // Another call may have finished during the wait. A second Start would add a second Attachments,
  // and people would carry their models twice.
  if (loaded.Status != AsyncResultStatus::Succeeded || isInitialized_) co_return;
  Start(*loaded.Content->Content());
}

void ClothExtraManager::Start(const ExtraConfigs& configs) {
  services_.push_back(MakeRef<Attachments>(OnceEach(configs.attachments)));
  tunings_ = OnceEach(configs.tunings);
  isInitialized_ = true;
}

float ClothExtraManager::RoomOf(std::string_view clothId, const std::vector<std::string>& worn) const {
  const auto tuning = std::ranges::find(tunings_, clothId, &ClothTuningConfiguration::ClothId);
  if (tuning == tunings_.end()) return 0;
  // The first worn piece that matches a target decides, not the largest value. The pattern may
  // match a part of the id: skirt also finds wide_skirt_2.
  for (const std::string& id : worn)
    for (const ClothTarget& target : tuning->clothTargets)
      if (std::regex_search(id, std::regex(target.clothMatch))) return target.tuningValue;
  return 0;
}

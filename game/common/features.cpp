/*
 * Compares the stylist's level with the feature table, and keeps a saved list of levels whose
 * features still have to present themselves. Await adds to the list, and Introduce strikes levels
 * off. Both look up the feature by its level, so the table of the moment decides what is shown.
 */
#include "game/common/features.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "game/common/asset_moments.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"

static const Dict<std::string, FeatureOpenConfig>& Rows() {
  return StaticDataService<FeatureOpenConfigJson>::Instance().GameData.featureOpenConfigs;
}

int Features::OpenLevel(FeatureID feature) {
  const FeatureOpenConfig* row = Rows().Find(NameOf(feature));
  // No row gives -1, which even level 0 passes; a disabled row gives 10000, closed to all levels
  // below that.
  return !row ? -1 : row->enabled ? row->openLevel : never;
}

bool Features::IsOpen(FeatureID feature) {
  return GameEntry::GetModule<StylistXpControl>().Level() >= OpenLevel(feature);
}

static const std::vector<int>& Awaited() {
  return GameEntry::GetModule<StorageManager>().StorageData().stylistXpData->_levelsToIntroduce;
}
static std::vector<int>& EditAwaited() {
  return GameEntry::GetModule<StorageManager>().Edit().stylistXpData->_levelsToIntroduce;
}

static const FeatureOpenConfig* IntroducedWith(int level) {  // the first feature in its line
  const FeatureOpenConfig* first = nullptr;
  for (const auto& [id, row] : Rows()) {
    if (FeatureID feature; !ParseEnum(id, feature)) LogWarning("invalid feature id: ${0}", id);
    if (!first && row.enabled && row.openLevel == level && !row.introduction.empty()) first = &row;
  }
  return first;
}

void Features::Await(int level) {
  if (std::ranges::find(Awaited(), level) == Awaited().end() && IntroducedWith(level))
    EditAwaited().push_back(level);
}

bool Features::IsAwaited() { return !Awaited().empty(); }

// One whose pictures are still on their way comes another time.
static bool IsReady(int level) {
  const FeatureOpenConfig* feature = IntroducedWith(level);
  // A level that no longer introduces anything counts as ready, so that Introduce can strike it
  // off.
  return !feature || feature->assets.empty() || AssetMoments::IsFeatureHere(feature->assets);
}

Task<bool> Features::Introduce() {
  // Searches afresh each round, because erasing and waiting can change the list under an old
  // iterator.
  for (auto next = std::ranges::find_if(Awaited(), &IsReady); next != Awaited().end();
       next = std::ranges::find_if(Awaited(), &IsReady)) {
    const int level = *next;
    const FeatureOpenConfig* feature = IntroducedWith(level);
    if (feature && HomePopups::WasShown(feature->introduction)) {  // a guide has led her there by it
      std::erase(EditAwaited(), level);
      continue;
    }
    {
      // The lock ends with this block: held longer, it would keep her from touching the popup.
      const TouchLock lock("OpenFeature");
      co_await Seconds(0.6f);
    }
    const PopupShowResult result =
        co_await HomePopups::RunOne(feature ? feature->introduction : "", SingleShowMode::Force);
    if (!Awaited().empty()) std::erase(EditAwaited(), level);  // a game that dies before brings it once more
    // NotShow moves on to the next level; a popup that came ends the call.
    if (result != PopupShowResult::NotShow) co_return true;
  }
  co_return false;
}

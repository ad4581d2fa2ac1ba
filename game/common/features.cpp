#include "game/common/features.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/start/game_entry.h"

static const Dict<std::string, FeatureOpenConfig>& Rows() {
  return StaticDataService<FeatureOpenConfigJson>::Instance().GameData.featureOpenConfigs;
}

int Features::OpenLevel(FeatureID feature) {
  const FeatureOpenConfig* row = Rows().Find(NameOf(feature));
  return !row ? -1 : row->enabled ? row->openLevel : never;
}

bool Features::IsOpen(FeatureID feature) {
  return GameEntry::GetModule<StylistXpControl>().Level() >= OpenLevel(feature);
}

Task<bool> Features::Introduce(int level) {
  std::string popup;
  for (const auto& [id, row] : Rows()) {
    if (FeatureID feature; !ParseEnum(id, feature)) LogWarning("invalid feature id: ${0}", id);
    if (popup.empty() && row.enabled && row.openLevel == level) popup = row.introduction;
  }
  if (popup.empty()) co_return false;
  {
    const TouchLock lock("OpenFeature");
    co_await Seconds(0.6f);
  }
  co_return co_await HomePopups::RunOne(popup, SingleShowMode::Force) != PopupShowResult::NotShow;
}

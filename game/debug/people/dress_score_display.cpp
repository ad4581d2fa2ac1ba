/*
 * Shows the score of what the client wears beyond what she came in, worked out anew about every
 * second until the component dies. Also holds OpenOverlay, which needs the UI root, and
 * ClientOnStage, on which the other overlays rely.
 */
#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/dressup.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/debug/people/overlays.h"
#include "game/items/scoring/score_manager.h"
#include "game/ui/panels/ui_inspector.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(DressScoreDisplay)

Ref<SceneObject> OpenOverlay(const std::string& name) {
  const UIInspector* root = GameEntry::GetModule<UIManager>().UIRoot();
  return root ? Instantiate("debug/" + name, root->Owner()) : nullptr;
}

Role* ClientOnStage() { return Stage::Current() ? Stage::Current()->Who(Stage::Client) : nullptr; }

void DressScoreDisplay::OnCreated() {
  // Must come before Refresh, which leaves these ids out. Without a client the list stays empty
  // and everything counts.
  if (const Role* client = ClientOnStage()) own_ = client->Look().Ids();
  Refresh().Forget();
}

Task<> DressScoreDisplay::Refresh() {
  while (!IsDying()) {
    const Role* client = ClientOnStage();
    const std::vector<DressTag1> styles = Dressup::BonusTags();  // whoever is dressed, and for what
    std::vector<std::string> worn = client ? client->Look().Ids() : std::vector<std::string>();
    // If she came in a and b and now wears b and c, only c is scored.
    std::erase_if(worn, [this](const std::string& id) { return std::ranges::count(own_, id) > 0; });
    const ScoreManager& scores = GameEntry::GetModule<ScoreManager>();
    const float score = styles.empty() ? 0 : scores.GetCalculateTotalPower(worn, styles).totalScore;
    label->SetText(Format("DressScore:{0:f2}", score));
    co_await RealSeconds(1);
  }
}
